namespace Lampshore.Game;

/// <summary>The list of heroes beside a mission's detail. It changes nothing itself, and goes from one empty slot to the next.</summary>
public sealed class SendCardChoosePanel() : ScreenPanel<SendCardChoosePanel>("send", "SendCardChoosePanel")
{
    const int Columns = 4;

    public readonly List<HeroIcon> heroiconlist = [];

    SendMissionSave missionsave;
    Action<int> sureAct;

    /// <summary>The detail's slot that is being filled.</summary>
    HeroIcon heroChoose;

    /// <summary>The focus has not moved yet, and the detail still shows the team as it is.</summary>
    bool first = true;

    static MissionDetailPanel Detail => MissionDetailPanel.Existing;

    int FocusedPlace => heroiconlist.FindIndex(icon => icon.tvbtnG == control.nowBtn);

    /// <summary>A list that is open stays as it is, and serves the new slot.</summary>
    public void Open(Action<int> act, SendMissionSave mission, HeroIcon slot)
    {
        sureAct = act;
        missionsave = mission;
        heroChoose = slot;
        if (Current == null) Show(true);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        gcom.Opaque = SendGuide.IsRunning; // else the detail beside it goes on taking clicks; the lesson waits for a hero first
        Detail.ShowPosition(open: true);
        foreach (var card in InOrder(Save.GetMyHerolist())) AddHero(card);
        ShowMarks();
        SetFocusGrid(Columns, heroiconlist.Select(icon => icon.gcom)).backBtn = Bind("CloseBtn", Leave);
        control.leftAction = StepLeft;
        control.downAction = StepDown;
        gcom.Add(new Hover(PointBeside));
    }

    protected override void Closed()
    {
        if (MissionDetailPanel.Current is not { } detail) return;
        detail.CancelRatingChange();
        detail.sureBtn.Set("look", "");
        detail.ShowChooseIcon(null);
        detail.ShowPosition(open: false);
    }

    IEnumerable<HeroSave> InOrder(List<HeroSave> cards)
    {
        var info = missionsave.GetInfo();
        return cards
            .OrderByDescending(card => card == heroChoose.herosave)
            .ThenByDescending(IsOnTeam)
            .ThenBy(IsAway)
            .ThenByDescending(card => Suits(card.GetInfo()))
            .ThenByDescending(card => card.GetInfo().quality)
            .ThenByDescending(card => card.GetRat());

        bool Suits(HeroInfo hero) =>
            (info.heroQuality == 0 || (int)hero.quality == info.heroQuality) && (info.heroSoldierType == 0 || info.AsksForVocationOf(hero));
    }

    bool IsOnTeam(HeroSave card) => missionsave.heroIdList.Contains(card.ID);

    /// <summary>Each head of the list is a card's.</summary>
    static HeroSave CardOf(HeroIcon icon) => icon.herosave!;

    static bool IsAway(HeroSave card) => Save.IsOnSendMission(card.ID);

    void AddHero(HeroSave card)
    {
        var head = gcom.List("cardlist").AddChild(UiPackages.Create("Lib", "HeroIcon"));
        var icon = ErrandLooks.IconOn(head, heroiconlist.Count + 1);
        icon.SetToBig(116, 128);
        icon.Refresh(card.ID, showvocation: true, showname: true);
        icon.onchoose = () => Preview(icon);
        icon.onchoosefalse = () => MissionDetailPanel.Current?.CancelRatingChange();
        icon.onclick = () => Choose(icon);
        heroiconlist.Add(icon);
    }

    void ShowMarks()
    {
        foreach (var icon in heroiconlist)
        {
            icon.GetController("c3").IsOn = IsOnTeam(CardOf(icon));
            icon.gcom.Grayed = IsAway(CardOf(icon));
        }
    }

    void Preview(HeroIcon icon)
    {
        var card = CardOf(icon);
        if (icon.Index > 1) first = false;
        if (!first && !IsDismissed && !IsAway(card) && !IsOnTeam(card)) Detail.RefreshRatingChange(heroChoose, card.ID);
    }

    /// <summary>
    /// Who points at the detail's own buttons must see the team as it is. The focus stays in the list, so the start gets a light of its
    /// own.
    /// </summary>
    void PointBeside(UiObject under)
    {
        if (MissionDetailPanel.Current is not { } detail) return;
        if (!under.IsWithin(gcom)) detail.CancelRatingChange();
        detail.sureBtn.Set("look", under.IsWithin(detail.sureBtn) ? "cursor.beside" : "");
    }

    void Choose(HeroIcon icon)
    {
        if (IsAway(CardOf(icon)))
        {
            Ui.Notice("该英雄已在其他任务派遣中");
            return;
        }
        bool leavesTeam = IsOnTeam(CardOf(icon));
        sureAct(CardOf(icon).ID);
        ShowMarks();
        if (leavesTeam) return;

        var empty = Detail.heroiconlist.ElementAtOrDefault(Detail.IsFullHero() - 1);
        if (empty == null || !Detail.IsHaveCanUseHero() || SendGuide.IsRunning)
        {
            Close();
            Detail.control.ChangeChooseBtn(empty?.tvbtnG ?? UIManager.AddTvBtnG(Detail.sureBtn));
            return;
        }
        Detail.control.ChangeChooseBtn(empty.tvbtnG);
        empty.OnClick();
        FocusOn(icon.Index);
    }

    void StepLeft()
    {
        if (FocusedPlace % Columns == 0) Leave();
        else Step(-1);
    }

    void StepDown()
    {
        if (FocusedPlace / Columns == control.YCount - 1) Leave();
        else Step(Columns);
    }

    void Step(int places)
    {
        FocusOn(FocusedPlace + places);
        ControlUITVG.OnMove();
    }

    void FocusOn(int place) => control.ChangeChooseBtn(heroiconlist[Math.Min(place, heroiconlist.Count - 1)].tvbtnG);

    void Leave()
    {
        if (SendGuide.IsRunning) Ui.AddNoticePanel("请选择英雄", showno: false, yesact: null);
        else Close();
    }
}
