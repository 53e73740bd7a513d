/*
 * Compiles and links a vertex and a fragment shader, lists the program's uniforms once, and later
 * uploads their values from sets in order of priority. Link is the way in: it constructs a program
 * only when compiling and linking have succeeded, and the constructor then records locations and
 * defaults and hands out texture units. To draw, a caller calls Use and then Set, because uniform
 * calls act on the program in use. FirstInstance and Bends are left out of Set, so the caller
 * uploads them itself.
 */
using System.Collections.Concurrent;
using Silk.NET.OpenGL;

namespace Engine.Desktop;

/// <summary>A linked program with the locations of its uniforms.</summary>
internal sealed unsafe class GlProgram : GlResource
{
    private readonly GL gl;
    private readonly uint handle;
    private readonly List<Value> values = [];

    private GlProgram(GL gl, ConcurrentQueue<GlResource> abandoned, uint handle) : base(abandoned)
    {
        this.gl = gl;
        this.handle = handle;
        // The Uniform1 calls in the loop write to the program in use, so this must come first.
        gl.UseProgram(handle);
        int textures = 0;
        for (uint i = 0; i < gl.GetProgram(handle, ProgramPropertyARB.ActiveUniforms); i++)
        {
            string name = gl.GetActiveUniform(handle, i, out _, out UniformType type);
            int index = gl.GetUniformLocation(handle, name);
            // These samplers have the same unit in each program, so they are set once here and
            // stay out of values. OpenGL refuses to draw when samplers of different types share a
            // unit, and a sampler that is never set reads unit 0.
            if (FixedUnit(type) is { } unit)
            {
                gl.Uniform1(index, unit);
                continue;
            }
            // The counter only advances below, where the value is stored, so the shader and
            // Value.Unit get the same number: 0 for the first Sampler2D, 1 for the second.
            if (type == UniformType.Sampler2D)
                gl.Uniform1(index, textures);
            Vector4 initial = default;
            // Straight after linking, the program still holds the defaults of the shader source. A
            // float fills only X, and the other components stay zero.
            if (type is UniformType.Float or UniformType.FloatVec2 or UniformType.FloatVec3 or UniformType.FloatVec4)
                gl.GetUniform(handle, index, (float*)&initial);
            bool isSetForEachMesh = name is "_FirstInstance" or "_Bends";
            if (!isSetForEachMesh)
                values.Add(new(name, index, type, initial, type == UniformType.Sampler2D ? textures++ : 0));
        }
        // The location is -1 in a program without the uniform. OpenGL ignores writes to -1, so
        // callers needn't check.
        FirstInstance = gl.GetUniformLocation(handle, "_FirstInstance");
        Bends = gl.GetUniformLocation(handle, "_Bends");
    }

    /// <summary>The texture units of the frame's two buffers and of a blit's samples, beyond those of any material.</summary>
    public const int Samples = 13, Matrices = 14, Instances = 15;

    public int FirstInstance { get; }
    public int Bends { get; }

    /// <summary>Null when it doesn't compile; <paramref name="errorLog"/> is then the driver's message.</summary>
    public static GlProgram? Link(GL gl, ConcurrentQueue<GlResource> abandoned, string vertexCode, string fragmentCode, out string errorLog)
    {
        uint vertex = Compile(gl, ShaderType.VertexShader, vertexCode, out errorLog);
        // Compiling the fragment shader after a failure would overwrite the vertex shader's
        // message.
        uint fragment = errorLog.Length > 0 ? 0 : Compile(gl, ShaderType.FragmentShader, fragmentCode, out errorLog);
        uint program = gl.CreateProgram();
        if (errorLog.Length == 0)
        {
            gl.AttachShader(program, vertex);
            gl.AttachShader(program, fragment);
            gl.LinkProgram(program);
            if (gl.GetProgram(program, ProgramPropertyARB.LinkStatus) == 0)
                errorLog = gl.GetProgramInfoLog(program);
            // An attached shader isn't deleted, and keeps about a megabyte of the compiler's data.
            gl.DetachShader(program, vertex);
            gl.DetachShader(program, fragment);
        }
        // OpenGL ignores the deletion of 0, which fragment is when the vertex shader failed.
        gl.DeleteShader(vertex);
        gl.DeleteShader(fragment);
        if (errorLog.Length == 0)
            return new(gl, abandoned, program);
        // No GlProgram will own this handle, so it is deleted here.
        gl.DeleteProgram(program);
        return null;
    }

    public void Use() => gl.UseProgram(handle);

    /// <summary>Sets each uniform from the first set that has it, or to its default in the shader source.</summary>
    public void Set(ReadOnlySpan<Uniforms> sets, GlTextures textures, MipFilter mips)
    {
        foreach (Value value in values)
        {
            switch (value.Type)
            {
                case UniformType.Sampler2D:
                    // A name that no set has gives null, which binds white.
                    textures.Bind(value.Unit, Find(sets, value.Name), mips);
                    break;
                case UniformType.FloatMat4:
                    SetMatrix(value, sets);
                    break;
                default:
                    SetVector(value, sets);
                    break;
            }
        }
    }

    /// <summary>The value in the first set that has it.</summary>
    public static Vector4 FindVector(ReadOnlySpan<Uniforms> sets, string name, Vector4 missing)
    {
        // Order matters: a name in an earlier set hides the same name in later ones.
        foreach (Uniforms set in sets)
        {
            if (set.TryGet(name, out Vector4 found))
                return found;
        }
        return missing;
    }

    protected override void Free() => gl.DeleteProgram(handle);

    private static int? FixedUnit(UniformType type) => type switch
    {
        UniformType.Sampler2DMultisample => Samples,
        UniformType.SamplerBuffer => Matrices,
        UniformType.IntSamplerBuffer => Instances,
        _ => null,
    };

    private static Texture? Find(ReadOnlySpan<Uniforms> sets, string name)
    {
        foreach (Uniforms set in sets)
        {
            if (set.TryGet(name, out Texture? texture))
                return texture;
        }
        return null;
    }

    private void SetMatrix(in Value value, ReadOnlySpan<Uniforms> sets)
    {
        Matrix matrix = Matrix.Identity;
        foreach (Uniforms set in sets)
        {
            if (!set.TryGet(value.Name, out Matrix found))
                continue;
            matrix = found;
            break;
        }
        // The sixteen floats are in row order, while OpenGL expects columns unless told to
        // transpose.
        gl.UniformMatrix4(value.Location, 1, transpose: true, (float*)&matrix);
    }

    private void SetVector(in Value value, ReadOnlySpan<Uniforms> sets)
    {
        // A program keeps its uniforms between draws, so a missing value must be written as its
        // default, or the previous material's would remain.
        Vector4 v = FindVector(sets, value.Name, value.Initial);
        switch (value.Type)
        {
            case UniformType.Float:
                gl.Uniform1(value.Location, v.X);
                break;
            case UniformType.FloatVec2:
                gl.Uniform2(value.Location, v.X, v.Y);
                break;
            case UniformType.FloatVec3:
                gl.Uniform3(value.Location, v.X, v.Y, v.Z);
                break;
            case UniformType.FloatVec4:
                gl.Uniform4(value.Location, v.X, v.Y, v.Z, v.W);
                break;
            case UniformType.Int or UniformType.Bool:
                // The cast truncates: 2.7 becomes 2, and 0.5 turns a bool off.
                gl.Uniform1(value.Location, (int)v.X);
                break;
        }
    }

    /// <summary>
    /// Returns the shader even when it fails to compile, so that Link can delete it.
    /// </summary>
    private static uint Compile(GL gl, ShaderType type, string code, out string errorLog)
    {
        uint shader = gl.CreateShader(type);
        gl.ShaderSource(shader, code);
        gl.CompileShader(shader);
        errorLog = gl.GetShader(shader, ShaderParameterName.CompileStatus) != 0 ? "" : gl.GetShaderInfoLog(shader);
        return shader;
    }

    /// <summary>
    /// Initial only matters for the float types and Unit only for Sampler2D.
    /// </summary>
    private readonly record struct Value(string Name, int Location, UniformType Type, Vector4 Initial, int Unit);
}
