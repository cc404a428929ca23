/*
 * Encodes fields into a pooled buffer that grows on demand. WriteFieldHeader leaves a wire type
 * pending, and the next call must be a Write method or StartSubItem that fits it; any other order
 * throws. The pending type also decides whether a number goes out as a varint or in fixed width.
 * ToArray has to be called before Dispose gives the buffer back.
 */
using System.Text;

namespace Lampshore.Game;

/// <summary>Writes fields: a header, then exactly one value or group. A signed number is the varint of its bits at its own width.</summary>
public sealed class ProtoWriter : IDisposable
{
    byte[] buffer = BufferPool.GetBuffer();
    int index, depth, field;

    /// <summary>Of the header whose value is owed.</summary>
    WireType wireType = WireType.None;

    public void WriteFieldHeader(int field, WireType wireType)
    {
        Expect(WireType.None);
        // An end header is refused because only EndSubItem may write it, after checking the depth.
        if (wireType is < WireType.Variant or > WireType.StartGroup) throw new ArgumentException($"{wireType}");
        WriteHeaderCore(field, wireType);
        this.field = field;
        this.wireType = wireType;
    }

    public void WriteUInt64(ulong value) => WriteNumber(value, WireType.Fixed64, sizeof(ulong));
    public void WriteUInt32(uint value) => WriteNumber(value, WireType.Fixed32, sizeof(uint));
    public void WriteUInt16(ushort value) => WriteNumber(value, WireType.Fixed16, sizeof(ushort));
    public void WriteInt64(long value) => WriteUInt64((ulong)value);
    public void WriteInt32(int value) => WriteUInt32((uint)value);
    /// <summary>
    /// The cast extends the sign, so -2 becomes 0xFFFFFFFE, a varint of five bytes. The fixed form
    /// keeps the low two. ReadInt16 relies on both.
    /// </summary>
    public void WriteInt16(short value) => WriteNumber((uint)value, WireType.Fixed16, sizeof(short));
    public void WriteSByte(sbyte value) => WriteByte((byte)value);
    public void WriteChar(char value) => WriteUInt16(value);
    public void WriteSingle(float value) => WriteInt32(BitConverter.SingleToInt32Bits(value));
    public void WriteDouble(double value) => WriteInt64(BitConverter.DoubleToInt64Bits(value));
    public void WriteBoolean(bool value) => WriteByte(value ? (byte)1 : (byte)0);

    public void WriteByte(byte value)
    {
        Expect(WireType.Variant);
        WriteVarint(value);
    }

    public void WriteString(string value)
    {
        ArgumentNullException.ThrowIfNull(value);
        Expect(WireType.String);
        // The length counts UTF-8 bytes, not characters, and must be known first because it
        // precedes the text, which is then encoded straight into the buffer.
        Encoding.UTF8.GetBytes(value, Counted(Encoding.UTF8.GetByteCount(value)));
    }

    public void WriteBytes(byte[] value)
    {
        ArgumentNullException.ThrowIfNull(value);
        Expect(WireType.Binary);
        value.CopyTo(Counted(value.Length));
    }

    public SubItemToken StartSubItem()
    {
        Expect(WireType.StartGroup);
        // The token keeps the group's number, since headers inside the group overwrite the field.
        return new(++depth, field);
    }

    public void EndSubItem(SubItemToken token)
    {
        Expect(WireType.None);
        if (depth == 0 || depth != token.Depth) throw new InvalidOperationException("That is not the innermost open group");
        WriteHeaderCore(token.Field, WireType.EndGroup);
        depth--;
    }

    /// <summary>
    /// The range makes a copy, so the result outlives the pooled buffer.
    /// </summary>
    public byte[] ToArray() => buffer[..index];

    public void Dispose()
    {
        BufferPool.Release(buffer);
        buffer = [];
    }

    /// <summary>Takes the pending header, which must be of that kind.</summary>
    void Expect(WireType kind)
    {
        if (wireType != kind) throw new InvalidOperationException($"{kind} cannot be written while {wireType} is pending");
        wireType = WireType.None;
    }

    void WriteNumber(ulong value, WireType fixedForm, int width)
    {
        bool isFixed = wireType == fixedForm;
        // When the pending type is neither the fixed form nor Variant, this throws before a byte
        // is written.
        Expect(isFixed ? fixedForm : WireType.Variant);
        if (!isFixed) WriteVarint(value);
        else for (int i = 0; i < width; i++) Room(1)[0] = (byte)(value >> 8 * i);
    }

    /// <summary>
    /// Field 3 as a String gives 3 * 8 + 4 = 28, one byte; from number 16 on a header takes two.
    /// </summary>
    void WriteHeaderCore(int number, WireType kind) => WriteVarint((uint)number << 3 | (uint)kind);

    void WriteVarint(ulong value)
    {
        // Seven bits a byte, lowest first, with the top bit set while more follow: 300 becomes AC
        // 02. Zero still takes one byte.
        for (; value >= 0x80; value >>= 7) Room(1)[0] = (byte)(value | 0x80);
        Room(1)[0] = (byte)value;
    }

    Span<byte> Counted(int count)
    {
        WriteVarint((uint)count);
        return Room(count);
    }

    Span<byte> Room(int count)
    {
        // Growing replaces the array, so a span handed out earlier must be filled before the next
        // call.
        if (buffer.Length - index < count) buffer = BufferPool.Resize(buffer, index + count, kept: index);
        index += count;
        return buffer.AsSpan(index - count, count);
    }
}
