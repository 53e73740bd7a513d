/*
 * Turns a plan into the meshes of its land and water and a texture of edges and light. Both meshes
 * come from GroundGrid, which asks back for height, normal and colour at each vertex it needs. Map
 * works per pixel instead, so dirt and street edges are finer than the grid's cells.
 */
using ContentTool.Models;
using ContentTool.Pictures;
using Engine;

namespace ContentTool.Battlefields;

/// <summary>A battlefield's land and water, and the texture that the shader "Field Ground" samples.</summary>
public sealed class FieldGround(Battlefield plan)
{
    private const int PixelsPerUnit = 6;
    private const float CellSize = 1.25f;

    /// <summary>The range of the texture's distance fields.</summary>
    private const float FarthestEdge = 2;

    public Mesh Land() => new GroundGrid(plan.Land, CellSize, at =>
    {
        // The two samples lie one unit apart, so their difference is the slope itself. Ground that
        // rises by 0.2 per unit along x gives -0.2, and the normal leans back, away from the rise.
        var slope = new Vector3(Drop(at, new(0.5f, 0)), 1, Drop(at, new(0, 0.5f)));
        return (plan.HeightAt(at), slope.Normalized, PaintAt(at));
    }).CoarseWhereFlat();

    /// <summary>A flat sheet whose alpha says how deep the water is.</summary>
    public Mesh Water() => new GroundGrid(plan.Land, CellSize, at =>
        (Battlefield.WaterLevel, Vector3.Up, Color.White.WithAlpha(Math.Clamp((Battlefield.WaterLevel - plan.HeightAt(at)) * 0.6f, 0, 1))))
        .CellsWhere(at => plan.ToWater(at) < CellSize);

    public Canvas Map(LightBaker light)
    {
        Rect land = plan.Land;
        var map = new Canvas((int)land.Width * PixelsPerUnit, (int)land.Height * PixelsPerUnit);
        // Rows are computed in parallel. Each writes just its own pixels, but plan and light are
        // read from several threads at once, so their queries must not change shared state.
        Parallel.For(0, map.Height, row =>
        {
            for (int column = 0; column < map.Width; column++)
            {
                Vector2 at = land.PointAt((column + 0.5f) / map.Width, (row + 0.5f) / map.Height);
                var point = new Vector3(at.X, 0, at.Y);
                map[column, row] = new(Edge(plan.ToDirt(at)), Edge(plan.ToStreet(at)), light.Sky(point, Vector3.Up), light.Sun(point));
            }
        });
        return map;

        // Maps a signed distance to 0..1 with the edge at 0.5: -2 gives 0, 1 gives 0.75, and 2 or
        // more gives 1.
        static float Edge(float distance) => Math.Clamp(0.5f + distance / FarthestEdge / 2, 0, 1);
    }

    private float Drop(Vector2 at, Vector2 step) => plan.HeightAt(at - step) - plan.HeightAt(at + step);

    private Color PaintAt(Vector2 at)
    {
        float patch = MathF.Sin(at.X * 0.37f + MathF.Sin(at.Y * 0.43f) * 1.6f) * MathF.Sin(at.Y * 0.41f + MathF.Sin(at.X * 0.19f) * 2);
        Color grass = Color.Lerp(plan.Climate.Grass, plan.Climate.Patches, Math.Clamp(patch * 0.7f + 0.25f, 0, 1));
        // Darker land beside it leads the eye to the lane.
        grass = Color.Lerp(grass, plan.Climate.Grass * new Color(0.78f, 0.86f, 0.8f), Math.Clamp(plan.ToLane(at) / 4 + 0.25f, 0, 1));
        // Sand shows below height 0 and covers the grass fully from about 0.14 down (1 / 7).
        return Color.Lerp(grass, Paint.Sand * 0.9f, Math.Clamp(-plan.HeightAt(at) * 7, 0, 1));
    }
}
