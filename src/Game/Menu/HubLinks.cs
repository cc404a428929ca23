namespace Lampshore.Game;

/// <summary>The screens that the hub opens by itself, in its prompts and for return markers. What has no link is passed over.</summary>
public sealed class HubLinks
{
    public Action? UnreadMailTip;
}
