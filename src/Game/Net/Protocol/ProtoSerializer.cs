namespace Lampshore.Game;

/// <summary>The low three bits of a field's header. They look like those of protocol buffers, but are numbered differently.</summary>
public enum WireType : sbyte { None = -1, Variant, Fixed16, Fixed32, Fixed64, String, Binary, StartGroup, EndGroup }

/// <summary>An open group: how deep it lies, and its field's number.</summary>
public readonly record struct SubItemToken(int Depth, int Field);

public interface ISerializable
{
    void ReadFrom(ProtoReader reader);
    void WriteTo(ProtoWriter writer);
}

/// <summary>Messages to bytes and back. Faults are thrown to the caller, and nothing is logged.</summary>
public static class ProtoSerializer
{
    public static byte[] Serialize(ISerializable obj)
    {
        using var writer = new ProtoWriter();
        obj.WriteTo(writer);
        return writer.ToArray();
    }

    public static T Deserialize<T>(byte[]? bytes) where T : ISerializable, new() => (T)Deserialize(typeof(T), bytes);

    public static ISerializable Deserialize(Type type, byte[]? bytes)
    {
        if (!type.IsAssignableTo(typeof(ISerializable))) throw new ArgumentException(type.Name);
        var message = (ISerializable)Activator.CreateInstance(type)!;
        message.ReadFrom(new ProtoReader(bytes ?? throw new EndOfStreamException($"{type.Name} is missing")));
        return message;
    }

    /// <summary>Is this what bytes that are no such message throw?</summary>
    public static bool IsFault(Exception fault) => fault is InvalidOperationException or EndOfStreamException or OverflowException;
}
