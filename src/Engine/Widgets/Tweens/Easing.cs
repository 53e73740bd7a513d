namespace Engine;

/// <summary>How a movement gains and loses speed.</summary>
public enum Easing
{
    Linear,
    EaseIn,
    EaseOut,
    EaseInOut,

    /// <summary>Overshoots a little.</summary>
    Elastic,
}

public static class Easings
{
    extension(Easing easing)
    {
        /// <summary>The eased progress at a normalized time.</summary>
        public float At(float time) => easing switch
        {
            Easing.EaseIn => time * time,
            Easing.EaseOut => time * (2 - time),
            Easing.EaseInOut => time * time * (3 - 2 * time),
            Easing.Elastic => 1 + (time - 1) * (time - 1) * (2.7f * (time - 1) + 1.7f),
            _ => time,
        };
    }
}
