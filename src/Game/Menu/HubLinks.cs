namespace Lampshore.Game;

/// <summary>The screens that the hub opens by itself, in its prompts and for return markers. What has no link is passed over.</summary>
public sealed class HubLinks
{
    // Lessons

    // Activities

    public Action? SignIn, ActivitySignIn, CarnivalNotice;

    // Modes

    /// <summary>The challenges with the focus on the tower, and the floor of an unfinished run.</summary>
    public Action? TowerEntrance, TowerFloor;

    // Mail

    public Action? UnreadMailTip;
}
