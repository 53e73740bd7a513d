/*
 * Encodes a finished Recording in memory as a stereo Ogg Vorbis file. Write sends the headers,
 * then a lead-in and the samples in blocks; after each block WritePackets moves the encoder's
 * packets into the stream, and WritePages copies the pages that are ready to the file. The end
 * must be marked and both drained once more, or the last samples would be missing.
 */
using OggVorbisEncoder;

namespace ContentTool.Sounds;

/// <summary>Encodes recordings as Ogg Vorbis.</summary>
public static class OggFile
{
    private const int Block = 4096;

    /// <summary>The encoder's priming samples, which aren't played.</summary>
    private const int Lead = 1024;

    /// <param name="quality">From -0.1 to 1.</param>
    public static byte[] Write(Recording recording, float quality = 0.2f)
    {
        var info = VorbisInfo.InitVariableBitRate(2, Recording.Rate, quality);
        // A fixed stream serial number keeps the output reproducible; only multiplexed files need different ones.
        var stream = new OggStream(1);
        var file = new MemoryStream();
        // Vorbis needs these three headers first and in this order; forcing them out lets the
        // audio begin on a new page.
        stream.PacketIn(HeaderPacketBuilder.BuildInfoPacket(info));
        stream.PacketIn(HeaderPacketBuilder.BuildCommentsPacket(new()));
        stream.PacketIn(HeaderPacketBuilder.BuildBooksPacket(info));
        WritePages(force: true);

        ProcessingState encoder = ProcessingState.Create(info);
        // For a loop the lead is its last 1024 samples, so the encoder meets no jump where the end
        // joins the start.
        encoder.WriteData([recording.Before(Lead, recording.Left), recording.Before(Lead, recording.Right)], Lead, 0);
        for (int at = 0; at < recording.Left.Length; at += Block)
        {
            int count = Math.Min(Block, recording.Left.Length - at);
            encoder.WriteData([recording.Left.Slice(at, count).ToArray(), recording.Right.Slice(at, count).ToArray()], count, 0);
            WritePackets();
        }
        encoder.WriteEndOfStream();
        WritePackets();
        WritePages(force: true);
        return file.ToArray();

        void WritePackets()
        {
            while (!stream.Finished && encoder.PacketOut(out OggPacket packet))
            {
                stream.PacketIn(packet);
                WritePages(force: false);
            }
        }

        void WritePages(bool force)
        {
            // Without force a page comes out only once enough packets have gathered.
            while (stream.PageOut(out OggPage page, force))
            {
                file.Write(page.Header);
                file.Write(page.Body);
            }
        }
    }
}
