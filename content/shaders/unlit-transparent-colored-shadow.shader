// Only the silhouette of a texture, dark and soft.
name: Unlit/Transparent Colored Shadow
tag: Transparent
queue: 3000
blend: alpha
cull: none
depth: test

[vertex]
void vertex() { widgetVertex(); }

[pass]
vec4 fragment()
{
    return vec4(vec3(0.0), texture(_MainTex, uv).a * color.a * _Color.a * 0.4 * panelAlpha());
}
