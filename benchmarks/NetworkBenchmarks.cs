/*
 * Times how long the client takes to bring a large map answer from its receive buffer to the
 * registered handler. A loopback listener plays the server and sends the same prepared frame again
 * and again; the client buffers it whole, and only then does the clock run around the network
 * manager's own reading. The handler's time stamp comes back through a captured local, and the
 * least of the runs is reported.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using LocalServer;

namespace Benchmarks;

/// <summary>What a large map response costs the main thread, from the receive buffer to its handler.</summary>
public sealed class NetworkBenchmarks : ISubject
{
    private const int Runs = 3000;

    public string Name => "net";

    public void Measure(Report report)
    {
        var cipher = Cipher.CreateRandom();
        ProtoMsg.MessagePackage envelope = Envelopes.Wrap(MapAnswer.Create(), sequence: 0);
        byte[] frame = Framing.Write(envelope, cipher, alwaysCompress: true);

        // Port 0 lets the system choose a free one, which is read back from the listener for the
        // client.
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        NetworkManager network = NetworkManager.instance;
        network.EncryptKey = cipher.Describe();
        network.ConnectServer(IPAddress.Loopback.ToString(), $"{((IPEndPoint)listener.LocalEndpoint).Port}");
        using Socket server = listener.AcceptSocket();
        long handled = 0;
        network.RegisterPushMsgCallback(envelope.msg!.category_id, envelope.msg.type_id, (_, _, _) => handled = Stopwatch.GetTimestamp());

        double least = double.MaxValue;
        for (int i = 0; i < Runs; i++)
        {
            server.Send(frame);
            // Loopback delivery may come in pieces, so the socket is pumped until the frame is
            // complete; the transfer thus stays out of the figure.
            while (network.MainSocket!.GetRecvDataSize() < frame.Length)
                network.MainSocket.Update();
            long start = Stopwatch.GetTimestamp();
            network.checkRecvPackage();
            // The stamp of the previous run is still in place if the handler was not called, and
            // it is older than this start.
            if (handled < start)
                throw new InvalidOperationException("The frame never reached its handler.");
            least = Math.Min(least, Stopwatch.GetElapsedTime(start, handled).TotalMicroseconds);
        }
        network.Close();
        network.UnRegisterPushMsgCallback(envelope.msg.category_id, envelope.msg.type_id);
        report.Add("net.receive", least, "us");
    }
}
