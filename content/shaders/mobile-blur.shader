// Pass 0 blurs a small render target, pass 1 upscales it to a large one without showing its pixels.
name: Hidden/MobileBlur
depth: none

[pass]
vec4 fragment()
{
    vec2 pixel = 1.0 / vec2(textureSize(_MainTex, 0));
    vec3 sum = vec3(0.0);
    for (int i = 0; i < 9; i++)
        sum += texture(_MainTex, uv + vec2(i % 3 - 1, i / 3 - 1) * pixel * 1.5).rgb;
    return vec4(sum / 9.0, 1.0);
}

[pass]
vec4 fragment()
{
    vec2 pixel = 1.0 / vec2(textureSize(_MainTex, 0));
    vec3 sum = texture(_MainTex, uv).rgb * 0.25;
    for (int i = 0; i < 4; i++)
        sum += (texture(_MainTex, uv + vec2(i & 1, i >> 1) * pixel - 0.5 * pixel).rgb) * 0.1875;
    return vec4(sum, 1.0);
}
