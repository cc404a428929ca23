namespace Lampshore.Game;

public enum enterKey { Up, Down, Left, Right, Enter, Back }

/// <summary>The six keys of a remote, wherever they come from: remote, keyboard or pad.</summary>
public static class Remote
{
    const float StickUpDown = .1f, CrossUpDown = .2f, Sideways = .5f;

    static readonly Key[][] keys = // by enterKey
    [
        [Key.Up], [Key.Down], [Key.Left], [Key.Right],
        [Key.Return, Key.RemoteCenter, Key.Joystick0],
        [Key.Escape, Key.Joystick1, Key.MouseBack],
    ];

    /// <summary>In the order in which they are looked at.</summary>
    public static ReadOnlySpan<enterKey> Directions => [enterKey.Up, enterKey.Down, enterKey.Left, enterKey.Right];

    /// <summary>Does the key act in this frame? Some remotes act when it is let go (<see cref="ControlUITVG.isquorl"/>).</summary>
    public static bool Acts(enterKey key)
    {
        foreach (var code in keys[(int)key])
        {
            if (ControlUITVG.isquorl ? Input.Released(code) : Input.Pressed(code)) return true;
        }
        return false;
    }

    public static bool IsHeld(enterKey key) => Array.Exists(keys[(int)key], Input.Held);

    /// <summary>The arrow key that acts in this frame.</summary>
    public static enterKey? Arrow()
    {
        foreach (var direction in Directions)
        {
            if (Acts(direction)) return direction;
        }
        return null;
    }

    /// <summary>Where a pad's stick or direction pad is being held.</summary>
    public static enterKey? PadDirection()
    {
        float x = Input.Value(Axis.Axis1);
        float up = Input.Value(Axis.Axis2);
        var (crossX, crossUp) = ControlUITVG.isquorl ? (0, 0) : (Input.Value(Axis.Axis5), -Input.Value(Axis.Axis6));
        return up > StickUpDown || crossUp > CrossUpDown ? enterKey.Up
            : up < -StickUpDown || crossUp < -CrossUpDown ? enterKey.Down
            : x < -Sideways || crossX < -Sideways ? enterKey.Left
            : x > Sideways || crossX > Sideways ? enterKey.Right
            : null;
    }
}
