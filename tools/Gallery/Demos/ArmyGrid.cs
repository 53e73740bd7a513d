using Orvane.SLGPVP;
using Qorlith;

namespace Gallery.Demos;

/// <summary>
/// On the left a grid to try crowds on: A adds a ball, W a group, the right button a group at the pointer; the left button sends
/// all there, D stops them, S removes one. On the right the cells of the armies' battlefield, with its obstacles.
/// </summary>
public sealed class ArmyGrid : Demo
{
    public override int FramesToScreenshot => 90;

    protected override void OnCreate()
    {
        AddSun();
        LookAt(new(-18, 0, -1), 78, down: 60);
        AddPlayground();
        QorSLGPVPMap field = new SceneObject("battlefield").Add<QorSLGPVPMap>();
        field.MapData = Game.Content.Load<TextAsset>("SLGPVP/Ch_PVP_GRIDMAP");
        field.EditorInitMap();
        ShowCells(field.map, 0);
    }

    private static void AddPlayground()
    {
        int ground = Layers.Find("ground");
        var corner = new SceneObject("grid") { Active = false, Position = new(-56, 0, -18) };
        QorGridMap grid = corner.Add<QorGridMap>();
        (grid.width, grid.height, grid.unit_size, grid.speed, grid.mouseLayer) = (36, 36, 1, 24, 1 << ground);
        corner.Active = true;
        BoxCollider floor = ShowCells(grid.map, ground).Add<BoxCollider>();
        (floor.Center, floor.Size) = (corner.Position + new Vector3(18, -0.5f, 18), new(36, 1, 36));
        grid.AddObjs(8, 8, 10, 10, 9, 2);
        grid.AddObjs(28, 8, 10, 10, 4, 3);
        grid.MoveTo(18, 26);
    }

    private static SceneObject ShowCells(OrvGridMap map, int layer)
    {
        var mesh = new Mesh { Name = "cells" };
        Mesh tile = Primitives.Plane();
        for (int cell = 0; cell < map.Width * map.Height; cell++)
        {
            (int x, int y) = Math.DivRem(cell, map.Height);
            map.GridToWorldPos(x, y, out Vector2 at);
            Color color = map.GetGuid(x, y) == OrvGridMap.Obstacle ? new(0.8f, 0.3f, 0.25f) : new(0.45f, 0.6f, 0.35f);
            tile.Colors.Clear();
            tile.Colors.AddRange(Enumerable.Repeat((color * ((x + y) % 2 == 0 ? 1 : 0.85f)).WithAlpha(1), tile.Positions.Count));
            mesh.Append(tile, Matrix.FromTransform(new(at.X, 0, at.Y), Quaternion.Identity, Vector3.One * map.DUnitSize));
        }
        mesh.ComputeBounds();
        return Show("cells", mesh, default, Paint("Lit", Color.White), layer).Owner;
    }
}
