using System.Text.Json.Serialization;

namespace Orvane;

/// <summary>How a level's editor turned the colours of a texture into penalties; kept for the next edit.</summary>
public class GraphTextureData
{
    [JsonInclude] public bool enabled;
    [JsonInclude] public float[] factors = [0, 0, 0];
    [JsonInclude] public ChannelUse[] channels = [ChannelUse.None, ChannelUse.None, ChannelUse.None];

    public enum ChannelUse
    {
        None,
        Penalty,
        Position,
        WalkablePenalty,
    }
}
