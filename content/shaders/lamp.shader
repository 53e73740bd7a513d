// Coloured glass with a light behind it.
name: Lamp

[pass]
uniform float _Glow;

vec4 fragment()
{
    return vec4(applyFog(mix(lit(color.rgb * 0.55), color.rgb + 0.45, _Glow)), 1.0);
}
