name: Unlit/Transparent Colored
tag: Transparent
queue: 3000
blend: alpha
cull: none
depth: test

[vertex]
void vertex() { placeWidget(); }

[pass]
vec4 fragment()
{
    vec4 seen = texture(_MainTex, uv) * colour * _Color;
    return vec4(seen.rgb, seen.a * shownByPanel());
}
