/*
 * Saves a mesh to a stream and restores it from bytes, copying values as they lie in memory, with
 * no conversion. Nothing in the data names the lists, so writing and reading must go through them
 * in the same order, and a change to that order or to the layout of an element type needs a new
 * version number. Reading eats a span from its front: one helper cuts off a single value, another
 * a whole list. Indices and parts are checked only after all lists are in, because the checks
 * compare them with each other.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Mesh files: the magic "MESH", a version, the bounds, and each of the mesh's lists as a length followed by raw data.
/// </summary>
public static class MeshFile
{
    private const int Version = 2;

    public static void Write(Stream stream, Mesh mesh)
    {
        // The caller keeps ownership of the stream: disposing the writer only flushes it.
        using var writer = new BinaryWriter(stream, System.Text.Encoding.UTF8, leaveOpen: true);
        writer.Write("MESH"u8);
        writer.Write(Version);
        writer.Write(MemoryMarshal.AsBytes([mesh.Bounds]));
        Write(writer, mesh.Positions);
        Write(writer, mesh.Normals);
        Write(writer, mesh.Uvs);
        Write(writer, mesh.Tangents);
        Write(writer, mesh.Colors);
        Write(writer, mesh.Weights);
        Write(writer, mesh.Indices);
        Write(writer, mesh.BindPoses);
        // No parts are stored as a length of 0, which reading turns back into null, so an empty
        // list also comes back as null.
        Write(writer, mesh.Parts ?? []);
    }

    /// <exception cref="FormatException">
    /// The file has another format or version, a triangle names a vertex that isn't there, or a part lies outside the indices.
    /// </exception>
    /// <exception cref="EndOfStreamException">The file is truncated.</exception>
    public static Mesh Read(byte[] file)
    {
        ReadOnlySpan<byte> rest = file;
        if (!rest.StartsWith("MESH"u8))
            throw new FormatException("This is not a mesh file.");
        rest = rest[4..];
        int version = Take<int>(ref rest);
        if (version != Version)
            throw new FormatException($"This mesh file has version {version}, and only {Version} is known.");
        var mesh = new Mesh { Bounds = Take<BoundingBox>(ref rest) };
        Read(ref rest, mesh.Positions);
        Read(ref rest, mesh.Normals);
        Read(ref rest, mesh.Uvs);
        Read(ref rest, mesh.Tangents);
        Read(ref rest, mesh.Colors);
        Read(ref rest, mesh.Weights);
        Read(ref rest, mesh.Indices);
        Read(ref rest, mesh.BindPoses);
        List<MeshPart> parts = [];
        Read(ref rest, parts);
        // Without vertices there is no range to test.
        if (mesh.Positions.Count == 0
            ? mesh.Indices.Count > 0
            : CollectionsMarshal.AsSpan(mesh.Indices).ContainsAnyExceptInRange(0, mesh.Positions.Count - 1))
            throw new FormatException("This mesh file has a triangle beyond its vertices.");
        // Subtracting avoids the overflow that first + count could cause, and first is known not
        // to be negative by then. With 12 indices, a part that starts at 6 may have 6 of them; 9
        // would fail.
        if (parts.Exists(part => part.Indices is var (first, count) && (first < 0 || count < 0 || count > mesh.Indices.Count - first)))
            throw new FormatException("This mesh file has a part outside its indices.");
        mesh.Parts = parts.Count > 0 ? parts : null;
        return mesh;
    }

    internal static Mesh Read(ContentFile file)
    {
        Mesh mesh = Read(file.ReadBytes());
        mesh.Name = Path.GetFileName(file.Id);
        return mesh;
    }

    private static void Write<T>(BinaryWriter writer, List<T> values) where T : unmanaged
    {
        writer.Write(values.Count);
        writer.Write(MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(values)));
    }

    private static void Read<T>(ref ReadOnlySpan<byte> rest, List<T> into) where T : unmanaged
    {
        int count = Take<int>(ref rest);
        // Tested before the list grows, so a corrupt length can't cause a huge allocation.
        // Dividing can't overflow as count times size could: 30 bytes left hold 2 elements of 12
        // bytes, so a count of 3 fails.
        if (count < 0 || count > rest.Length / Unsafe.SizeOf<T>())
            throw new EndOfStreamException("This mesh file is truncated.");
        // This leaves new elements uninitialized; the copy below overwrites them all.
        CollectionsMarshal.SetCount(into, count);
        Span<byte> bytes = MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(into));
        rest[..bytes.Length].CopyTo(bytes);
        rest = rest[bytes.Length..];
    }

    private static T Take<T>(ref ReadOnlySpan<byte> rest) where T : unmanaged
    {
        int size = Unsafe.SizeOf<T>();
        if (rest.Length < size)
            throw new EndOfStreamException("This mesh file is truncated.");
        T value = MemoryMarshal.Read<T>(rest);
        rest = rest[size..];
        return value;
    }
}
