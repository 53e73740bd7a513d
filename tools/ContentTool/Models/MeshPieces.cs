using Engine;

namespace ContentTool.Models;

/// <summary>Divides a large mesh into parts, so that those out of view cost nothing.</summary>
public static class MeshPieces
{
    /// <summary>Sorts its triangles into squares on the ground, in rows from the south: cameras look north, and near hides far.</summary>
    public static Mesh Divide(Mesh mesh, float squareSize)
    {
        IGrouping<(int, int), int[]>[] squares = [.. mesh.Indices.Chunk(3).GroupBy(SquareOf).OrderBy(static square => square.Key)];
        mesh.Indices.Clear();
        mesh.Parts = [];
        foreach (IGrouping<(int, int), int[]> square in squares)
        {
            int[] indices = [.. square.SelectMany(static triangle => triangle)];
            BoundingBox bounds = BoundingBox.FromPoints([.. indices.Select(index => mesh.Positions[index])]);
            mesh.Parts.Add(new(new(mesh.Indices.Count, indices.Length), bounds));
            mesh.Indices.AddRange(indices);
        }
        mesh.ComputeBounds();
        return mesh;

        (int Row, int Column) SquareOf(int[] triangle)
        {
            Vector3 at = mesh.Positions[triangle[0]] / squareSize;
            return ((int)MathF.Floor(at.Z), (int)MathF.Floor(at.X));
        }
    }
}
