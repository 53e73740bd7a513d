/*
 * Compares the client's codec with the stock protobuf library on one map answer, in encoding and
 * decoding, and also reports the codec's allocation and the cost of a first message. The schema's
 * types exist twice under the same names, and the extern alias keeps them apart. Before anything
 * is timed, the stock library must read the codec's bytes and write them back unchanged.
 */
extern alias stock;
using Google.Protobuf;
using Protocol;
using ProtoMsg;
using StockAnswer = stock::ProtoMsg.PosISceneEntrysInfoResponse;

namespace Benchmarks;

/// <summary>A large map answer through our codec and through the stock library, on the same schema.</summary>
public sealed class ProtocolSubject : ISubject
{
    private const int Messages = 5;
    private const int Runs = 300;

    public string Name => "protocol";

    public void Measure(Report report)
    {
        PosISceneEntrysInfoResponse ours = MapAnswer.Create();
        byte[] bytes = Codec.Encode(ours);
        StockAnswer theirs = StockAnswer.Parser.ParseFrom(bytes);
        if (!theirs.ToByteArray().AsSpan().SequenceEqual(bytes))
            throw new InvalidOperationException("The two libraries don't write the same bytes: their times can't be compared.");

        report.Add("protocol.encode.ratio", Benchmarks.Measure.Ratio(
            () => Repeat(() => Codec.Encode(ours)), () => Repeat(() => theirs.ToByteArray()), Runs), "ratio");
        report.Add("protocol.decode.ratio", Benchmarks.Measure.Ratio(
            () => Repeat(() => Codec.Decode<PosISceneEntrysInfoResponse>(bytes)),
            () => Repeat(() => StockAnswer.Parser.ParseFrom(bytes)), Runs), "ratio");
        report.Add("protocol.decode.alloc", Benchmarks.Measure.AllocatedBytes(
            () => Codec.Decode<PosISceneEntrysInfoResponse>(bytes), Messages), "bytes");
        // Asked beforehand because Add would only suppress the printing, after the measurement had
        // been paid for.
        if (report.Wants("protocol.first_use"))
            report.Add("protocol.first_use", FirstMessage.Milliseconds(), "ms");
    }

    /// <summary>
    /// Makes one timed run of five messages, for both libraries alike, so the ratio isn't affected
    /// by the count.
    /// </summary>
    private static void Repeat(Func<object> run)
    {
        for (int i = 0; i < Messages; i++)
            run();
    }
}
