// A ring on the ground around a building, with dashes that circle it. uv runs from -1 to 1.
name: tarsk/Terrain/Aura
tag: Transparent
queue: 2850
blend: alpha
depth: test
bends: yes

[pass]
vec4 fragment()
{
    float away = length(uv), soft = fwidth(away);
    float dashes = smoothstep(-0.5, -0.2, sin(atan(uv.y, uv.x) * 12.0 + _Time * 2.0));
    float ring = 1.0 - smoothstep(0.022, 0.022 + soft, abs(away - 0.95));
    float glow = smoothstep(0.55, 0.9, away) * (1.0 - smoothstep(0.9, 0.9 + soft, away)) * (0.4 + 0.1 * sin(_Time * 2.5));
    return vec4(applyMapFog(_Color.rgb), max(ring * dashes * 0.95, glow));
}
