// A soft dark spot below a unit, drawn before the effects above it.
name: Blob Shadow
tag: Transparent
queue: 2410
blend: alpha
depth: test

[pass]
vec4 fragment()
{
    return vec4(_Color.rgb, _Color.a * smoothstep(0.0, 1.0, color.a));
}
