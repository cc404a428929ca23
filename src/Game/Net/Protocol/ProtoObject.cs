using System.Collections;
using System.Runtime.CompilerServices;

namespace Lampshore.Game;

/// <summary>
/// A message of the protocol. It only declares its fields (<see cref="FieldAttribute"/>, numbered from 1 to 64); writing, reading
/// and the text form follow from them.
/// </summary>
public abstract class ProtoObject : ISerializable
{
    ulong flags;

    ProtoField[] Fields => ProtoField.Of(GetType());

    /// <summary>Has the field of that number been set, or did it come with the bytes?</summary>
    public bool HasFieldFlag(int field) => (flags >> field - 1 & 1) != 0;

    public void SetFieldFlag(int field) => flags |= 1UL << field - 1;

    public void WriteTo(ProtoWriter writer)
    {
        foreach (var field in Fields) field.Write(this, writer);
    }

    public void ReadFrom(ProtoReader reader)
    {
        while (reader.TryReadFieldHeader(out int number))
        {
            if (FieldOf(number) is { } field) field.Read(this, reader);
            else reader.SkipField();
        }
    }

    public override string ToString()
    {
        var shown = from field in Fields
                    let text = TextOf(field.ValueIn(this), HasFieldFlag(field.Number))
                    where text != null
                    select $"\"{field.Name}\":{text}";
        return $"{{{string.Join(',', shown)}}}";
    }

    /// <summary>For the setters: marks the field as present.</summary>
    protected T Mark<T>(T value, [CallerMemberName] string property = "")
    {
        SetFieldFlag(Fields.First(field => field.Name == property).Number);
        return value;
    }

    ProtoField? FieldOf(int number)
    {
        foreach (var field in Fields)
        {
            if (field.Number == number) return field;
        }
        return null;
    }

    static string? TextOf(object? value, bool isSet) => value switch
    {
        null or IList { Count: 0 } => null,
        IList items => $"[{string.Join(',', items.Cast<object>())}]",
        _ when !isSet => null,
        string text => $"\"{text}\"",
        bool truth => truth ? "true" : "false",
        Enum member => member.ToString("D"),
        _ => value.ToString(),
    };
}
