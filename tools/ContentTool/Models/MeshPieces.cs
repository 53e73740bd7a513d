using Engine;

namespace ContentTool.Models;

/// <summary>Cuts a large mesh into smaller ones.</summary>
public static class MeshPieces
{
    /// <param name="size">Of the squares on the ground whose triangles stay together.</param>
    public static IEnumerable<Mesh> Cut(Mesh whole, float size)
    {
        var pieces = new SortedDictionary<(int, int), Mesh>();
        var places = new Dictionary<(Mesh, int), int>();
        for (int i = 0; i < whole.Indices.Count; i += 3)
        {
            Vector3 at = whole.Positions[whole.Indices[i]];
            (int, int) square = ((int)MathF.Floor(at.X / size), (int)MathF.Floor(at.Z / size));
            if (!pieces.TryGetValue(square, out Mesh? piece))
                pieces[square] = piece = new();
            for (int corner = 0; corner < 3; corner++)
                piece.Indices.Add(Take(piece, whole.Indices[i + corner]));
        }
        foreach (Mesh piece in pieces.Values)
            piece.ComputeBounds();
        return pieces.Values;

        int Take(Mesh piece, int vertex)
        {
            if (places.TryGetValue((piece, vertex), out int place))
                return place;
            piece.Positions.Add(whole.Positions[vertex]);
            piece.Normals.Add(whole.Normals[vertex]);
            piece.Uvs.Add(whole.Uvs[vertex]);
            piece.Colors.Add(whole.Colors[vertex]);
            return places[(piece, vertex)] = piece.Positions.Count - 1;
        }
    }
}
