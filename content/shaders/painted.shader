// Models out of coloured faces, with a pattern on each so that they don't look flat from near: tiles on roofs, stones and
// boards in walls. Where a pattern would be finer than a pixel, it fades. uv is a position on the face, in units; the
// thousands in it select the pattern.
name: Painted

[pass]
uniform sampler2D _GrainTex;

// A dark line where a value is whole.
float gap(float at, float width)
{
    float soft = fwidth(at);
    return (1.0 - smoothstep(width, width + soft + 0.02, abs(fract(at + 0.5) - 0.5))) * clamp(1.6 - soft * 3.5, 0.0, 1.0);
}

// Rows of equal pieces, each row shifted against the next: what is left of the light.
float rows(vec2 at, vec2 size, float joint, float variety)
{
    float row = floor(at.y / size.y);
    vec2 piece = vec2(at.x / size.x + 0.5 * mod(row, 2.0), at.y / size.y);
    float each = textureLod(_GrainTex, floor(piece) * vec2(0.137, 0.291) + 0.5, 0.0).g - 0.5;
    float near = clamp(1.6 - fwidth(piece.y) * 2.5, 0.0, 1.0);
    return (1.0 + each * variety * near) * (1.0 - joint * max(gap(piece.x, 0.04), gap(piece.y, 0.06)));
}

vec4 fragment()
{
    int pattern = int(floor(uv.x / 1000.0 + 0.5));
    vec2 at = vec2(uv.x - float(pattern) * 1000.0, uv.y);
    float upright = 1.0 - abs(normalize(normal).y), shade = 0.92 + 0.16 * texture(_GrainTex, at * 0.13).r;
    if (pattern == 1 && upright > 0.03 && upright < 0.95)
        shade *= rows(at, vec2(0.3, 0.34), 0.22, 0.7) * (0.94 + 0.12 * fract(at.y / 0.34));
    else if (pattern == 2)
        shade *= rows(at, vec2(0.62, 0.31), 0.16, 0.5);
    else if (pattern == 3)
        shade *= rows(at.yx, vec2(4.0, 0.24), 0.25, 0.5);
    else if (pattern == 4)
        shade *= 0.72 + 0.56 * texture(_GrainTex, at * 0.55).g;
    return vec4(applyFog(lit(color.rgb * shade)), 1.0);
}
