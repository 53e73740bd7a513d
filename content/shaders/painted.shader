// Models out of coloured faces, with a pattern on each so that they don't look flat from near: tiles on roofs, stones and
// boards in walls. Where a pattern would be finer than a pixel, it fades. uv is a position on the face, in units; the
// thousands in it select the pattern.
name: Painted
mips: nearest

[vertex]
out float clearness;

void vertex() { clearness = clearnessAt(worldPos); }

[pass]
in float clearness;
uniform sampler2D _GrainTex;

// A dark line where a value is whole.
float gap(float at, float width)
{
    float soft = fwidth(at);
    return (1.0 - smoothstep(width, width + soft + 0.02, abs(fract(at + 0.5) - 0.5))) * clamp(1.6 - soft * 3.5, 0.0, 1.0);
}

// Rows of equal pieces, each row shifted against the next.
struct Rows
{
    vec2 size;
    float joint;
    float variety;
};

const Rows tiles = Rows(vec2(0.3, 0.34), 0.22, 0.7);
const Rows stones = Rows(vec2(0.62, 0.31), 0.16, 0.5);
const Rows boards = Rows(vec2(4.0, 0.24), 0.25, 0.5);

// What the pieces and their joints leave of the light.
float shadeOf(Rows rows, vec2 at)
{
    vec2 piece = at / rows.size;
    piece.x += 0.5 * mod(floor(piece.y), 2.0);
    float each = texelAt(_GrainTex, floor(piece) * vec2(0.137, 0.291) + 0.5).g - 0.5;
    float near = clamp(1.6 - fwidth(piece.y) * 2.5, 0.0, 1.0);
    return (1.0 + each * rows.variety * near) * (1.0 - rows.joint * max(gap(piece.x, 0.04), gap(piece.y, 0.06)));
}

// Software rasterisers run every branch, so the patterns choose parameters and share their texture samples.
vec4 fragment()
{
    int pattern = int(floor(uv.x / 1000.0 + 0.5));
    vec2 at = vec2(uv.x - float(pattern) * 1000.0, uv.y);
    float upright = 1.0 - abs(normalize(normal).y);
    bool isRoof = pattern == 1 && upright > 0.03 && upright < 0.95, isMottled = pattern == 4;
    vec2 grain = texture(_GrainTex, at * (isMottled ? 0.55 : 0.13)).rg;
    float shade = isMottled ? 0.72 + 0.56 * grain.g : 0.92 + 0.16 * grain.r;
    if (isRoof || pattern == 2 || pattern == 3)
        shade *= shadeOf(isRoof ? tiles : pattern == 2 ? stones : boards, pattern == 3 ? at.yx : at);
    if (isRoof)
        shade *= 0.94 + 0.12 * fract(at.y / tiles.size.y);
    return vec4(mix(_SceneFogColor, lit(color.rgb * shade), clearness), 1.0);
}
