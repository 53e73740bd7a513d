/*
 * Encodes contracts into an array rented from the shared pool, which Grow replaces when it is too
 * small. Members writes a contract's own members and then its unknown ones; Record calls it again
 * for nested contracts. Key and Block make the room, while Varint and Raw rely on it. A writer is
 * passed by reference, since a copy would keep an old array and position. Release comes last,
 * after ToArray.
 */
using System.Buffers;
using System.Buffers.Binary;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Text;

namespace Protocol;

/// <summary>Writes members, each a key and a value, into a buffer that grows.</summary>
internal ref struct WireWriter()
{
    /// <summary>The most that a key takes together with a number or a length.</summary>
    private const int MostOfNumber = 15;

    private byte[] _buffer = ArrayPool<byte>.Shared.Rent(4096);
    private int _at;
    private int _depth;

    public readonly byte[] ToArray() => _buffer.AsSpan(0, _at).ToArray();

    /// <summary>
    /// Nothing may use the array afterwards, as the pool can hand it to someone else.
    /// </summary>
    public readonly void Release() => ArrayPool<byte>.Shared.Return(_buffer);

    public void UInt32(int tag, uint value) => UInt64(tag, value);

    /// <summary>A negative number is widened to 64 bits and takes ten bytes.</summary>
    public void Int32(int tag, int value) => UInt64(tag, (ulong)value);

    public void Int64(int tag, long value) => UInt64(tag, (ulong)value);

    public void Bool(int tag, bool value) => UInt64(tag, value ? 1u : 0u);

    public void Enumeration<T>(int tag, T value) where T : struct, Enum =>
        Int32(tag, Unsafe.BitCast<T, int>(Codec.Defined(value)));

    public void UInt64(int tag, ulong value)
    {
        // Key makes room for the number too: five bytes at most for the key and ten for the value.
        Key(tag, WireType.Varint);
        Varint(value);
    }

    public void Float(int tag, float value)
    {
        Key(tag, WireType.Fixed32);
        BinaryPrimitives.WriteSingleLittleEndian(_buffer.AsSpan(_at), value);
        _at += sizeof(float);
    }

    public void Text(int tag, string value)
    {
        // The prefix counts bytes, not characters: "é" takes two.
        int length = Encoding.UTF8.GetByteCount(value);
        Block(tag, length);
        _at += Encoding.UTF8.GetBytes(value, _buffer.AsSpan(_at));
    }

    public void Bytes(int tag, byte[] value)
    {
        Block(tag, value.Length);
        Raw(value);
    }

    public void Record(int tag, Contract record)
    {
        Key(tag, WireType.Block);
        // The length is known only behind the record. One byte is left for it; a longer record moves up.
        int start = _at + 1;
        _at = start;
        Members(record);
        int length = _at - start;
        // The bytes that the length needs beyond the first: 127 gives 6 / 7 = 0, 128 gives 7 / 7 =
        // 1 and 16384 gives 14 / 7 = 2.
        int moved = (BitOperations.Log2((uint)length | 1) / 7);
        if (moved > 0)
        {
            Room(moved);
            _buffer.AsSpan(start, length).CopyTo(_buffer.AsSpan(start + moved));
        }
        // Back to the byte left free; the length fills exactly the gap before the record, and the
        // position then goes behind it again.
        _at = start - 1;
        Varint((uint)length);
        _at += length;
    }

    public void Members(Contract contract)
    {
        // A record that holds itself ends here and not in a stack overflow.
        if (++_depth > Codec.MaxDepth)
            throw new InvalidDataException($"{contract.GetType().Name} is in itself, or in more than {Codec.MaxDepth} records.");
        contract.WriteMembers(ref this);
        // Unknown members were kept with their keys, so their bytes go out as they are.
        if (contract.GetExtensionObject(createIfMissing: false) is { } unknown)
        {
            Room(unknown.WrittenCount);
            Raw(unknown.WrittenSpan);
        }
        _depth--;
    }

    private void Block(int tag, int length)
    {
        Key(tag, WireType.Block);
        Varint((uint)length);
        Room(length);
    }

    private void Key(int tag, WireType type)
    {
        Room(MostOfNumber);
        Varint((uint)tag << 3 | (uint)type);
    }

    private void Varint(ulong value)
    {
        byte[] buffer = _buffer;
        int at = _at;
        // Low seven bits first, with the high bit set while more follow: 300 becomes AC 02.
        for (; value > 0x7F; value >>= 7)
            buffer[at++] = (byte)(value | 0x80);
        buffer[at++] = (byte)value;
        _at = at;
    }

    private void Raw(ReadOnlySpan<byte> bytes)
    {
        bytes.CopyTo(_buffer.AsSpan(_at));
        _at += bytes.Length;
    }

    private void Room(int length)
    {
        if (_buffer.Length - _at < length)
            Grow(length);
    }

    private void Grow(int length)
    {
        // At least doubling keeps repeated growth cheap; the sum covers a single value larger than
        // that.
        byte[] larger = ArrayPool<byte>.Shared.Rent(Math.Max(2 * _buffer.Length, _at + length));
        _buffer.AsSpan(0, _at).CopyTo(larger);
        Release();
        _buffer = larger;
    }
}
