/*
 * Shows a participant's name, rank, commander and deck, and tracks whether that participant is
 * ready. Refresh fills the banner through Arrive and, for an opponent, starts a timer that ends in
 * ChangePrepareState; the player gets no timer and becomes ready when the owner calls that method.
 * The state is kept in the page of stateCtl, "present" or "ready", which HasPrepare and
 * ChangeToPrepare read back. The deck is remembered even while hidden, so ChangeTeamState can
 * build its heads later.
 */
namespace Lampshore.Game;

/// <summary>One participant's banner while a match is being made.</summary>
/// <param name="gotReady">Runs whenever the participant has become ready.</param>
public sealed class MatchPlayerLabel(UiComponent label, MonoComponent mono, Action gotReady)
{
    const float CommanderZoom = 88;

    /// <summary>Seconds until an opponent is ready: left alone, and once the player is waiting. The upper ends are not drawn.</summary>
    const int SoonestIdle = 3, LatestIdle = 60, SoonestUrged = 2, LatestUrged = 5;

    readonly Controller stateCtl = label.Controller("state"), teamCtl = label.Controller("team");
    List<CardInfoVo> deck = [];
    /// <summary>
    /// The wait started last, kept so that a new one can replace it; null until an opponent has
    /// been given one.
    /// </summary>
    Sequence? prepareWait;

    /// <param name="opponent">None for the player.</param>
    public void Refresh(AIInfo? opponent)
    {
        if (opponent == null)
        {
            var account = Save.account;
            Arrive(account.nickname, account.rank, Data.GetMyRank(), account.ChessPlayerId, OwnDeck());
            return;
        }
        // The opponent must have an entry in the save, as First throws without one.
        var standing = Save.aisave.First(saved => saved.id == opponent.id); // the ladder shifts every day, and the table does not know
        Arrive(standing.name, standing.rank, Leaderboard.PlaceOf(standing.ranknum), opponent.chessplayer, DeckOf(opponent));
        // Gives 3 to 59 seconds.
        WaitForPrepare(Rng.Range(SoonestIdle, LatestIdle));
    }

    /// <summary>The player has chosen another commander or deck.</summary>
    public void RefreshShow()
    {
        // The banner may be gone by the time the choice changes.
        if (!label.Exists()) return;
        ShowCommander(Save.account.ChessPlayerId, appears: false);
        RefreshCardGroup(OwnDeck());
    }

    public bool HasPrepare() => stateCtl.Page == "ready";

    /// <summary>An opponent who is still dawdling hurries up.</summary>
    public void ChangeToPrepare()
    {
        // Draws anew from 2 to 4 seconds in place of the longer wait. An opponent who is ready is
        // left alone, otherwise gotReady would run a second time.
        if (stateCtl.Page == "present") WaitForPrepare(Rng.Range(SoonestUrged, LatestUrged));
    }

    /// <summary>
    /// Runs gotReady on each call with true, even if the page was "ready" before.
    /// </summary>
    public void ChangePrepareState(bool prepare)
    {
        stateCtl.Page = prepare ? "ready" : "present";
        if (prepare) gotReady();
    }

    public void ChangeTeamState(bool show)
    {
        if (teamCtl.IsOn == show) return;
        teamCtl.IsOn = show;
        // Has to follow the switch above, because RefreshCardGroup makes heads only while teamCtl
        // is on.
        RefreshCardGroup(deck);
        label.Transition(show ? "showteam" : "hideteam").Play();
    }

    static List<CardInfoVo> OwnDeck() =>
        Save.CardPageIndex(Save.account.DeckId).ConvertAll(slot => CardInfoVo.Own(slot.ID, slot.Index, slot.Page));

    /// <summary>
    /// A card group without cards in the table gives an empty deck.
    /// </summary>
    static List<CardInfoVo> DeckOf(AIInfo opponent) =>
    [
        .. (Data.GetBaseBagCard(opponent.cardgroup) ?? []).Select((card, index) => new CardInfoVo
        {
            heroInfo = Data.GetHeroInfo(card.id), index = index, page = CardInfoVo.NoPage, level = card.lv,
            personallv = card.personallv, personaluse = card.personallv,
        }),
    ];

    void Arrive(string name, int rank, int place, int commander, List<CardInfoVo> cards)
    {
        var tier = Data.getRankInfoByID(rank);
        label.Title = GameManager.WithoutMarkup(name);
        label.Text("rankPositionText").SetVar("place", place);
        label.Text("rankInfoText").Text = tier.name;
        label.Loader("medal").Source = RankInfoCom.MedalOf(tier);
        stateCtl.Page = "present";
        ShowCommander(commander, appears: true);
        RefreshCardGroup(cards);

        label.Transition("arrive").Play();
        Audio.PlaySound("ui/ui_target1");
    }

    /// <summary>The heads are made only when somebody looks at them.</summary>
    void RefreshCardGroup(List<CardInfoVo> slots)
    {
        // Cheapest first; a slot without a hero counts as the dearest and goes last. Stored before
        // the check below, so a hidden deck is up to date when it is opened.
        deck = [.. slots.OrderBy(slot => slot.heroInfo?.cost ?? int.MaxValue)];
        if (!teamCtl.IsOn) return;
        var list = label.List("deck");
        list.ItemCount = deck.Count;
        foreach (var (index, slot) in deck.Index())
        {
            var head = list[index].Component("head");
            HeroIcon.ShowHead(head, slot.heroInfo);
            head.Controller("c6").Index = 0;
            head.Controller("c10").IsOn = HeroIcon.ShowsTreasure(slot.heroInfo, slot.personallv, slot.personaluse);
        }
    }

    void ShowCommander(int id, bool appears)
    {
        RankedLooks.ShowCommander(label.Graph("playerGraph"), id, CommanderZoom, appears);
        // A commander missing from the table gets quality 0.
        label.Controller("quality").Index = (int)(Data.GetChessPlayerById(id)?.quality ?? 0);
    }

    void WaitForPrepare(int seconds)
    {
        // Without this the earlier timer would fire as well and report the participant ready
        // twice.
        prepareWait?.Stop();
        prepareWait = mono.RunDelayedReal(seconds, () => ChangePrepareState(true));
    }
}
