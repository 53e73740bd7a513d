/*
 * Decodes one record in the protobuf wire format from a span, moving a single cursor, _at,
 * forward. Each call of Next reads a key into Tag and _type; after it the caller must take the
 * value with the method that fits, or pass over it with Skipped, since otherwise the value's bytes
 * would be read as the next key. Nested records get a reader of their own over just their block,
 * one level deeper. Bytes that end early or don't fit the expected type end in an
 * InvalidDataException.
 */
using System.Buffers.Binary;
using System.Runtime.CompilerServices;
using System.Text;

namespace Protocol;

/// <summary>Reads the fields of one record, one after the other: <see cref="Next"/>, then the value by its type.</summary>
internal ref struct WireReader(ReadOnlySpan<byte> bytes, int depth = 1)
{
    private readonly ReadOnlySpan<byte> _bytes = bytes;
    private int _at;
    /// <summary>
    /// Where the key of the current field begins, so that Skipped can return the field from there.
    /// </summary>
    private int _fieldStart;
    /// <summary>
    /// The position behind the packed block being read, or 0 outside of one. A block's end can't be
    /// 0, because its key and length stand before it.
    /// </summary>
    private int _packedEnd;
    private WireType _type;

    public int Tag { get; private set; }

    /// <summary>Goes on to the next field, or the next element of a packed list.</summary>
    public bool Next()
    {
        // Inside a packed block there are no keys: Tag and _type stay as they are, and only the
        // position tells whether another element follows.
        if (_packedEnd > 0)
        {
            if (_at < _packedEnd)
                return true;
            // The last element ran over the end of the block and took bytes of what follows.
            if (_at > _packedEnd)
                throw new InvalidDataException($"An element of the packed member {Tag} is cut off.");
            _packedEnd = 0;
        }
        if (_at == _bytes.Length)
            return false;
        _fieldStart = _at;
        uint key = (uint)Varint();
        // The low three bits are the wire type and the rest is the tag: a key of 26 gives tag 3
        // and type 2.
        Tag = (int)(key >> 3);
        _type = (WireType)(key & 7);
        return Tag > 0 ? true : throw new InvalidDataException("A member has the tag 0.");
    }

    /// <summary>
    /// Numbers of a list come one by one, or all in one block. Enters such a block, where each element then counts as a
    /// field of its own; false when it is empty.
    /// </summary>
    public bool Element(WireType type)
    {
        if (_type == WireType.Block)
        {
            int length = Length();
            _packedEnd = _at + length;
            // From here on the elements pass the type check of the value methods, and a second
            // call doesn't enter the block again.
            _type = type;
        }
        return _packedEnd == 0 || _at < _packedEnd;
    }

    public uint UInt32() => (uint)UInt64();

    /// <summary>
    /// A negative number comes sign-extended to 64 bits; its low 32 bits are the number again.
    /// </summary>
    public int Int32() => (int)UInt64();

    public long Int64() => (long)UInt64();

    public bool Bool() => UInt64() != 0;

    public T Enumeration<T>() where T : struct, Enum => Codec.Defined(Unsafe.BitCast<int, T>(Int32()));

    public ulong UInt64()
    {
        Expect(WireType.Varint);
        return Varint();
    }

    public float Float()
    {
        Expect(WireType.Fixed32);
        return BinaryPrimitives.ReadSingleLittleEndian(Take(sizeof(float)));
    }

    public string Text() => Encoding.UTF8.GetString(Block());

    public byte[] Bytes() => Block().ToArray();

    /// <summary>Reads into a record, which keeps what it already holds.</summary>
    public T Record<T>(T into) where T : Contract
    {
        // Nesting is bounded because each level recurses, and the bytes alone decide how deep it
        // goes.
        if (depth >= Codec.MaxDepth)
            throw new InvalidDataException($"{typeof(T).Name} stands in more than {Codec.MaxDepth} records.");
        var inner = new WireReader(Block(), depth + 1);
        into.ReadMembers(ref inner);
        return into;
    }

    /// <summary>Passes over the field's value and returns the whole field, its key included.</summary>
    public ReadOnlySpan<byte> Skipped()
    {
        // Skipping a group calls Next, which moves _fieldStart to the members inside, so the outer
        // start is kept first.
        int start = _fieldStart;
        Skip(depth);
        return _bytes[start.._at];
    }

    private void Skip(int level)
    {
        switch (_type)
        {
            case WireType.Varint: Varint(); break;
            case WireType.Fixed64: Take(sizeof(ulong)); break;
            case WireType.Block: Block(); break;
            case WireType.Fixed32: Take(sizeof(uint)); break;
            case WireType.GroupStart when level < Codec.MaxDepth:
                int group = Tag;
                while (Next() && _type != WireType.GroupEnd)
                    Skip(level + 1);
                // The loop also stops when the bytes run out, so the last key must be an end, and
                // one with the group's own tag.
                if (_type != WireType.GroupEnd || Tag != group)
                    throw new InvalidDataException($"The group {group} has no end.");
                // Otherwise an inner group's end would still stand in _type: with start 4, start
                // 4, end 4 and no more bytes, the outer group would pass as closed.
                _type = WireType.GroupStart;
                break;
            default:
                throw new InvalidDataException($"The member {Tag} has the type {_type}, which can't stand here.");
        }
    }

    private void Expect(WireType type)
    {
        if (_type != type)
            throw new InvalidDataException($"The member {Tag} came as {_type}, not as {type}.");
    }

    private ReadOnlySpan<byte> Block()
    {
        Expect(WireType.Block);
        return Take(Length());
    }

    private int Length()
    {
        ulong length = Varint();
        // Compared as an unsigned 64-bit number, so that a huge length is refused before the cast
        // could make it negative or small.
        return length <= (ulong)(_bytes.Length - _at) ? (int)length : throw CutOff();
    }

    private ReadOnlySpan<byte> Take(int length)
    {
        if (length > _bytes.Length - _at)
            throw CutOff();
        ReadOnlySpan<byte> taken = _bytes.Slice(_at, length);
        _at += length;
        return taken;
    }

    /// <summary>Most numbers, keys and lengths are single bytes.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private ulong Varint()
    {
        int at = _at;
        if ((uint)at < (uint)_bytes.Length && _bytes[at] < 0x80)
        {
            _at = at + 1;
            return _bytes[at];
        }
        return LongVarint();
    }

    private ulong LongVarint()
    {
        ReadOnlySpan<byte> bytes = _bytes;
        ulong value = 0;
        int at = _at;
        // Seven bits per byte, lowest first, and at most ten bytes: AC 02 gives 0x2C + (2 << 7) =
        // 300.
        for (int shift = 0; shift < 70; shift += 7)
        {
            if ((uint)at >= (uint)bytes.Length)
                throw CutOff();
            ulong next = bytes[at++];
            value |= (next & 0x7F) << shift;
            if (next < 0x80)
            {
                _at = at;
                return value;
            }
        }
        throw new InvalidDataException($"The number of member {Tag} has more than ten bytes.");
    }

    private readonly InvalidDataException CutOff() => new($"The bytes end inside member {Tag}.");
}
