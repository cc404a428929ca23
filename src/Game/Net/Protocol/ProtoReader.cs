/*
 * Decodes one byte array from front to back, as a sequence of headers and values.
 * TryReadFieldHeader leaves a wire type pending, and the matching Read method, SkipField or
 * StartSubItem must take it before the next header is read. All bytes are fetched through Take,
 * which checks the bounds. The end of a group stays pending until EndSubItem takes it, so groups
 * have to be closed innermost first.
 */
using System.Text;

namespace Lampshore.Game;

/// <summary>
/// Reads fields where they lie. The bytes come from outside, so an announced length is checked before anything is made for it, and
/// groups are limited in depth and number.
/// </summary>
public sealed class ProtoReader(byte[] bytes)
{
    /// <summary>The protocol's own messages nest three deep.</summary>
    const int DeepestGroup = 32;

    /// <summary>An empty group is two bytes on the wire, but a whole record in memory.</summary>
    const int MostGroups = 10_000;

    /// <summary>
    /// The depth falls again when a group closes, but groups counts all that were opened in this
    /// message, skipped ones included. The field is the number in the latest header, be it a
    /// group's end.
    /// </summary>
    int position, depth, groups, field;

    /// <summary>Of the header whose value has not been read.</summary>
    WireType wireType = WireType.None;

    /// <summary>False at the end of the data, and at the end of a group.</summary>
    public bool TryReadFieldHeader(out int field)
    {
        Expect(WireType.None);
        field = 0;
        // If the data stops inside a group, nothing is pending afterwards, so EndSubItem throws
        // and the cut is noticed.
        if (position == bytes.Length) return false;

        uint header = (uint)ReadVarint(bits: 32);
        // The number lies above the three bits of the wire type: 0x1C is 28, thus field 3 with
        // type 4, a String.
        field = this.field = (int)(header >> 3);
        wireType = (WireType)(header & 7);
        // Otherwise a stray end would look like the regular end of the message, and the bytes
        // after it would be dropped silently.
        if (wireType == WireType.EndGroup && depth == 0) throw new InvalidOperationException("A group ends that has not begun");
        return wireType != WireType.EndGroup;
    }

    public ulong ReadUInt64() => ReadNumber(WireType.Fixed64, sizeof(ulong));
    public uint ReadUInt32() => (uint)ReadNumber(WireType.Fixed32, sizeof(uint));
    /// <summary>
    /// A varint may carry up to 32 bits here, so 70000 throws an OverflowException instead of being
    /// cut to 4464.
    /// </summary>
    public ushort ReadUInt16() => checked((ushort)ReadNumber(WireType.Fixed16, sizeof(ushort)));
    public long ReadInt64() => (long)ReadUInt64();
    public int ReadInt32() => (int)ReadUInt32();
    /// <summary>
    /// As a varint, a negative short comes sign-extended to 32 bits: -2 arrives as 0xFFFFFFFE,
    /// which ReadInt32 turns back into -2. The fixed form has only its 16 bits.
    /// </summary>
    public short ReadInt16() => wireType == WireType.Fixed16 ? (short)ReadUInt16() : checked((short)ReadInt32());
    public sbyte ReadSByte() => (sbyte)ReadVariant(bits: 32);
    public char ReadChar() => (char)ReadUInt16();
    public float ReadSingle() => BitConverter.Int32BitsToSingle(ReadInt32());
    public double ReadDouble() => BitConverter.Int64BitsToDouble(ReadInt64());
    public byte ReadByte() => checked((byte)ReadVariant(bits: 32));
    public bool ReadBoolean() => ReadVariant(bits: 32) == 1;
    public string ReadString() => Encoding.UTF8.GetString(ReadCounted(WireType.String));
    public byte[] ReadBytes() => ReadCounted(WireType.Binary).ToArray();

    public void SkipField()
    {
        switch (wireType)
        {
            // ReadUInt64 takes both forms, and its 64 bits let the widest varint pass.
            case WireType.Variant or WireType.Fixed64: ReadUInt64(); break;
            case WireType.Fixed32: ReadUInt32(); break;
            case WireType.Fixed16: ReadUInt16(); break;
            case WireType.String or WireType.Binary: ReadCounted(wireType); break;
            case WireType.StartGroup: SkipGroup(); break;
            default: wireType = WireType.None; break;
        }
    }

    public SubItemToken StartSubItem()
    {
        Expect(WireType.StartGroup);
        if (depth == DeepestGroup || groups == MostGroups) throw new InvalidOperationException("Too many groups");
        groups++;
        return new(++depth, field);
    }

    public void EndSubItem(SubItemToken token)
    {
        Expect(WireType.EndGroup);
        if (depth != token.Depth) throw new InvalidOperationException("That is not the innermost open group");
        depth--;
    }

    /// <summary>Takes the pending header, which must be of that kind.</summary>
    void Expect(WireType kind)
    {
        if (wireType != kind) throw new InvalidOperationException($"{kind} is expected, but {wireType} is pending");
        wireType = WireType.None;
    }

    void SkipGroup()
    {
        var group = StartSubItem();
        while (TryReadFieldHeader(out _)) SkipField();
        // The nested headers have overwritten the field, so it now holds the end header's number,
        // to be compared with the one kept in the token.
        if (field != group.Field) throw new InvalidOperationException("A group ends under another number");
        EndSubItem(group);
    }

    ulong ReadNumber(WireType fixedForm, int width)
    {
        if (wireType != fixedForm) return ReadVariant(bits: width == sizeof(ulong) ? 64 : 32);
        Expect(fixedForm);
        ulong value = 0;
        // The lowest byte comes first: 2C 01 gives 44 + 256 = 300.
        for (int i = 0; i < width; i++) value |= (ulong)Take(1)[0] << 8 * i;
        return value;
    }

    ulong ReadVariant(int bits)
    {
        Expect(WireType.Variant);
        return ReadVarint(bits);
    }

    ReadOnlySpan<byte> ReadCounted(WireType kind)
    {
        Expect(kind);
        // A length above int.MaxValue throws here. Cast unchecked it would be negative and pass
        // the comparison in Take.
        return Take(checked((int)ReadVarint(bits: 32)));
    }

    ulong ReadVarint(int bits)
    {
        ulong value = 0;
        for (int shift = 0; ; shift += 7)
        {
            byte next = Take(1)[0];
            // The last byte may only fill the bits that are left. For 32 bits the fifth byte has a
            // shift of 28 and four bits to fill, so 0x10 or more is refused. That includes the
            // continuation bit, which ends the loop after five bytes at most, or ten for 64 bits.
            if (bits - shift < 7 && next >> bits - shift != 0) throw new EndOfStreamException($"A number has more than {bits} bits");
            value |= (ulong)(next & 0x7F) << shift;
            if (next < 0x80) return value;
        }
    }

    ReadOnlySpan<byte> Take(int count)
    {
        // Subtracting keeps a huge count from overflowing, as position + count could.
        if (count > bytes.Length - position) throw new EndOfStreamException("A value runs past the end of the message");
        position += count;
        return bytes.AsSpan(position - count, count);
    }
}
