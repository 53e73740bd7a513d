/*
 * Strews trees, bushes, stones and tufts over the plan's land. Build runs Scatter twice, which
 * offers one point per square to AddTree and then to AddUndergrowth; these ask the plan how far
 * the point is from lane, water, street and props, and drop it or pass a shape to Place. One
 * random generator feeds all choices in turn.
 */
using ContentTool.City;
using ContentTool.Models;
using Engine;

namespace ContentTool.Battlefields;

/// <summary>What grows and lies wherever a plan leaves room: woods beside the lane, and in it only what a soldier steps over.</summary>
public sealed class Growth(Battlefield plan)
{
    /// <summary>
    /// The fixed seed makes the same plan grow the same plants. An added, removed or reordered draw
    /// changes what comes after it, undergrowth included, since trees are drawn first.
    /// </summary>
    private readonly Random random = new(7);

    public void Build(Sculptor s)
    {
        // Smaller plants stand closer, but not by as much: each costs the same.
        float spread = MathF.Sqrt(plan.Scale);
        Scatter(1.75f * spread, at => AddTree(s, at));
        Scatter(1.3f * spread, at => AddUndergrowth(s, at));
    }

    /// <summary>One point somewhere in each square.</summary>
    private void Scatter(float spacing, Action<Vector2> add)
    {
        // The random shift stays below 0.85 of the spacing, so points of neighbouring squares keep
        // at least 0.15 of it between them.
        for (float z = plan.Land.Y; z < plan.Land.Top - spacing; z += spacing)
        {
            for (float x = plan.Land.X; x < plan.Land.Right - spacing; x += spacing)
                add(new(x + Between(0, spacing * 0.85f), z + Between(0, spacing * 0.85f)));
        }
    }

    private void AddTree(Sculptor s, Vector2 at)
    {
        float away = plan.ToLane(at), wood = MathF.Sin(at.X * 0.23f + 1) + MathF.Sin(at.Y * 0.31f + at.X * 0.11f);
        // Trees before the lane would hide it, so they keep further away and stay low.
        bool isInFront = at.Y < plan.Lane.Y;
        // Trees thicken away from the lane and where the wave in wood is high. With wood at 0,
        // about 31% pass this draw at a distance of 1 (0.16 against -0.4 to 1.4), but about 93%
        // from 8 on.
        if (away < (isInFront ? 1.6f : 0.8f) || wood + Math.Min(away, 8) * 0.16f < Between(-0.4f, 1.4f) || plan.RoomAt(at) < 0.8f)
            return;
        Paint foliage = Foliage();
        float kind = random.NextSingle();
        Place(s, at, Between(0.8f, 1.25f) * (isInFront ? 0.85f : 1.15f), s =>
        {
            // Firs take the low end of kind, and wood shifts their share so that kinds form
            // groups. In a climate with 0.5 firs the limit is 0.35 where wood is 0 and 0.55 where
            // it is 1.
            if (kind < plan.Climate.Firs + wood * 0.2f - 0.15f)
                Plant.Fir(s, kind < 0.2f ? Paint.DarkFir : Paint.Fir);
            else if (kind < 0.88f)
                Plant.Broad(s, foliage);
            else
                Plant.Poplar(s, foliage);
        });
    }

    private void AddUndergrowth(Sculptor s, Vector2 at)
    {
        float away = plan.ToLane(at), room = plan.RoomAt(at), kind = random.NextSingle();
        if (away > 7 || plan.ToWater(at) < -0.1f || plan.ToStreet(at) < 0.4f)
            return;
        // The first match wins, and all branches reuse the one kind drawn above, so its ranges are
        // shares. With room above 0.45, away from shore and lane, 20% become bushes, 4% stones and
        // 45% tufts.
        if (plan.ToWater(at) < 0.7f && plan.ToDirt(at) > 0.6f)
            Place(s, at, Between(0.9f, 1.7f), kind < 0.35f ? Stone : s => Tuft(s, Paint.Fir, 0.55f));
        else if (room is < 0.1f and > -1 && kind < 0.1f)
            Place(s, at, Between(0.3f, 0.55f), Stone);
        else if (room > 0.45f && away > -0.6f && kind < 0.2f)
            Place(s, at, Between(0.8f, 1.6f), s => Plant.Bush(s, kind < 0.08f ? Paint.Fir : Foliage()));
        else if (room > 0.45f && kind is > 0.2f and < 0.24f)
            Place(s, at, away > 0 ? Between(1, 2.6f) : Between(0.5f, 0.9f), Stone);
        else if (room > 0.1f && kind > 0.55f)
            Place(s, at, Between(0.7f, 1.3f), s => Tuft(s, plan.Climate.Grass.Lit(Between(1, 1.3f)), 0.3f));
    }

    private void Stone(Sculptor s) => s.Dome(Paint.Rock * Between(0.9f, 1.15f), default, 0.32f, 5, 2, 0.24f);

    private static void Tuft(Sculptor s, Paint color, float height)
    {
        for (int turn = 0; turn < 360; turn += 120)
            s.At(default, new Vector3(28, turn, 0), 1, s => s.Lathe(color, default, 3, new(0.07f, 0), new(0, height)));
    }

    /// <summary>
    /// Sinks the base by 0.02 so that a plant on a slope doesn't show a gap beneath it.
    /// </summary>
    private void Place(Sculptor s, Vector2 at, float size, Action<Sculptor> build) =>
        s.At(new(at.X, plan.HeightAt(at) - 0.02f, at.Y), new Vector3(0, Between(0, 360), 0), size * plan.Scale, build);

    /// <summary>
    /// Needs at least one paint in the climate's Foliage; an empty array makes the index fail.
    /// </summary>
    private Paint Foliage() => plan.Climate.Foliage[random.Next(plan.Climate.Foliage.Length)];

    private float Between(float least, float most) => Maths.Lerp(least, most, random.NextSingle());
}
