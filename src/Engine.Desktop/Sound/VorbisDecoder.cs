/*
 * Turns an Ogg file into interleaved 16-bit samples: OggPages yields packets, and the native
 * library decodes them to floats. The constructor consumes the header packets and sets up the
 * library's structures. Read then drains what is decoded and calls DecodePacket for more, until
 * the packets end or one fails. The structures lie in unmanaged memory, so the owner must call
 * Dispose, and only once.
 */
using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>Decodes Ogg Vorbis, with the system's library.</summary>
internal sealed unsafe class VorbisDecoder : SoundDecoder
{
    private const int HeaderPackets = 3;

    private readonly OggPages pages;

    /// <summary>The library's structures refer to one another, so they must not move in memory.</summary>
    private readonly State* state = (State*)NativeMemory.AllocZeroed((nuint)sizeof(State));

    private long packetNumber;
    private bool hasEnded;

    /// <summary>A damaged file leaves <see cref="SoundDecoder.Channels"/> at 0.</summary>
    public VorbisDecoder(byte[] file)
    {
        pages = new(file);
        Vorbis.Init(&state->Info);
        Vorbis.Init(&state->Comments);
        // The order matters: the headers fill Info, the synthesis is set up from Info, and the
        // block from the synthesis.
        if (ReadHeaders() && Vorbis.Init(&state->Synthesis, &state->Info) == 0 && Vorbis.Init(&state->Synthesis, &state->Block) == 0)
            (Channels, Rate) = (state->Info.Channels, (int)Math.Min(state->Info.Rate, int.MaxValue));
    }

    public override int Read(Span<short> samples)
    {
        int count = 0;
        while (count < samples.Length)
        {
            float** channels;
            // A frame has one sample for each channel. With 1024 frames ready and room for 500
            // stereo samples, 250 frames are taken.
            int frames = Math.Min(Vorbis.GetOutput(&state->Synthesis, &channels), (samples.Length - count) / Channels);
            if (frames <= 0)
            {
                // A packet may yield no frames, as the first one after the start or a rewind does,
                // so the loop asks again.
                if (!DecodePacket())
                    break;
                continue;
            }
            for (int channel = 0; channel < Channels; channel++)
                Convert(new(channels[channel], frames), samples[(count + channel)..]);
            // Without this the library would offer the same frames again.
            _ = Vorbis.Take(&state->Synthesis, frames);
            count += frames * Channels;
        }
        return count;
    }

    public override void Rewind()
    {
        pages.Rewind();
        // The library still holds the headers, so they are only skipped here.
        for (int i = 0; i < HeaderPackets; i++)
            pages.Read();
        _ = Vorbis.Restart(&state->Synthesis);
        hasEnded = false;
    }

    public override void Dispose()
    {
        // Those that were never begun are zero, which these functions accept.
        _ = Vorbis.Clear(&state->Block);
        Vorbis.Clear(&state->Synthesis);
        Vorbis.Clear(&state->Comments);
        // The info goes last, since the synthesis refers to it.
        Vorbis.Clear(&state->Info);
        NativeMemory.Free(state);
    }

    private bool ReadHeaders()
    {
        for (int i = 0; i < HeaderPackets; i++)
        {
            if (!pages.Read() || VorbisCodebooks.AreHarmful(pages.Packet))
                return false;
            fixed (byte* data = pages.Packet)
            {
                Vorbis.Packet packet = new() { Data = data, Length = pages.Packet.Length, IsFirst = i == 0 ? 1 : 0 };
                if (Vorbis.ReadHeader(&state->Info, &state->Comments, &packet) != 0)
                    return false;
            }
        }
        return true;
    }

    /// <summary>Decodes the next packet; false at the end, and from the first damaged one on.</summary>
    private bool DecodePacket()
    {
        if (hasEnded || !pages.Read())
            return false;
        fixed (byte* data = pages.Packet)
        {
            Vorbis.Packet packet = new()
            {
                Data = data,
                Length = pages.Packet.Length,
                IsLast = pages.IsLast ? 1 : 0,
                Position = pages.Position,
                Number = ++packetNumber,
            };
            bool isSound = Vorbis.Decode(&state->Block, &packet) == 0 && Vorbis.Add(&state->Synthesis, &state->Block) == 0;
            // The last packet still returns true, so its frames are read before the next call
            // reports the end.
            hasEnded = pages.IsLast || !isSound;
            return isSound;
        }
    }

    private void Convert(ReadOnlySpan<float> from, Span<short> to)
    {
        // In stereo the first channel fills places 0, 2, 4 and the second 1, 3, 5, because its
        // span begins one later.
        for (int i = 0; i < from.Length; i++)
            to[i * Channels] = ToSample(from[i]);
    }

    private struct State
    {
        public Vorbis.Info Info;
        public Vorbis.Comments Comments;
        public Vorbis.Synthesis Synthesis;
        public Vorbis.Block Block;
    }
}
