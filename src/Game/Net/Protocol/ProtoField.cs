/*
 * Maps the marked properties of a message class to rows of a field table, by which a ProtoObject
 * writes, reads and prints itself. Of builds the table by reflection when a type is first asked
 * for, and caches it. A row picks its Form from the property's type: a wire type and two
 * delegates, which Write and Read call for one value at a time. A nested record becomes a group,
 * whose body is left to its own WriteTo and ReadFrom.
 */
using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace Lampshore.Game;

/// <summary>A field of a message. A number is always written, anything else unless it is null or an empty list.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class FieldAttribute(int number) : Attribute
{
    public int Number => number;

    /// <summary>This number is left out until it has been set. Its message says with a <c>Has</c> property whether it came.</summary>
    public bool WhenSet { get; set; }
}

/// <summary>One row of a message's field table: how its property is written and read.</summary>
sealed class ProtoField(PropertyInfo property, FieldAttribute mark)
{
    sealed record Form(WireType Wire, Action<ProtoWriter, object> Write, Func<ProtoReader, object> Read);

    /// <summary>
    /// Two threads may build the same table at once, but only one result is kept. That does no
    /// harm, since a row holds nothing of any single message.
    /// </summary>
    static readonly ConcurrentDictionary<Type, ProtoField[]> tables = new();

    /// <summary>
    /// The key is inferred from what the read lambda returns: ReadInt32 makes the entry for int.
    /// </summary>
    static readonly Dictionary<Type, Form> plainForms = new([
        Plain(WireType.Variant, (writer, value) => writer.WriteInt32(value), reader => reader.ReadInt32()),
        Plain(WireType.Variant, (writer, value) => writer.WriteInt64(value), reader => reader.ReadInt64()),
        Plain(WireType.Variant, (writer, value) => writer.WriteUInt16(value), reader => reader.ReadUInt16()),
        Plain(WireType.Variant, (writer, value) => writer.WriteByte(value), reader => reader.ReadByte()),
        Plain(WireType.Variant, (writer, value) => writer.WriteBoolean(value), reader => reader.ReadBoolean()),
        Plain(WireType.String, (writer, value) => writer.WriteString(value), reader => reader.ReadString()),
        Plain(WireType.Binary, (writer, value) => writer.WriteBytes(value), reader => reader.ReadBytes()),
    ]);

    /// <summary>
    /// Chosen while the table is built, so an unsupported property type throws before any field of
    /// that message is written.
    /// </summary>
    readonly Form form = FormOf(property.PropertyType);

    public int Number => mark.Number;

    public string Name => property.Name;

    /// <summary>
    /// A byte[] is not generic, so it travels as one Binary value and not item by item.
    /// </summary>
    bool IsList => property.PropertyType.IsGenericType;

    /// <summary>In the order of their numbers.</summary>
    public static ProtoField[] Of(Type message) => tables.GetOrAdd(message, static type =>
    [
        .. from property in type.GetProperties()
           let mark = property.GetCustomAttribute<FieldAttribute>()
           where mark != null
           orderby mark.Number
           select new ProtoField(property, mark),
    ]);

    public object? ValueIn(ProtoObject message) => property.GetValue(message);

    public void Write(ProtoObject message, ProtoWriter writer)
    {
        object? value = ValueIn(message);
        // Without WhenSet a zero is still written; with it, even a nonzero number needs its flag.
        if (value == null || mark.WhenSet && !message.HasFieldFlag(Number)) return;
        foreach (object item in IsList ? (IList)value : new[] { value })
        {
            // Each item gets its own header: three items under number 5 make three fields numbered
            // 5, and an empty list makes none.
            writer.WriteFieldHeader(Number, form.Wire);
            form.Write(writer, item);
        }
    }

    /// <summary>A field that comes again replaces its value; a list grows.</summary>
    public void Read(ProtoObject message, ProtoReader reader)
    {
        // The message must already hold a list here, because none is created.
        if (IsList) ((IList)ValueIn(message)!).Add(form.Read(reader));
        else property.SetValue(message, form.Read(reader));
    }

    static KeyValuePair<Type, Form> Plain<T>(WireType wire, Action<ProtoWriter, T> write, Func<ProtoReader, T> read) =>
        new(typeof(T), new(wire, (writer, value) => write(writer, (T)value), reader => read(reader)!));

    static Form FormOf(Type type)
    {
        if (type.IsGenericType) return FormOf(type.GenericTypeArguments[0]);
        if (type.IsAssignableTo(typeof(ISerializable))) return new(WireType.StartGroup, WriteGroup, reader => ReadGroup(reader, type));
        if (!plainForms.TryGetValue(type.IsEnum ? type.GetEnumUnderlyingType() : type, out var plain))
            throw new InvalidOperationException("unknown type: " + type.Name);
        // A boxed enum can be unboxed as its underlying number, so the plain Write serves as it
        // is. Only reading has to convert back.
        return type.IsEnum ? plain with { Read = reader => Enum.ToObject(type, plain.Read(reader)) } : plain;
    }

    static void WriteGroup(ProtoWriter writer, object record)
    {
        var group = writer.StartSubItem();
        ((ISerializable)record).WriteTo(writer);
        writer.EndSubItem(group);
    }

    static ISerializable ReadGroup(ProtoReader reader, Type type)
    {
        var group = reader.StartSubItem();
        var record = (ISerializable)Activator.CreateInstance(type)!;
        // Returns once the group's end header is pending, which EndSubItem then takes.
        record.ReadFrom(reader);
        reader.EndSubItem(group);
        return record;
    }
}
