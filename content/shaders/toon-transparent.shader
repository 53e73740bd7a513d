// A transparent model in few tones: previews and markers of objects that aren't there yet, and movers that fade in.
// It keeps the tag of opaque objects, so that it casts their shadow.
name: tarsk/Obj/Transparent Toon Base VL
queue: 3000
blend: alpha
depth: write

[pass]
vec4 fragment()
{
    vec4 surface = texture(_MainTex, uv) * color * _Color;
    float facing = dot(normalize(normal), -_SunDirection);
    float tone = 0.65 + 0.2 * smoothstep(-0.05, 0.05, facing) + 0.2 * smoothstep(0.6, 0.7, facing);
    return vec4(applyFog(surface.rgb * tone), surface.a);
}
