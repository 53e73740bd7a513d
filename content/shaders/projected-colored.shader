// A projector's texture with colour and alpha: marks and lines on the ground.
name: Projected/Colored
queue: 2400
blend: alpha
depth: test
clips: yes

[vertex]
uniform mat4 _Projector;

// A mark covers little of the ground that receives it: the rest is cut away before it is rasterised.
void vertex()
{
    vec4 projected = _Projector * vec4(worldPos, 1.0);
    gl_ClipDistance[0] = projected.w + projected.x;
    gl_ClipDistance[1] = projected.w - projected.x;
    gl_ClipDistance[2] = projected.w + projected.y;
    gl_ClipDistance[3] = projected.w - projected.y;
}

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
