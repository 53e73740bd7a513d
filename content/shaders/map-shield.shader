// A dome of light over a protected building: clear in the middle, bright at its rim, with a band that rises.
name: tarsk/Terrain/Shield
tag: Transparent
queue: 3000
blend: alpha
depth: test
bends: yes

[pass]
vec4 fragment()
{
    vec3 n = normalize(normal), toCamera = normalize(_CameraPosition - worldPos);
    float rim = pow(1.0 - clamp(dot(n, toCamera), 0.0, 1.0), 2.0);
    float foot = 1.0 - smoothstep(0.0, 0.14, n.y);
    float band = 1.0 - smoothstep(0.0, 0.07, abs(fract(n.y * 0.5 - _Time * 0.16) - 0.5));
    float gleam = pow(max(dot(reflect(_SunDirection, n), toCamera), 0.0), 40.0);
    float alpha = 0.14 + rim * 0.85 + foot * 0.55 + band * 0.16 + gleam * 0.4;
    return vec4(applyMapFog(mix(_Color.rgb, vec3(1.0), rim * 0.45 + gleam * 0.8)), min(alpha, 0.9));
}
