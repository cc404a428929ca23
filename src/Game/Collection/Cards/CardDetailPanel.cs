namespace Lampshore.Game;

/// <summary>
/// One hero in the hall, owned or not, and the place where a card grows. This file holds the column of pages; each page has a file.
/// Whenever the focus comes back it shows the save anew, so the dialogs above it need not tell it what they have changed.
/// </summary>
public sealed partial class CardDetailPanel() : ScreenPanel<CardDetailPanel>("Card", "CardDetailPanel")
{
    public const int AttributePage = 0, SkillPage = 1, AwakePage = 2, TreasurePage = 3;

    const float CurrentPageShift = 16, ShiftSeconds = .1f;
    const string NotOwned = "获得此英雄后可查看更多信息";

    static readonly string[] pageButtonNames = ["AttributePageBtn", "SkillPageBtn", "AwakePageBtn", "TreasurePageBtn"];

    /// <summary>The summon lesson gives the next talent for nothing.</summary>
    public bool isguideright;

    bool isguide;
    List<UiComponent> pageButtons;
    float buttonOriginalX;

    /// <summary>The form that the figures and cards were made for.</summary>
    HeroInfo? shownForm;

    public HeroSave cardsave { get; private set; }

    /// <summary>The card's present form, by whichever of its ids the screen was opened.</summary>
    public HeroInfo heroInfo => cardsave.GetInfo();

    public int Page => GetControllerIndex("c3");

    public bool HasTreasureToPresent =>
        CanHaveTreasure && Lessons.Treasure.Value == 0 && Save.GetLastedClearLevelId() >= CardGrowth.TreasureStage;

    bool CanHaveTreasure => HasHero() && heroInfo.quality >= CardGrowth.TreasureQuality;

    /// <param name="isguide">A lesson has opened it.</param>
    /// <param name="isAwakeSkip">Starts on the awakening, for a player who knows it.</param>
    /// <param name="isLevelUpSkip">Starts on the button for the next level, unless a lesson leads there.</param>
    public void Open(int id, bool isguide = false, bool isguideright = false, bool isAwakeSkip = false, bool isLevelUpSkip = false)
    {
        if (gcom.Exists())
        {
            CloseAtOnce();
            GetInstance().Open(id, isguide, isguideright, isAwakeSkip, isLevelUpSkip);
            return;
        }
        this.isguide = isguide;
        this.isguideright = isguideright;
        cardsave = Save.KnownCard(id);
        Show(true);
        beforeUpHeroCard.PlayCardVoice(stopcurrent: true);
        if (isAwakeSkip && Lessons.Awakening.IsOver && WhyLocked(AwakePage) == null) ChangeToPage(AwakePage, checkIn: false);
        if (isLevelUpSkip && !SummonGuide.IsRunning) TableOf(AttributePage).Focus();
        HandOverToLessons();
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        checkPay = WaitsForLevelUp = true;
        BindPageColumn();
        BindAttributes();
        BindEquipment();
        BindSkills();
        BindAwakening();
        BindTreasure();
        Ui.AddAccountBar(gcom.Component("account"));
        Refresh();
        ShowPage(AttributePage);
        Tables().ForEach(table => table.onPanelBack = Refresh);
    }

    public bool HasHero() => cardsave.IsHaveHero();

    /// <summary>Shows the card as the save has it now. What has risen since it was last shown counts up.</summary>
    public void Refresh()
    {
        bool isNewForm = shownForm != heroInfo;
        if (isNewForm) ShowForm();
        RefreshHeroInfo(ani: !isNewForm);
        RefreshEquipItems();
        RefreshAttributeControl();
        RefreshSkillInfo();
        RefreshAwakeItem();
        RefreshPersonEquipMaterialShow();
        BtnState();
    }

    /// <param name="checkIn">If it is the current page already, the focus goes into it.</param>
    public void ChangeToPage(int page, bool checkIn)
    {
        if (page == Page)
        {
            if (checkIn) TableOf(page).Focus();
        }
        else if (WhyLocked(page) is { } reason)
        {
            Ui.Notice(reason);
        }
        else
        {
            ShowPage(page);
            control.ChangeChooseBtn(pageButtons[page].Get<TVBtnG>());
            control.Focus();
        }
    }

    /// <summary>Moves the current page's button out of the column, and locks those that cannot be entered.</summary>
    public void BtnState()
    {
        foreach (var (page, button) in pageButtons.Index())
        {
            bool locked = WhyLocked(page) != null;
            button.Controller("choose").Page = locked ? "locked" : page == Page ? "current" : "normal";
            UIManager.AddTvBtnG(button).canchoose = !locked;
            button.TweenX(buttonOriginalX + (page == Page ? CurrentPageShift : 0), ShiftSeconds);
        }
    }

    /// <summary>Presents the treasures once the player has a hero for one, or goes on with their lesson.</summary>
    public void OfferTreasure()
    {
        if (HasTreasureToPresent) CardUnLockPanel.GetInstance().Open(CardFeature.Treasure);
        else if (CanHaveTreasure && Lessons.Treasure is { Value: > 0, IsOver: false }) PersonalEquipGuide.Start();
    }

    protected override void Closed()
    {
        Audio.StopSecSource();
        if (isguide && CardMenuPanel.Current is { } collection) Ui.fingerChoose.Show(collection.closeBtn);
        SummonGuide.Resume();
    }

    void BindPageColumn()
    {
        pageButtons = [.. pageButtonNames.Select((name, page) => Bind(name, () => ChangeToPage(page, checkIn: true)))];
        buttonOriginalX = pageButtons[0].X;
        SetFocusGrid(columns: 1, pageButtons).backBtn = Bind("CloseBtn", Close);
        control.downAction = StepDown;
        foreach (var (page, button) in pageButtons.Index())
        {
            UIManager.AddTvBtnG(button).tvonchoose = () => ChangeToPage(page, checkIn: false);
            control.Adjoin(enterKey.Right, TableOf(page));
        }
    }

    ControlUITVG TableOf(int page) => ControlUITVG.On(pageButtons[page]);

    void ShowPage(int page)
    {
        SetControllerState("c3", page);
        control.rightControl = TableOf(page);
        BtnState();
    }

    /// <summary>A locked page says why the focus stops above it.</summary>
    void StepDown()
    {
        if (Page == TreasurePage) return;
        ChangeToPage(Page + 1, checkIn: false);
        ControlUITVG.OnMove();
    }

    /// <summary>None for a page that may be entered.</summary>
    string? WhyLocked(int page)
    {
        if (page < AwakePage) return null;
        if (!HasHero()) return NotOwned;
        int cleared = Save.GetLastedClearLevelId();
        if (page == AwakePage) return cleared < CardGrowth.AwakeningStage ? "觉醒将在您通过冒险1-5后解锁" : null;
        if (heroInfo.quality < CardGrowth.TreasureQuality)
            return $"进阶至[color={GameManager.GetQualityColor(CardGrowth.TreasureQuality)}]史诗[/color]级别后开启专属宝物";
        return Lessons.Treasure.Value < 1 || cleared < CardGrowth.TreasureStage ? "专属宝物将在您通过冒险1-8后解锁" : null;
    }

    void HandOverToLessons()
    {
        if (SummonGuide.IsRunning)
        {
            SummonGuide.Resume();
        }
        else if (Save.GetLastedClearLevelId() >= CardGrowth.AwakeningStage && !Lessons.Awakening.IsOver && AwakeGuide.Suits(cardsave))
        {
            TeachAwakening();
        }
        else
        {
            OfferTreasure();
        }
    }

    static void TeachAwakening()
    {
        if (Lessons.Awakening.Value == 0)
        {
            CardUnLockPanel.GetInstance().Open(CardFeature.Awakening);
            return;
        }
        Lessons.Awakening.SetStep(AwakeGuide.FirstLineStep);
        AwakeGuide.Start();
    }
}
