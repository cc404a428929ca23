namespace Lampshore.Game;

/// <summary>The envelope of every call on the game endpoint. An empty argument is not the same as none.</summary>
public sealed class Message : ProtoObject
{
    [Field(1)] public int Method { get; set => field = Mark(value); }
    [Field(2)] public byte[]? Argument { get; set => field = Mark(value); }
}
