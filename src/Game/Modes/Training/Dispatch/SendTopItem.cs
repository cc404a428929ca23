using System.Numerics;

namespace Lampshore.Game;

/// <summary>One of the two pieces of road that take turns to roll by.</summary>
public sealed class SendTopItem(UiComponent component)
{
    const int Spots = 3;

    readonly Vector2 oripos = component.XY;

    public UiComponent gcom => component;

    public List<SendTopSmallItem> list { get; } =
        [.. Enumerable.Range(1, Spots).Select(number => new SendTopSmallItem(component.Component($"spot{number}")))];

    public void Reset()
    {
        Tween.KillAll(gcom);
        gcom.XY = oripos;
        list.ForEach(spot => spot.Hide());
    }
}

/// <summary>A place by the road, with something to look into or somebody to fight.</summary>
public sealed class SendTopSmallItem(UiComponent component)
{
    public UiComponent gcom => component;

    public SendHero? Monster { get; private set; }

    /// <summary>It has been dealt with, or holds nothing.</summary>
    public bool finish { get; private set; } = true;

    /// <param name="monsterId">0 for something to look into.</param>
    public void Refresh(int monsterId)
    {
        Dispose();
        gcom.Visible = true;
        gcom.Controller("c1").Page = monsterId > 0 ? "attack" : "explore";
        finish = false;
        if (monsterId > 0) Monster = SendHero.Rival(gcom, monsterId, Vector2.Zero);
    }

    public void Hide()
    {
        Dispose();
        gcom.Visible = false;
    }

    public void Dispose()
    {
        finish = true;
        Monster?.Dispose();
        Monster = null;
    }
}
