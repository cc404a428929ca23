namespace Lampshore.Game;

/// <summary>Rewards that are too many for the grid, as a list that scrolls.</summary>
public sealed class RewardNoticePanel() : RewardScreen<RewardNoticePanel>("rewardget", "RewardNoticePanel")
{
    const int ScrollSteps = 5;

    /// <summary>Grants the rewards and shows them.</summary>
    public void Refresh(List<Reward> _rewardlist, Action? act = null)
    {
        if (_rewardlist.Count == 0) Guard.Run(act);
        else Present(new(Grant.Give(_rewardlist), act));
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        var list = gcom.List("RewardList");
        foreach (var reward in Shown.Rewards)
        {
            var line = list.AddItem();
            var item = new RewardItem();
            item.Init(line.Component("reward"));
            item.Refresh(reward);
            item.Form = RewardForm.Picture;
            int count = reward.type == RewardType.Hero ? 1 : reward.count; // a granted hero counts the copies that it is worth
            line.Title = $"{item.Name}x{count}";
        }

        var close = Bind("CloseBtn", ClickClose);
        SetFocusRow(close).backBtn = close;
        control.upAction = () => list.Scroll.ScrollSteps(-ScrollSteps);
        control.downAction = () => list.Scroll.ScrollSteps(ScrollSteps);
    }

    protected override void Begin()
    {
        Shown.ArmDeckLesson();
        Audio.PlaySound(FanfareSound);
    }

    protected override void Dismiss() => Shown.ShowNewHeroes(() => Shown.TellSurpluses(Close));
}
