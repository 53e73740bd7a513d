name: Unlit/Transparent Colored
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
    vec4 result = texture(_MainTex, uv) * color * _Color;
    return vec4(result.rgb, result.a * panelAlpha());
}
