// A slide of colour and alpha for a projector: marks and lines on the ground.
name: Projected/Colored
queue: 2400
blend: alpha
depth: test

[pass]
uniform mat4 _Projector;

vec4 fragment()
{
    vec4 seen = _Projector * vec4(place, 1.0);
    vec2 at = seen.xy / seen.w * 0.5 + 0.5;
    if (seen.w <= 0.0 || min(at.x, at.y) < 0.0 || max(at.x, at.y) > 1.0)
        discard;
    return texture(_MainTex, at) * _Color;
}
