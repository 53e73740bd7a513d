name: Unlit/Transparent Colored
tag: Transparent
queue: 3000
blend: alpha
cull: none
depth: test

[pass]
vec4 fragment()
{
    return texture(_MainTex, uv) * colour * _Color;
}
