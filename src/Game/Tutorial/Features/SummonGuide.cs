using System.Collections;

namespace Lampshore.Game;

/// <summary>
/// The way of a card: summoned, levelled and put into the deck. The screens on that way show it again, and after a restart
/// <see cref="GameManager.CheckGuide"/> opens those of its saved step. Each gift is one transaction with the step that follows it.
/// </summary>
public sealed class SummonGuide() : Lesson<SummonGuide>(Lessons.Chain, block: 5500)
{
    public const int heroid = 501;

    /// <summary>The steps at which it resumes.</summary>
    public const int LevelUpStep = 8, CollectionStep = 12, DeckStep = 18, FieldedStep = 22;

    /// <summary>The hero has come. The summoning hall is not where this goes on after a restart.</summary>
    const int SummonedStep = 6;

    const float OpeningSeconds = .4f;

    /// <summary>For each cost, the slot of the deck that the lesson's hero takes.</summary>
    static readonly int[] slotByCost = [4, 9, 10];

    protected override int? DoneValue => ChainState.MasterTasks;
    protected override int? Feature => MainMenu.Entries.Summon.Lock.id;
    protected override bool Resumes => true;

    protected override LessonStep[] Steps =>
    [
        new Spot(() => MainMenu.Current?.ButtonOf(MainMenu.Entries.Summon)),
        new Say(0) { HandOver = HandOver.ToScreen, Then = OpenHall },
        new Spot(() => Hall?.EntryOf(CallHeroSelType.NORMALDIA)) { Delay = OpeningSeconds },
        new Say(1),
        new Spot(() => Hall?.gcom.Child("type2.onebtn")),
        new Say(2) { HandOver = HandOver.ToPlayer, Then = Summon },

        new Spot(() => CardCanLvUpTipPanel.Current?.gcom.Child("yesBtn")) { Mark = SummonedStep, Delay = OpeningSeconds },
        new Say(3) { HandOver = HandOver.ToScreen, Then = FollowTip },
        new Spot(() => Detail?.gcom.Child("heroProgress")) { Mark = LevelUpStep, Delay = OpeningSeconds },
        new Say(4),
        new Spot(() => Detail?.levelUpButton),
        new Say(5) { HandOver = HandOver.ToPlayer, Then = OpenLevelUp },

        new Spot(() => CardMenuPanel.Current?.CardGroupBtn1, grow: 1.1f)
            { Mark = CollectionStep, Before = ReturnToCollection, Delay = OpeningSeconds },
        new Say(6) { HandOver = HandOver.ToScreen, Then = OpenDeck },
        new Spot(() => Slot?.gcom) { Delay = OpeningSeconds },
        new Say(7) { HandOver = HandOver.ToScreen, Then = () => Slot!.OnClick() },
        new Spot(() => Candidate?.gcom, grow: 1.1f),
        new Say(8) { HandOver = HandOver.ToScreen, Then = PutIntoDeck },

        new Spot(() => Synergy, grow: 1.05f) { Mark = DeckStep, Until = () => CardChoosePanel.Current == null },
        new Say(9) { KeepsLight = true },
        new Say(10),
        new Say(11) { HandOver = HandOver.ToPlayer, Then = WelcomeGuests },
        new Spot(() => Spot.Over(Deck?.cardGridList[^1].Select(slot => slot.gcom))) { Mark = FieldedStep },
        new Say(12),
    ];

    static CallHeroPanel? Hall => CallHeroPanel.Current;
    static CardDetailPanel? Detail => CardDetailPanel.Current;
    static CardGroupPanel? Deck => CardGroupPanel.Current;

    static HeroSave Card => Save.KnownCard(heroid);
    static HeroIcon? Slot => Deck?.gridlist[slotByCost[Card.GetInfo().cost - 1]];
    static UiObject? Synergy => Deck?.gcom.List("vocationEffectList")[DeckRules.Vocations.ToList().IndexOf(Card.GetInfo().vocation)];
    static CardItem? Candidate => CardChoosePanel.Current?.itemlist.Find(item => item.id == Card.ID);

    protected override void Finished()
    {
        Deck?.UpdateList();
        PointTheWayOut(Deck);
    }

    /// <summary>
    /// For a player with a mouse, who has no Back key to be told of. The lesson goes on outside, so until it is over the finger comes
    /// back after each detour, such as the question whether to buy diamonds.
    /// </summary>
    static void PointTheWayOut(GPanelBase? screen)
    {
        screen?.mono.StartSequence(Point());

        IEnumerator Point()
        {
            var wayOut = screen.control.backBtn;
            do
            {
                yield return Wait.Until(() => UIControlG.Front == screen);
                Ui.fingerChoose.Show(wayOut);
                yield return Wait.Until(() => UIControlG.Front != screen);
                if (Ui.fingerChoose.previousCom == wayOut) Ui.fingerChoose.Hide();
            }
            while (IsRunning);
        }
    }

    static void OpenHall()
    {
        CallHeroPanel.GetInstance().Open(CallHeroSelType.NORMALDIA);
        CallHeroPanel.Existing.normaldiapanel.ShowAsFree();
    }

    void Summon() => Save.Atomically(() =>
    {
        SaveStep(SummonedStep);
        RewardPubPanel.GetInstance().Refresh([new(RewardType.Hero, heroid, 1)], act: LeadOut, iscallhero: true);

        void LeadOut()
        {
            Hall?.control.Focus(); // on the page OK would ask for money at once
            PointTheWayOut(Hall);
        }
    });

    static void FollowTip()
    {
        CardCanLvUpTipPanel.Existing.YesEvent();
        Hall?.CloseAtOnce();
    }

    void OpenLevelUp()
    {
        SaveStep(CollectionStep);
        var detail = CardDetailPanel.Existing;
        detail.ChangeToPage(CardDetailPanel.AttributePage, checkIn: true);
        detail.attributeControl.ChangeChooseBtn(detail.levelUpTvBtnG);
        CardLevelUpPanel.GetInstance().Open(detail.cardsave);
        MainMenu.Current?.RefreshRedPoint();
    }

    /// <summary>The player may have left the hero's detail by a jump to another feature, which is still on its way.</summary>
    void ReturnToCollection() => mono.RunDelayedReal(OpeningSeconds / 2, () =>
    {
        if (CardMenuPanel.Current is { gcom.ActiveInScene: true }) return;
        UIControlG.CloseAllButHub();
        CardMenuPanel.GetInstance().Open();
    });

    /// <summary>A player who has fielded the hero already needs no showing how.</summary>
    void OpenDeck()
    {
        if (!Card.IsHaveHero() || Save.CardPageIndex(Save.account.DeckId).Exists(slot => slot.ID == Card.ID))
        {
            SkipTo(DeckStep);
            SaveStep(DeckStep);
        }
        CardGroupPanel.GetInstance().Open(isPlayer: true, Save.account.DeckId, CardGroupPanel.FromMenu, isguide: true);
    }

    void PutIntoDeck() => Save.Atomically(() =>
    {
        SaveStep(DeckStep);
        CardChoosePanel.Existing.OnClickItem(Candidate!);
    });

    void WelcomeGuests() => Save.Atomically(() =>
    {
        SaveStep(FieldedStep);
        LessonGuests.Welcome(ChangeCardProcess);
    });

    /// <summary>The guests fly to their places; the deck shows the last line when they have landed.</summary>
    void ChangeCardProcess()
    {
        HoldKeys(true);
        if (!LessonGuests.Fly()) Show(true);
    }
}
