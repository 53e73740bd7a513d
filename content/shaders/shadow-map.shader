// Projects the shadow texture onto the ground. The texture has no depth: only ground may receive it.
name: ShadowMap
queue: 2400
blend: multiply
depth: test

[pass]
vec4 fragment() { return vec4(shadowLight(shadowCoordinates(worldPos)), 1.0); }
