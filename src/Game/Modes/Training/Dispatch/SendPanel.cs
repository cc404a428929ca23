/*
 * Shows the missions in Save.sendmissionsaves as slips in two columns and keeps the pay, the yard
 * and the road in step with the slip in focus. Open deals and settles missions before the screen
 * shows, and Init then makes a slip for each. Focus passes through Select to RefreshCurrentSend,
 * which redraws what belongs to currenticon. A click goes to onClickMisssionIcon, which acts on
 * the mission's state, and a change made there or by ShowStart is drawn by ShowChange.
 */
namespace Lampshore.Game;

/// <summary>The dispatch board: six slips, the pay of the one in focus, and above them the road on which its heroes are at work.</summary>
public sealed partial class SendPanel() : ScreenPanel<SendPanel>("send", "SendPanel")
{
    const int Columns = 2;
    const float YardScale = 94;

    public readonly List<MissionIcon> iconlist = [];

    UiComponent scaler;
    /// <summary>
    /// Hero ids for the yard, at most three. FindIdlers fills it in Init and again in ShowChange;
    /// ShowYard only reads it.
    /// </summary>
    List<int> idlers = [];

    /// <summary>The slip whose mission the road shows.</summary>
    public MissionIcon? currenticon { get; private set; }

    public SendScene Road { get; private set; }

    public void Open()
    {
        // A short list is dealt first, so that the loop below also passes over the new missions
        // and the slips are drawn from settled states.
        if (Save.sendmissionsaves.Count < SendMissionDeal.missionCount) SendMissionDeal.RefreshData();
        foreach (var mission in Save.sendmissionsaves) Errands.FinishIfDue(mission);
        Show(true);
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        WaitsForLevelUp = true;
        openAct = SendGuide.StartIfDue;
        Ui.AddAccountBar(gcom.Component("account"));
        scaler = gcom.Component("scaler");
        Road = new(scaler.Component("n19"));
        // This comes before the slips, because choosing one draws the yard from idlers.
        FindIdlers();

        // Highest missionquality comes first, and equal ones stand by id. The slips, and so
        // iconlist, are made in this order.
        var best = Save.sendmissionsaves.OrderByDescending(mission => mission.GetInfo().missionquality).ThenBy(mission => mission.id);
        foreach (var mission in best) AddSlip(mission);
        SetFocusGrid(Columns, iconlist.Select(icon => icon.gcom)).backBtn = Bind("CloseBtn", Close);
        GameManager.RefreshDay += RefreshUi;
        // Without this the event would keep the closed panel alive and call RefreshUi on a board
        // that is gone.
        mono.OnDestroyAct = () => GameManager.RefreshDay -= RefreshUi;
    }

    /// <summary>
    /// The callbacks hold the slip and not its mission, because RefreshUi can put another mission
    /// into the same slip. They read icon.save when they run.
    /// </summary>
    void AddSlip(SendMissionSave mission)
    {
        var icon = new MissionIcon();
        icon.Init(scaler.List("list").AddChild(UiPackages.Create("send", "MissionIcon")));
        icon.Refresh(mission);
        icon.onchoose = () => Select(icon);
        icon.onclick = () => onClickMisssionIcon(icon);
        icon.onfinish = () => ShowFinish(icon);
        iconlist.Add(icon);
    }

    /// <summary>A new day has dealt new missions. One that was being prepared is no longer on the board.</summary>
    void RefreshUi()
    {
        // An open detail panel is dealt with first, while the slips still show the old missions.
        MissionDetailPanel.Current?.CloseIfWithdrawn();
        foreach (var (icon, mission) in iconlist.Zip(Save.sendmissionsaves.OrderBy(mission => mission.index))) icon.Refresh(mission);
        // Select would ignore the slip already in focus, so the redraw is called directly.
        if (currenticon != null) RefreshCurrentSend(currenticon);
    }

    /// <summary>
    /// Focus that returns to the same slip changes nothing; a redraw would clear the road and begin
    /// its scene anew.
    /// </summary>
    void Select(MissionIcon icon)
    {
        if (icon != currenticon) RefreshCurrentSend(icon);
    }

    void RefreshCurrentSend(MissionIcon icon)
    {
        currenticon = icon;
        var mission = icon.save;
        var info = mission.GetInfo();
        // A state below NotStarted is shown on the page of NotStarted.
        scaler.Controller("c1").Index = Math.Max(mission.state, SendMissionSave.NotStarted);
        scaler.Child("note").Visible = mission.state != SendMissionSave.UnderWay;
        scaler.Child("note").Title = info.des;
        scaler.Text("n27").Text = ErrandLooks.Rating(mission.IsSure());
        RewardItem.Fill(scaler.List("n24"), info.WinRewards());
        ShowYard(mission);
        Road.Show(mission);
    }

    /// <summary>Heroes who are back cheer in the yard; otherwise some without work wait there.</summary>
    void ShowYard(SendMissionSave mission)
    {
        bool areBack = mission.state == SendMissionSave.Finished;
        var heroes = areBack ? mission.Team() : idlers;
        scaler.Child("bubble").Visible = heroes.Count > 0;
        scaler.Child("bubble").Title = areBack ? "我们回来啦！" : "这回轮到我去了吧？";
        for (int place = 0; place < SendMissionSave.Places; place++)
        {
            // Places past the end of the list get hero id 0, so one hero fills idler1 and the
            // other spots get 0. Place 1 alone faces right.
            var spot = scaler.Graph($"idler{place + 1}");
            ErrandLooks.Stand(spot, heroes.ElementAtOrDefault(place), YardScale, areBack ? "victory" : "idle", facesLeft: place != 1);
        }
    }

    void FindIdlers()
    {
        const int MostIdlers = 3;
        // The free heroes with the highest GetRat are kept, three at most; with none free the list
        // is empty and the bubble is hidden.
        idlers = [.. Errands.FreeHeroes().OrderByDescending(card => card.GetRat()).Take(MostIdlers).Select(card => card.ID)];
    }

    void ShowFinish(MissionIcon icon)
    {
        // The road acts out only the mission in focus, so the end of another slip's mission leaves
        // it alone.
        if (icon == currenticon) Road.End();
    }

    void onClickMisssionIcon(MissionIcon icon)
    {
        var mission = icon.save;
        switch (mission.state)
        {
            case SendMissionSave.NotStarted:
                MissionDetailPanel.GetInstance().Open(mission, started: () => ShowStart(mission));
                break;
            case SendMissionSave.UnderWay:
                Log.Info($"任务还未完成 rate:{mission.GetSuccessRate(Errands.NoChange, 0)}");
                Ui.AddNoticePanel("任务还未完成.", showno: false, yesact: null);
                break;
            case SendMissionSave.Finished:
                // Collect comes before ShowChange so that the slip and the yard are drawn from the
                // state it leaves; the result is kept for the panel opened on top.
                var result = Errands.Collect(mission);
                ShowChange(icon);
                MissionOverPanel.GetInstance().Open(result);
                break;
            case SendMissionSave.Collected:
                // The mission is redrawn first and then shown in the same slip, which also becomes
                // the current one.
                Errands.Redraw(mission);
                ShowChange(icon);
                break;
        }
    }

    void ShowStart(SendMissionSave mission)
    {
        // First throws if no slip holds the mission, so it must still be on the board when it is
        // started.
        var icon = iconlist.First(icon => icon.save == mission);
        ShowChange(icon);
        icon.Stamp();
    }

    void ShowChange(MissionIcon icon)
    {
        // The idlers are found first, since RefreshCurrentSend draws the yard from them and a
        // start or a return changes who is free.
        FindIdlers();
        icon.Refresh(icon.save);
        RefreshCurrentSend(icon);
    }
}
