namespace Lampshore.Server;

/// <summary>The ways in which a test can make the stand-in misbehave.</summary>
public sealed class Mischief
{
    /// <summary>What the login endpoint says to everybody.</summary>
    public LoginResponse? LoginReply { get; set; }

    /// <summary>Sees each call on the game endpoint first, by its name. One for which it says yes is not handled.</summary>
    public Func<GameSession, string, Message, bool>? Swallows { get; set; }

    /// <summary>What a web path answers in place of its service; none is "not found".</summary>
    public Dictionary<string, string?> WebReplies { get; } = [];

    /// <summary>The pieces that are sent in place of a frame.</summary>
    public Func<byte[], IEnumerable<byte[]>>? Mangle { get; set; }
}
