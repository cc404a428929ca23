namespace Lampshore.Engine;

/// <summary>Key codes. A key that prints a character has that character's code (lower case), with or without a name here.</summary>
public enum Key
{
    None = 0,
    Backspace = 8,
    Tab = 9,
    RemoteCenter = 10,
    Return = 13,
    Escape = 27,
    Space = 32,
    Delete = 127,
    KeypadEnter = 271,
    Up = 273,
    Down = 274,
    Right = 275,
    Left = 276,
    Home = 278,
    End = 279,

    /// <summary>The mouse's right button, and the one under the thumb that goes back.</summary>
    MouseBack = 324,

    /// <summary>Any key that has no code of its own.</summary>
    Other = 329,

    /// <summary>OK on a pad. Further buttons follow on from here.</summary>
    Joystick0 = 330,

    /// <summary>Back on a pad.</summary>
    Joystick1 = 331,
}
