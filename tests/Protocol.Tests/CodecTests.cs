/*
 * Checks one nested message, a heartbeat in its envelope, against its exact bytes, the required
 * empty member included.
 */
using Protocol;
using ProtoMsg;

namespace ProtocolTests;

public class CodecTests
{
    [Fact]
    public void HeartbeatEnvelope()
    {
        var heartbeat = new MessagePackage { msg = new MsgPackageData { category_id = 1, type_id = 26 } };
        Assert.Equal("0A06080110 1A1A00".Replace(" ", ""), Convert.ToHexString(Codec.Encode(heartbeat)));
    }
}
