using System.Buffers.Binary;

namespace Engine.Desktop;

/// <summary>Joins the packets of an Ogg file, which are split over its pages. Of several streams it reads only the first.</summary>
internal sealed class OggPages(byte[] file)
{
    /// <summary>Where a page has the length of its list of lengths, and the list.</summary>
    private const int CountAt = 26, LengthsAt = 27;

    /// <summary>In a page's list of lengths: the packet goes on in the next one.</summary>
    private const byte GoesOn = 255;

    private byte[] packet = new byte[8192];
    private int packetLength;

    private int pageEnd, lengths, lengthsEnd, body;
    private bool isLastPage;
    private long pagePosition;

    /// <summary>The packet that was read last; the next one overwrites it.</summary>
    public ReadOnlySpan<byte> Packet => packet.AsSpan(0, packetLength);

    /// <summary>The number of samples up to the packet's end; -1 for all but a page's last one.</summary>
    public long Position { get; private set; }

    public bool IsLast { get; private set; }

    public static bool AreIn(ReadOnlySpan<byte> file) => file.StartsWith("OggS"u8);

    public void Rewind() => pageEnd = lengths = lengthsEnd = 0;

    /// <summary>Reads the next packet; false at the end.</summary>
    public bool Read()
    {
        packetLength = 0;
        while (lengths < lengthsEnd || OpenPage())
        {
            byte length = file[lengths++];
            Append(file.AsSpan(body, length));
            body += length;
            if (length == GoesOn)
                continue;
            bool endsPage = !file.AsSpan(lengths, lengthsEnd - lengths).ContainsAnyExcept(GoesOn);
            (Position, IsLast) = (endsPage ? pagePosition : -1, endsPage && isLastPage);
            return true;
        }
        return false;
    }

    private void Append(ReadOnlySpan<byte> part)
    {
        if (packetLength + part.Length > packet.Length)
            Array.Resize(ref packet, packet.Length * 2);
        part.CopyTo(packet.AsSpan(packetLength));
        packetLength += part.Length;
    }

    /// <summary>Goes to the stream's next page, past whatever is before it.</summary>
    private bool OpenPage()
    {
        while (file.AsSpan(pageEnd).IndexOf("OggS"u8) is >= 0 and int skipped)
        {
            int start = pageEnd + skipped;
            ReadOnlySpan<byte> page = file.AsSpan(start);
            int headerLength = page.Length > CountAt ? LengthsAt + page[CountAt] : int.MaxValue;
            if (headerLength > page.Length)
                break;
            int length = headerLength;
            foreach (byte part in page[LengthsAt..headerLength])
                length += part;
            if (length > page.Length)
                break;
            pageEnd = start + length;
            (lengths, lengthsEnd, body) = (start + LengthsAt, start + headerLength, start + headerLength);
            (isLastPage, pagePosition) = ((page[5] & 4) != 0, BinaryPrimitives.ReadInt64LittleEndian(page[6..]));
            bool isOfFirstStream = page.Slice(14, 4).SequenceEqual(file.AsSpan(14, 4));
            if (isOfFirstStream && lengths < lengthsEnd)
                return true;
        }
        lengthsEnd = lengths;
        return false;
    }
}
