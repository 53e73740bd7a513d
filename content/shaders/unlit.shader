name: Unlit

[pass]
vec4 fragment()
{
    return vec4((texture(_MainTex, uv) * color * _Color).rgb, 1.0);
}
