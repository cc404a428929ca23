namespace Lampshore.Game;

/// <summary>The hub's offer of the summons after a defeat, or of the membership after a chest.</summary>
public sealed class PushPanel() : ScreenPanel<PushPanel>("main", "PushPanel")
{
    public const int Summons = 0, Membership = 3;

    const float ChestScale = 260;

    public int type { get; private set; }

    public void Open(int type)
    {
        this.type = type;
        Show(true);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        checkPay = true;
        SetControllerState("c1", type);
        Bind("CloseBtn", Close);
        if (type == Membership) OfferMembership();
        else OfferSummons();
        control.buttons.ForEach(button => button.ShowV = false);
    }

    /// <summary>However it closes, its reason is used up before the hub gets the focus back and looks for prompts.</summary>
    public override void Show(bool show)
    {
        if (!show && type == Membership) MainMenu.Current?.showMonthCard = false;
        else if (!show) Save.UpdatePushTrigger(false);
        base.Show(show);
    }

    void OfferMembership()
    {
        MonthCardItem.Render(gcom.Component("n39"), needShow: true);
        SetFocusBelow(wayOut: gcom.Child("CloseBtn"), Bind("MemberBtn", JumpToMonthCardPanel));
    }

    void OfferSummons()
    {
        SetUIAttribute(fullUI: true, canbeHiden: true);
        gcom.Graph("Box").Host(GameManager.InitChest(BoxType.LegendBox, "open4").Owner, ChestScale);
        SetFocusRow(Bind("gocall", JumpToCallHeroPanel), Bind("backbtn", Close)).backBtn = gcom.Child("CloseBtn");
    }

    /// <summary>The next screen comes first, so that the hub does not get the focus in between.</summary>
    void JumpToCallHeroPanel()
    {
        CallHeroPanel.GetInstance().Show(true);
        CloseAtOnce();
    }

    void JumpToMonthCardPanel()
    {
        MonthCardPanel.GetInstance().Open(showTip: false);
        CloseAtOnce();
    }
}
