using System.Diagnostics.CodeAnalysis;

namespace Lampshore.Game;

/// <summary>
/// The deck editor. A change of a slot is stored at once and the deck is drawn anew from the save; only a deck that has been cleared and
/// a card in flight are on screen before they are stored.
/// </summary>
public sealed partial class CardGroupPanel() : ScreenPanel<CardGroupPanel>("cardgroup", "CardGroupPanel")
{
    /// <summary>Values of <see cref="showState"/>.</summary>
    public const int FromMenu = 0, BeforeBattle = 1, ReadOnly = 2;

    const int HeroesForQuickLesson = 18;

    /// <summary>The deck's page, or the id of the computer player whose deck it is.</summary>
    public int index;

    public bool isPlayer = true, isguide;
    public int showState;

    /// <summary>The areas below and above the slots, which are <see cref="GPanelBase.control"/>; none where a deck is only read.</summary>
    [AllowNull] public ControlUITVG controlbtn, controlChangeName;

    [AllowNull] public UiComponent Use;

    bool CanEdit => showState != ReadOnly;

    bool IsQuickLessonDue => CanEdit && Save.GetCardNum() >= HeroesForQuickLesson && Lessons.Deck.IsOver && !Lessons.QuickBuild.IsOver;

    static bool IsPreparing =>
        BattleManager.GetInstance() is { battletype: BattleType.BattleRank or BattleType.BattleTrain, timeCounting: > 0 }
        && BattleField.current is { progress: RoundProgress.PREPARE };

    /// <summary>Tells the open screens that show the player's decks of a change.</summary>
    public static void RefreshDeckViews()
    {
        if (CardMenuPanel.Current is { } collection)
        {
            collection.RefreshCardMneu();
            collection.RefreshCardUseing();
            collection.RefreshCardName();
        }
        CardChangePanel.Current?.Refresh();
    }

    /// <param name="newHeroIds">They fly into the deck one after the other.</param>
    public void Open(bool isPlayer, int index, int showState, List<int>? newHeroIds = null, bool isguide = false)
    {
        if (transform != null)
        {
            CloseAtOnce(); // what it has bound was for another deck
            GetInstance().Open(isPlayer, index, showState, newHeroIds, isguide);
            return;
        }
        this.isPlayer = isPlayer;
        this.index = index;
        this.showState = showState;
        this.isguide = isguide;
        hasQueue = newHeroIds != null;
        Show(true);
        changelist.AddRange((newHeroIds ?? []).Select(Data.GetHeroInfo).OfType<HeroInfo>());
        ChangeCardProcess();
        if (!CanEdit && IsPreparing)
            NormalCountdownPanel.GetInstance().Open(BattleManager.GetInstance().timeCounting + 1, NormalCountdownPanel.InBattle, null);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        var close = Bind("CloseBtn", Close);
        SetFocusRow(close).backBtn = close;
        BindSlots();
        if (CanEdit) BindEditing();
        else gcom.Text("WhoseCardGroupText").SetVar("name", OwnerName());
        UpdateList();
        if (CanEdit && gridlist.Find(slot => slot.cardInfoVo.heroInfo == null) is { } gap) control.ChangeChooseBtn(gap.gcom.Get<TVBtnG>());
        if (isguide) GetController("c2").Page = "lesson";
    }

    public override void Show(bool show)
    {
        base.Show(show);
        if (!show) return;
        if (showState == BeforeBattle && index != Save.account.DeckId && Isfullcard())
        {
            controlbtn.Focus();
            controlbtn.ChangeChooseBtn(Use.Get<TVBtnG>());
        }
        SummonGuide.Resume();
        if (IsQuickLessonDue) QuickGroupGuide.Start();
        if (showState != FromMenu) NormalCountdownPanel.Current?.ChangeType(NormalCountdownPanel.OverDeck);
    }

    public override void Dispose()
    {
        ClearActiveTipList();
        base.Dispose();
    }

    protected override void Closed()
    {
        if (showState == ReadOnly) NormalCountdownPanel.Current?.Close();
        else if (showState == BeforeBattle) NormalCountdownPanel.Current?.ChangeType(NormalCountdownPanel.OverTeam);
    }

    string OwnerName()
    {
        if (isPlayer) return "您";
        return Data.getAiInfoByID(index) is { } opponent ? Leaderboard.NameOf(opponent) : "对手";
    }

    void BindEditing()
    {
        control.FillRows([.. cardGridList.Select(row => row.ConvertAll(slot => slot.gcom))]);
        Use = Bind("n48", UseDeck);
        UiObject[] buttons = [Use, Bind("quickbtn", () => QuickGroupPanel.GetInstance().Show(true)), Bind("clearbtn", ClearAllCard)];
        controlbtn = ControlUITVG.On(gcom.Child("n0")).Fill(buttons.Length, buttons, startX: 1);
        controlChangeName = ControlUITVG.On(gcom.Child("n161")).Fill(1, [Bind("n157", () => ScreenKeyboard.Open(NameInput))]);
        gcom.Child("n154").StandsFor = gcom.Child("n157");
        control.Adjoin(enterKey.Down, controlbtn);
        control.Adjoin(enterKey.Up, controlChangeName);
        controlbtn.backAction = Close;
        controlChangeName.backAction = Close;
        BindName();
    }

    void UseDeck()
    {
        if (index == Save.account.DeckId || !Isfullcard()) return;
        Save.account.DeckId = index;
        Save.UpdateDeckId();
        RefreshDeckViews();
        Close();
    }
}
