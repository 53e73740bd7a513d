namespace Qorlith;

/// <summary>The shadows of what stands on the map: its shaders draw it once more, flattened onto a plane along the light.</summary>
internal static class FlatShadow
{
    private const string Height = "_ShadowHight", Direction = "_ShadowLightDir";

    public static void Publish(float darkness, float height, Vector3 light)
    {
        Uniforms.Global.Set("_Deepness", darkness);
        Uniforms.Global.Set(Height, height);
        Uniforms.Global.Set(Direction, new Vector4(light.X, light.Y, light.Z, 0));
    }

    /// <summary>Grows bounds to hold their shadow too, which may be in view while its caster is not.</summary>
    public static BoundingBox Include(in BoundingBox caster)
    {
        float plane = Uniforms.Global.GetFloat(Height), above = caster.Max.Y - plane;
        if (above <= 0)
            return caster;
        Vector4 light = Uniforms.Global.GetVector(Direction);
        Vector3 shift = new Vector3(light.X, 0, light.Z) * (above / MathF.Max(MathF.Abs(light.Y), 0.01f));
        return caster.Union(new BoundingBox(caster.Center with { Y = plane } + shift, caster.HalfExtents with { Y = 0 }));
    }
}
