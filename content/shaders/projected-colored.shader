// A projector's texture with colour and alpha: marks and lines on the ground.
name: Projected/Colored
queue: 2400
blend: alpha
depth: test

[pass]
uniform mat4 _Projector;

vec4 fragment()
{
    vec4 projected = _Projector * vec4(worldPos, 1.0);
    vec2 at = projected.xy / projected.w * 0.5 + 0.5;
    if (projected.w <= 0.0 || min(at.x, at.y) < 0.0 || max(at.x, at.y) > 1.0)
        discard;
    return texture(_MainTex, at) * _Color;
}
