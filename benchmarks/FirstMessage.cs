using System.Diagnostics;
using Protocol;
using ProtoMsg;

namespace Benchmarks;

/// <summary>Starts this program again, which reads one enveloped message and ends: all that a first use costs.</summary>
public static class FirstMessage
{
    public const string Argument = "read-first-message";

    public static void Read(string hexadecimal)
    {
        var envelope = Codec.Decode<MessagePackage>(Convert.FromHexString(hexadecimal));
        Codec.Decode<MsgLoginSelectZone_SC>(envelope.msg!.message);
    }

    /// <summary>Milliseconds from the start of the process to its end, the runtime's own start included.</summary>
    public static double Milliseconds()
    {
        var answer = new MsgLoginSelectZone_SC { accId = 7, ip = "127.0.0.1", port = 7000 };
        var envelope = new MessagePackage
        {
            msg = new MsgPackageData { category_id = 1, type_id = 45, message = Codec.Encode(answer) },
        };
        string[] arguments = [Argument, Convert.ToHexString(Codec.Encode(envelope))];
        return Measure.LeastMicroseconds(() => Process.Start(Environment.ProcessPath!, arguments).WaitForExit(), 15) / 1000;
    }
}
