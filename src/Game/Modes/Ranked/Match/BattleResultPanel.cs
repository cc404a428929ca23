/*
 * Ranks the participants of a match, writes the player's result to the save and shows one row per
 * place. Both Refresh methods fill standings, pass the result to MatchRecords.Close and then call
 * Open; Init builds the rows from standings, so that list has to be complete before the panel is
 * shown. needEndBattle carries the way in over to Closed: after a live battle the panel leads back
 * to the hub, otherwise on to the settlement of the stored place.
 */
namespace Lampshore.Game;

/// <summary>The final standings of a match, live or from the record of one that was interrupted. Opening stores the place.</summary>
public sealed class BattleResultPanel() : ScreenPanel<BattleResultPanel>("Lib", "BattleResultPanel")
{
    /// <param name="Id">A computer player's, or <see cref="BattleRecordInfo.PlayerId"/>.</param>
    sealed record Standing(int Id, string Name, int Commander, int Wins, int Losses, BattleRecordHeroInfo Team)
    {
        public bool IsPlayer { get; init; }
    }

    /// <summary>By place; none where the place is not decided yet.</summary>
    List<Standing?> standings;

    bool needEndBattle;

    /// <summary>Stores the place and ends the battle before it returns.</summary>
    /// <param name="index">The player's place; 0 to take it from the order of the fields.</param>
    public void Refresh(int index, bool isEnd)
    {
        var match = BattleManager.GetInstance();
        var mine = BattleManager.Mine;
        var fields = match.GetRankByField();
        int computed = fields.IndexOf(mine);
        // A given place outranks the computed one. With index 3 and the player found at position 4
        // of the list, the swap below moves the player to position 2 and whoever stood there to 4.
        // Index 0 gives -1, which is no position, so the player is swapped with itself and the
        // order stays.
        int mineIndex = fields.HasIndex(index - 1) ? index - 1 : computed;
        (fields[computed], fields[mineIndex]) = (fields[mineIndex], fields[computed]);

        // With three others still playing, the first three places stay open. With a single one
        // left, that one has won, so undecided drops to 0 and all rows can be filled.
        int stillPlaying = isEnd ? 0 : match.fieldlist.Count(field => field != mine);
        int undecided = stillPlaying > 1 ? stillPlaying : 0;
        var own = StandingOf(mine);
        // The player's own row is filled even if it lies among the open places.
        standings = [.. fields.Select((field, place) => field == mine ? own : place < undecided ? null : StandingOf(field))];
        var result = new HistoryRecordInfo
        { chessPlayerId = own.Commander, rankPosition = mineIndex + 1, battleRecordHeroInfo = own.Team, rank = Save.account.rank };
        // Stored before the battle ends, so the result does not depend on the teardown below. An
        // unranked match adds a history entry and leaves no place to settle.
        MatchRecords.Close(result, match.IsRanked);

        needEndBattle = true;
        // The upper half counts as won: of 8 places the first four, and of 7 also the first four,
        // since 3 < 3.5.
        ResultSounds.EndFightMusic(won: mineIndex < fields.Count / 2f);
        Open();
        match.EndBattle();
        Audio.ContinueBGM(); // the battle halts whatever plays
    }

    /// <summary>
    /// Takes everything from the record, whose lists run parallel with one entry per place. No
    /// battle is ended on this way, so needEndBattle is not set.
    /// </summary>
    public void Refresh(BattleRecordInfo record)
    {
        var result = record.ConvertToHistoryRecordInfo() ?? throw new ArgumentException("The player is not in the record");
        bool isDecided = result.rankPosition <= 2; // with one left above the player, that one has won
        // An hp of 0 means out, which makes that place final; the others stay open until the
        // result is decided.
        standings = [.. record.hps.Select((hp, place) => isDecided || hp == 0 ? StandingOf(record, place) : null)];
        MatchRecords.Close(result, isRanked: true);
        Open();
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        var board = gcom.Component("battleResultScaler");
        board.Controller("position").Index = standings.FindIndex(standing => standing is { IsPlayer: true });

        var list = board.List("positionList");
        list.ItemCount = standings.Count;
        List<UiObject> cells = [.. standings.Select((standing, place) => ShowRow(list[place], standing, place))];
        var confirm = Bind("confirmBtn", ConfirmBtnClick);
        // The rows take positions 0 to Count - 1 of a single column and the button comes after
        // them, so starting at Count puts the focus on the button.
        control = ControlUITVG.On(gcom).Fill(columns: 1, [.. cells, confirm], startY: cells.Count);
        control.buttons.ForEach(button => button.ShowV = false);
        control.backBtn = confirm;
    }

    public void ConfirmBtnClick() => CloseAtOnce();

    protected override void Closed()
    {
        if (needEndBattle)
        {
            ReturnToHub();
            // No settlement is started on this way; a ranked place stays in the save, where Close
            // put it.
            return;
        }
        Audio.ChangeBGM(BattleReadyPanel.Music); // after the tune of a victory
        // Settles the place that Refresh stored; without a callback, nothing more follows from
        // here when that panel closes.
        RankChangePanel.GetInstance().Refresh(complete: null);
    }

    /// <summary>The battle went when the standings came, so there is nothing left for a loading screen to hide.</summary>
    static void ReturnToHub()
    {
        LoadingPanel.OnlyUnloadScene();
        Resources.ReleaseUnused();
        UIControlG.CloseAllButHub();
        MainMenu.GetInstance().Show(true);
    }

    static Standing StandingOf(BattleField field) =>
        new(field.player.aiID, field.player.playername, field.player.chessplayer, field.winroundcount, field.loseroundcount,
            BattleRecordHeroInfo.Of(field))
        { IsPlayer = field.isSelf() };

    /// <summary>
    /// Null for an opponent whose id has no entry in the table; the row then looks like an
    /// undecided place.
    /// </summary>
    static Standing? StandingOf(BattleRecordInfo record, int place)
    {
        int id = record.ids[place];
        // Starts with the player's own name and commander; for an opponent the last line replaces
        // both, while rounds and team hold for either.
        var own = new Standing(id, Save.account.nickname, Save.account.ChessPlayerId, record.winRoundCounts[place],
            record.loseRoundCounts[place], record.battleRecordHeroInfos[place]);
        if (id == BattleRecordInfo.PlayerId) return own with { IsPlayer = true };
        if (Data.getAiInfoByID(id) is not { } opponent) return null;
        return own with { Name = Leaderboard.NameOf(opponent), Commander = opponent.chessplayer };
    }

    static UiComponent ShowRow(UiComponent row, Standing? standing, int place)
    {
        row.Controller("place").Index = place;
        row.Controller("showInfo").Page = standing == null ? "open" : "known";
        row.Controller("self").Page = standing is { IsPlayer: true } ? "player" : "other";
        // An undecided row returns just below without a handler, so a click set on the cell
        // earlier has to be gone by then.
        row.ClearClicks();
        if (standing == null) return row;

        row.Loader("head").Source = GameManager.GetHeadIcon($"{standing.Commander}");
        row.Text("name").Text = GameManager.WithoutMarkup(standing.Name);
        row.Text("progress").SetVar("win", standing.Wins);
        row.Text("progress").SetVar("lose", standing.Losses);
        RankedLooks.ShowTeam(row.List("heroList"), standing.Team);
        // The detail panel reads this number as a way of display for the player and as an id for
        // an opponent, so it has to switch together with IsPlayer.
        int subject = standing.IsPlayer ? CardGroupPanel.ReadOnly : standing.Id;
        row.SetClick(() => PlayerDetailPanel.GetInstance().Refresh(standing.IsPlayer, subject));
        return row;
    }

    void Open()
    {
        Show(true);
        Audio.PlaySound("ui/ui_title_mvp_light1");
    }
}
