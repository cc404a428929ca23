namespace Lampshore.Game;

public sealed class ActivityPanel : UnbuiltScreen<ActivityPanel>
{
    /// <summary>Moves the focus to the tab of the orange card, and enters it.</summary>
    public void ToChooseOrangeActivity() => Unbuilt.Reached(this);
}
