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

    [Fact]
    public void AMeshFileRoundTripsAndADamagedOneFails()
    {
        Mesh mesh = Primitives.Sphere(6);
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
        Assert.Throws<EndOfStreamException>(() => MeshFile.Read(stream.ToArray()[..^9]));
        Assert.Throws<FormatException>(() => MeshFile.Read([1, 2, 3, 4, 5, 6, 7, 8]));
    }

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
        Content(
            ("shaders/common.glsl", ""),
            ("shaders/wall.shader", Head + "[pass]\n"),
            ("walls/red.json", """{"shader": "Test", "queue": 2100, "_Color": "#ff0000", "_Speed": 2, "_Tiling": [4, 3], "_MainTex": "missing"}"""),
            ("walls/lost.json", """{"shader": "No such thing"}"""));

        Material red = Game.Content.Load<Material>("walls/red")!;

        Assert.Equal(("Test", 2100, "red"), (red.Shader.Name, red.RenderQueue, red.Name));
        Assert.Equal(new Color(1, 0, 0), red.Color);
        Assert.Equal(2, red.Uniforms.GetFloat("_Speed"));
        Assert.Equal(new Vector4(4, 3, 0, 0), red.Uniforms.GetVector("_Tiling"));
        Assert.Equal(["walls/red.json, _MainTex: \"missing\" is not a uniform value."], TakeProblems());
        Assert.Null(Game.Content.Load<Material>("walls/lost"));
        Assert.Equal(["walls/lost.json can't be read: there is no shader \"No such thing\"."], TakeProblems());
    }
}
