namespace Engine;

/// <summary>How a movement gains and loses speed.</summary>
public enum Easing
{
    Linear,
    SlowIn,
    SlowOut,
    SlowInOut,

    /// <summary>Shoots a little beyond its end.</summary>
    Springy,
}

public static class Easings
{
    extension(Easing easing)
    {
        /// <summary>The part of the way at a part of the time.</summary>
        public float At(float time) => easing switch
        {
            Easing.SlowIn => time * time,
            Easing.SlowOut => time * (2 - time),
            Easing.SlowInOut => time * time * (3 - 2 * time),
            Easing.Springy => 1 + (time - 1) * (time - 1) * (2.7f * (time - 1) + 1.7f),
            _ => time,
        };
    }
}
