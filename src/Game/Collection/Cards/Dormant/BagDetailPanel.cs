namespace Lampshore.Game;

/// <summary>One thing of the bag on a slip of its own. Nothing opens it.</summary>
public sealed class BagDetailPanel() : ScreenPanel<BagDetailPanel>("bag", "BagDetailPanel")
{
    public void Open(Reward reward)
    {
        Show(true);
        RewardItem.On(gcom.Component("item"), reward, RewardForm.Picture);
        gcom.Text("title").Text = reward.GetName();
        gcom.Text("count").SetVar("count", reward.count);
        gcom.Text("note").Text = reward.GetDesSmall();
    }

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetFocusRow(Bind("BackBtn", Close)).backBtn = Bind("CloseBtn", Close);
    }
}
