/*
 * Checks how shader, texture, mesh and material files are read, and how faulty ones are refused.
 * Shader, texture and mesh data is built in memory and handed straight to the reader, where a
 * fault surfaces as an exception. Materials go through Content and Game.Content.Load instead,
 * where a fault becomes a logged problem that TakeProblems returns. The mesh tests share one path:
 * change a primitive, write it with MeshFile.Write, then read the bytes back.
 */
namespace Engine.Tests;

public class DrawingFileTests : ContentTest
{
    private const string Head = "name: Test\n";

    [Fact]
    public void AShadersHeaderAppliesToAllPassesUnlessOneOverridesIt()
    {
        Shader shader = Shader.Read("""
            name: Water
            // shallow
            tag: Transparent
            queue: 2900
            blend: alpha
            bends: yes

            [vertex]
            void vertex() { uv.x += 1.0; }

            [pass]
            vec4 fragment() { return vec4(1.0); }
            [pass]
            blend: add
            depth: test
            vec4 fragment() { return vec4(0.5); }
            """);

        Assert.Equal(("Water", "Transparent", 2900, true), (shader.Name, shader.Tag, shader.RenderQueue, shader.Bends));
        // The first pass sets nothing itself, so it takes alpha from the header and gets Write as
        // its depth mode, which nothing in the text names. The second pass replaces both.
        Assert.Equal([(BlendMode.Alpha, DepthMode.Write), (BlendMode.Add, DepthMode.Test)], shader.Passes.Select(static pass => (pass.Blend, pass.Depth)));
        Assert.All(shader.Passes, static pass => Assert.Contains("#line 9 0\nvoid vertex() { uv.x += 1.0; }", pass.VertexCode));
        Assert.Contains("#line 16 0\nvec4 fragment() { return vec4(0.5); }", shader.Passes[1].FragmentCode);
    }

    [Theory]
    [InlineData("tag: Opaque\n[pass]\n", "line 1: the header has no name")]
    [InlineData(Head, "line 2: there is no [pass]")]
    [InlineData(Head + "blend: thick\n[pass]\n", "line 4: blend can't be \"thick\", only none, alpha, add, multiply, cutout")]
    [InlineData(Head + "[fragment]\n", "line 2: \"[fragment]\" begins no section")]
    public void AFaultyShaderFileSaysWhere(string text, string fault) =>
        Assert.Equal(fault, Assert.Throws<FormatException>(() => Shader.Read(text)).Message);

    /// <summary>Before it reaches a decoder, which would go by the bytes and take all the memory that they ask for.</summary>
    [Theory]
    [InlineData(0x89, 64, 64, null)]
    [InlineData(0x89, 16384, 16384, "16384 × 16384")]
    [InlineData(0x89, -1, -1, "4294967295")]
    [InlineData(0x89, 0, 64, "0 × 64")]
    [InlineData((byte)'P', 64, 64, "not a PNG")]
    public void OnlyPngFilesOfAReasonableSizeAreTextures(byte first, int width, int height, string? fault)
    {
        // A PNG's eight signature bytes, then the start of its IHDR chunk: length 13, width,
        // height, bit depth 8, colour type 6 and three zeros. No pixel data follows, so the
        // accepted case also shows that Width and Height come from the header without decoding an
        // image.
        byte[] file = [first, .. "PNG\r\n\x1a\n"u8, 0, 0, 0, 13, .. "IHDR"u8, .. BigEndian(width), .. BigEndian(height), 8, 6, 0, 0, 0];
        if (fault is null)
            Assert.Equal((width, height), (new Texture(file).Width, new Texture(file).Height));
        else
            Assert.Contains(fault, Assert.Throws<FormatException>(() => new Texture(file)).Message);

        // PNG stores sizes with the highest byte first: 16384 becomes 0, 0, 64, 0. A width of -1
        // becomes four bytes of 255, which the reader must take as unsigned, hence 4294967295 in
        // the expected message.
        static byte[] BigEndian(int value) => [(byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value];
    }

    /// <summary>A driver may write out of bounds when it is asked for such a target.</summary>
    [Theory]
    [InlineData(int.MaxValue, int.MaxValue)]
    [InlineData(1, -1)]
    [InlineData(0, 1)]
    public void NoRenderTargetHasAnAbsurdSize(int width, int height) =>
        Assert.Contains("16384", Assert.Throws<ArgumentException>(() => new RenderTarget(width, height)).Message);

    [Fact]
    public void AMeshFileRoundTripsAndADamagedOneFails()
    {
        Mesh mesh = Primitives.Sphere(6);
        // Green is above 1, and red and blue go negative on half of the sphere, so a format that
        // clamped colours or packed them into bytes would fail the comparison.
        mesh.Colors.AddRange(mesh.Positions.Select(static p => new Color(p.X, 2.5f, p.Z, 0)));
        mesh.Weights.AddRange(mesh.Positions.Select(static _ => new BoneWeights(1, 0.25f, 2, 0.75f)));
        mesh.BindPoses.Add(Matrix.FromTransform(new(1, 2, 3), Quaternion.Identity, Vector3.One));
        mesh.Parts = [new(new(3, 6), mesh.Bounds)];
        var stream = new MemoryStream();
        MeshFile.Write(stream, mesh);

        Mesh read = MeshFile.Read(stream.ToArray());

        Assert.Equal(mesh.Positions, read.Positions);
        Assert.Equal(mesh.Indices, read.Indices);
        Assert.Equal(mesh.Colors, read.Colors);
        Assert.Equal(mesh.BindPoses, read.BindPoses);
        Assert.Equal(mesh.Parts, read.Parts);
        Assert.Equal((2, 0.75f), (read.Weights[5].Bone1, read.Weights[5].Weight1));
        // Cutting nine bytes off the end has to surface as a premature end of stream, whereas
        // bytes that don't begin like a mesh file are a format fault.
        Assert.Throws<EndOfStreamException>(() => MeshFile.Read(stream.ToArray()[..^9]));
        Assert.Throws<FormatException>(() => MeshFile.Read([1, 2, 3, 4, 5, 6, 7, 8]));
    }

    /// <summary>
    /// MeshFile.Write lets the bad range through; the reader has to refuse it. A cube's 12
    /// triangles have 36 indices, so 33 + 6 = 39 runs past them. In the last case 3 + int.MaxValue
    /// wraps to a negative int, so a plain comparison of that sum with the index count would accept
    /// it.
    /// </summary>
    [Theory]
    [InlineData(-3, 6)]
    [InlineData(3, -3)]
    [InlineData(33, 6)]
    [InlineData(3, int.MaxValue)]
    public void AMeshFileWithAPartOutsideItsIndicesFails(int first, int count)
    {
        Mesh cube = Primitives.Cube();
        cube.Parts = [new(new(first, count), cube.Bounds)];
        var stream = new MemoryStream();
        MeshFile.Write(stream, cube);

        Assert.Throws<FormatException>(() => MeshFile.Read(stream.ToArray()));
    }

    /// <summary>
    /// The cube has 24 vertices, numbered 0 to 23, which makes 24 the smallest index that is too
    /// large.
    /// </summary>
    [Theory]
    [InlineData(24)]
    [InlineData(-1)]
    public void AMeshFileWithATriangleBeyondItsVerticesFails(int index)
    {
        Mesh cube = Primitives.Cube();
        cube.Indices[^1] = index;
        var stream = new MemoryStream();
        MeshFile.Write(stream, cube);

        Assert.Throws<FormatException>(() => MeshFile.Read(stream.ToArray()));
    }

    [Fact]
    public void AMaterialFileNamesItsShaderAndUniforms()
    {
        // The material finds its shader by the name in the shader's header, "Test", and not by the
        // file name "wall".
        Content(
            ("shaders/common.glsl", ""),
            ("shaders/wall.shader", Head + "[pass]\n"),
            ("walls/red.json", """{"shader": "Test", "queue": 2100, "_Color": "#ff0000", "_Speed": 2, "_Tiling": [4, 3], "_MainTex": "missing"}"""),
            ("walls/lost.json", """{"shader": "No such thing"}"""));

        Material red = Game.Content.Load<Material>("walls/red")!;

        Assert.Equal(("Test", 2100, "red"), (red.Shader.Name, red.RenderQueue, red.Name));
        Assert.Equal(new Color(1, 0, 0), red.Color);
        Assert.Equal(2, red.Uniforms.GetFloat("_Speed"));
        // A uniform given as two numbers is filled up with zeros to a Vector4.
        Assert.Equal(new Vector4(4, 3, 0, 0), red.Uniforms.GetVector("_Tiling"));
        // A uniform that can't be read costs just that uniform, and the rest of the material
        // loads. An unknown shader, below, leaves no material at all.
        Assert.Equal(["walls/red.json, _MainTex: \"missing\" is not a uniform value."], TakeProblems());
        Assert.Null(Game.Content.Load<Material>("walls/lost"));
        Assert.Equal(["walls/lost.json can't be read: there is no shader \"No such thing\"."], TakeProblems());
    }
}
