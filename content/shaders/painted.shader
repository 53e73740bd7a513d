// Models out of coloured faces, with a pattern on each so that they don't look flat from near: tiles on roofs, stones and
// boards in walls. Where a pattern would be finer than a pixel, it fades. uv is a position on the face, in units; the
// thousands in it select the pattern.
name: Painted
mips: nearest

[vertex]
out vec2 piece;                    // the position among the pattern's pieces, which lie in rows
flat out vec4 look;                // how much grain and pieces vary, how dark joints are, how much a row shades the next

void vertex()
{
    int pattern = int(floor(uv.x / 1000.0 + 0.5));
    vec2 at = vec2(uv.x - float(pattern) * 1000.0, uv.y);
    float upright = 1.0 - abs(normalize(normal).y);
    bool isRoof = pattern == 1 && upright > 0.03 && upright < 0.95, isStone = pattern == 2, isBoards = pattern == 3;
    uv = at * (pattern == 4 ? 0.55 : 0.13);
    // Not by isRoof: on a curved roof that differs between a triangle's vertices.
    piece = pattern == 1 ? at / vec2(0.3, 0.34) : isStone ? at / vec2(0.62, 0.31) : at.yx / vec2(4.0, 0.24);
    look = isRoof ? vec4(0.16, 0.26, 0.22, 0.12) : isStone ? vec4(0.16, 0.19, 0.16, 0.0) : isBoards ? vec4(0.16, 0.19, 0.25, 0.0) :
        vec4(pattern == 4 ? 0.56 : 0.16, 0.0, 0.0, 0.0);
    color.rgb *= lightOn(normal);
    addSceneFog();
}

[pass]
in vec2 piece;
flat in vec4 look;
uniform bool _IsSmooth;                             // for models that have no pattern anywhere
uniform sampler2D _GrainTex;

vec4 fragment()
{
    if (_IsSmooth)
        return vec4(color.rgb + haze, 1.0);
    vec2 shifted = vec2(piece.x + 0.5 * floor(piece.y), piece.y), soft = fwidth(piece);
    vec2 toJoint = abs(fract(shifted + 0.5) - 0.5) - vec2(0.04, 0.06);
    vec2 joints = clamp(1.0 - toJoint / (soft + 0.02), 0.0, 1.0) * clamp(1.6 - soft * 3.5, 0.0, 1.0);
    float each = (randomIn(shifted).r - 0.5) * clamp(1.6 - soft.y * 2.5, 0.0, 1.0);
    float grain = texture(_GrainTex, uv).g - 0.5;
    float shade = (1.0 + look.x * grain + look.y * each) * (1.0 - look.z * max(joints.x, joints.y) + look.w * (fract(piece.y) - 0.5));
    return vec4(color.rgb * shade + haze, 1.0);
}
