/*
 * Notes where the cells of one column lie in the file's bytes and decodes a cell only when it is
 * asked for. The constructor moves the reader past the column, so columns have to be built in file
 * order. Fixed-width cells are found from the start and the row number, while each text cell needs
 * its own place and length.
 */
using System.Buffers.Binary;
using System.Text;

namespace Orvane;

/// <summary>The cells of one column, read in place: what no row asks for costs nothing.</summary>
internal sealed class RawColumn
{
    public readonly string Type;
    private readonly byte[] file;
    private readonly int start;
    private readonly (int Start, int Length)[] texts = [];

    /// <summary>Takes the column's bytes from <paramref name="reader"/>, which reads <paramref name="file"/>.</summary>
    public RawColumn(BinaryReader reader, byte[] file, string type, int rows)
    {
        Type = type;
        this.file = file;
        int width = type switch
        {
            RawTable.Lbl_Int or RawTable.Lbl_UInt or RawTable.Lbl_Float => sizeof(int),
            RawTable.Lbl_Short => sizeof(short),
            RawTable.Lbl_Byte or RawTable.Lbl_Bool => sizeof(sbyte),
            RawTable.Lbl_UseLess => 0,
            _ => -1,
        };
        if (width >= 0)
        {
            // Widening to long first keeps a large row count from overflowing. Three Lbl_Short
            // rows take 6 bytes.
            start = Take(reader.BaseStream, (long)width * rows);
            return;
        }
        // Each text has at least one length byte, so a row count above the bytes left is refused
        // before the array is allocated.
        if (rows > reader.BaseStream.Length - reader.BaseStream.Position)
            throw new EndOfStreamException("it ends before its last cell.");
        texts = new (int, int)[rows];
        for (int row = 0; row < rows; row++)
        {
            int length = reader.Read7BitEncodedInt();
            texts[row] = (Take(reader.BaseStream, length), length);
        }
    }

    public bool HoldsText => texts.Length > 0;

    /// <summary>
    /// The stored length counts bytes, not characters: 6 bytes of UTF-16 hold three ordinary
    /// letters.
    /// </summary>
    public string Text(int row) => Encoding.Unicode.GetString(file, texts[row].Start, texts[row].Length);

    public float Real(int row) => BinaryPrimitives.ReadSingleLittleEndian(file.AsSpan(start + row * sizeof(float)));

    public uint Unsigned(int row) => BinaryPrimitives.ReadUInt32LittleEndian(file.AsSpan(start + row * sizeof(uint)));

    public short Short(int row) => BinaryPrimitives.ReadInt16LittleEndian(file.AsSpan(start + row * sizeof(short)));

    public sbyte Byte(int row) => (sbyte)file[start + row];

    /// <summary>False for a column that holds no signed numbers.</summary>
    public bool TryWhole(int row, out int value)
    {
        (bool found, value) = Type switch
        {
            RawTable.Lbl_Int => (true, (int)Unsigned(row)),
            RawTable.Lbl_Short => (true, Short(row)),
            RawTable.Lbl_Byte or RawTable.Lbl_Bool => (true, Byte(row)),
            RawTable.Lbl_UseLess => (true, 0),
            _ => (false, 0),
        };
        return found;
    }

    private static int Take(Stream stream, long bytes)
    {
        long start = stream.Position;
        // Checked before moving, because a stream's position may be set past its end without an
        // error.
        if (bytes < 0 || bytes > stream.Length - start)
            throw new EndOfStreamException("it ends before its last cell.");
        stream.Position = start + bytes;
        return (int)start;
    }
}
