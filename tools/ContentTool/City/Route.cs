using Engine;

namespace ContentTool.City;

/// <summary>A round trip, seen from above, for whatever drives, walks or sails.</summary>
public static class Route
{
    private const int Keys = 48;

    /// <summary>A clip that follows an ellipse around the origin at constant speed, facing forward.</summary>
    /// <param name="seconds">For one lap; negative is clockwise.</param>
    public static Clip Around(string name, Vector2 radius, float seconds)
    {
        float[] turns = EvenTurns(radius);
        float length = MathF.Abs(seconds);
        var places = new (float, Vector3)[Keys + 1];
        var looks = new (float, Vector3)[Keys + 1];
        for (int i = 0; i <= Keys; i++)
        {
            float turn = seconds > 0 ? turns[i] : -turns[i], time = i * length / Keys;
            (float sine, float cosine) = MathF.SinCos(turn);
            places[i] = (time, new(cosine * radius.X, 0, sine * radius.Y));
            Vector2 ahead = new Vector2(-sine * radius.X, cosine * radius.Y) * MathF.Sign(seconds);
            float look = MathF.Atan2(ahead.X, ahead.Y) * Maths.RadiansToDegrees, before = i == 0 ? look : looks[i - 1].Item2.Y;
            // The angle is unwrapped, so it never jumps by 360 degrees.
            looks[i] = (time, new(0, look - MathF.Round((look - before) / 360) * 360, 0));
        }
        return new ClipBuilder(name, length).Move("", places).Rotate("", looks).Build();
    }

    /// <summary>Angles at equal arc lengths.</summary>
    private static float[] EvenTurns(Vector2 radius)
    {
        const int Fine = 1440;
        float[] way = new float[Fine + 1];
        for (int i = 1; i <= Fine; i++)
            way[i] = way[i - 1] + (Road.Around(radius, i * 360f / Fine) - Road.Around(radius, (i - 1) * 360f / Fine)).Length;
        return [.. Enumerable.Range(0, Keys + 1).Select(TurnOf)];

        float TurnOf(int key) => Math.Min(Fine, Array.FindIndex(way, length => length >= way[Fine] * key / Keys - 0.001f)) * MathF.Tau / Fine;
    }
}
