// The texture in greyscale. Widgets set their own colour to black with it, so only its alpha counts.
name: Unlit/Transparent Colored Gray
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
    vec4 result = texture(_MainTex, uv);
    return vec4(vec3(brightness(result.rgb)), result.a * color.a * _Color.a * panelAlpha());
}
