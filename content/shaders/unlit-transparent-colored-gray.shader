// The same picture without its colours. Widgets turn their own colour black with it, so only its alpha counts.
name: Unlit/Transparent Colored Gray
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
    vec4 seen = texture(_MainTex, uv);
    return vec4(vec3(brightness(seen.rgb)), seen.a * colour.a * _Color.a * shownByPanel());
}
