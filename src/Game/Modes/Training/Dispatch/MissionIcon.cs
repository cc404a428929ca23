/*
 * Fills one slip from a mission and keeps its countdown running. The owner sets the callbacks and
 * calls Refresh, which stores the mission and draws texts, rewards and heads. From then on update
 * asks Errands.FinishIfDue each frame: a mission whose time is up is redrawn and reported through
 * onfinish, one still under way only moves its bar.
 */
namespace Lampshore.Game;

/// <summary>A slip on the dispatch board: one slot's mission, and its countdown.</summary>
public sealed class MissionIcon : GPanelBase
{
    const float FullBar = 100;

    public Action? onchoose, onclick;

    /// <summary>Its time has just run out.</summary>
    public Action? onfinish;

    public SendMissionSave save { get; private set; }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        UIManager.AddTvBtnG(gcom).Preview(onChoose);
        gcom.SetClick(onClick);
        mono.OnUpdate = update;
    }

    public void onChoose() => Guard.Run(onchoose);

    public void onClick() => Guard.Run(onclick);

    public void Refresh(SendMissionSave mission)
    {
        save = mission;
        var info = mission.GetInfo();
        gcom.Text("name").Text = info.name;
        SetControllerState("c2", (int)info.missionquality - 1);
        // A collected mission shares the finished one's page.
        SetControllerState("c1", mission.state == SendMissionSave.Collected ? SendMissionSave.Finished : mission.state);
        gcom.Text("fightpowertext").Text = $"推荐战力：[color=#F75659]{info.fightPower}[/color]";
        gcom.Text("conditiontext").Text = $"{info.heroCount}名{info.GetConditionDes()}";
        gcom.Text("timetext").Text = ErrandLooks.Duration(info.needTime);
        RewardItem.Fill(gcom.List("rewardList"), info.WinRewards(), RewardForm.Picture);

        for (int place = 0; place < SendMissionSave.Places; place++)
        {
            // A team list shorter than the number of places yields 0 here, which hides the head
            // like an empty place.
            int id = mission.heroIdList.ElementAtOrDefault(place);
            var head = gcom.Component($"heroicon{place + 1}");
            head.Visible = id > 0;
            if (id > 0) HeroIcon.ShowHead(head, Data.GetHeroInfo(id));
        }
        if (mission.state == SendMissionSave.UnderWay) ShowTimeLeft();
    }

    public void Stamp() => gcom.Transition("stamp").Play();

    void update()
    {
        if (Errands.FinishIfDue(save))
        {
            Refresh(save);
            Guard.Run(onfinish);
        }
        else if (save.state == SendMissionSave.UnderWay)
        {
            ShowTimeLeft();
        }
    }

    /// <summary>In whole percent, so that the bar is not drawn anew in every frame.</summary>
    void ShowTimeLeft()
    {
        var left = save.TimeLeft();
        var bar = gcom.Progress("bar");
        // With 3600 seconds needed and 900 left, 100 * (1 - 0.25) fills the bar to 75.
        bar.Value = (int)(FullBar * (1 - left.TotalSeconds / save.GetInfo().needTime));
        bar.Text("titleShow").Text = left > TimeSpan.Zero ? GameManager.ClockText(left) : "";
    }
}
