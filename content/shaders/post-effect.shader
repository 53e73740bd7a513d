// The image effects of a scene's main camera; code picks the passes by number.
name: PostEffect
depth: none

// 0: colour grading
[pass]
resolves: yes
uniform vec4 _ColorBoost = vec4(1.0, 1.0, 0.0, 0.0);   // brightness, contrast, vibrance, grey

vec4 fragment()
{
    vec3 result = sourcePixel().rgb * _ColorBoost.x;
    result = (result - 0.5) * _ColorBoost.y + 0.5;
    float light = brightness(result);
    float strong = max(result.r, max(result.g, result.b)) - min(result.r, min(result.g, result.b));
    result = mix(vec3(light), result, 1.0 + _ColorBoost.z * 0.35 * (1.0 - clamp(strong, 0.0, 1.0)));
    return vec4(mix(result, vec3(light), _ColorBoost.w), 1.0);
}

// 1: box blur along one direction
[pass]
uniform vec2 _BlurOffsets;

vec4 fragment()
{
    vec2 pixel = _BlurOffsets / vec2(textureSize(_MainTex, 0));
    vec3 sum = vec3(0.0);
    for (int i = -3; i <= 3; i++)
        sum += texture(_MainTex, uv + pixel * float(i)).rgb;
    return vec4(sum / 7.0, 1.0);
}

// 2: the same, Gaussian
[pass]
uniform vec2 _BlurOffsets;

vec4 fragment()
{
    return vec4(blurred(_BlurOffsets), 1.0);
}

// 3: the bloom's blur
[pass]
uniform vec2 _BlurOffsets;

vec4 fragment()
{
    return vec4(blurred(_BlurOffsets * 1.5), 1.0);
}

// 4: the bloom's threshold
[pass]
uniform float _BloomThreshold = 0.4;
uniform float _BloomIntensity = 0.5;
uniform vec4 _BloomTint = vec4(1.0);

vec4 fragment()
{
    vec3 result = texture(_MainTex, uv).rgb;
    return vec4(max(result - _BloomThreshold, 0.0) / (1.0 - _BloomThreshold) * _BloomIntensity * _BloomTint.rgb, 1.0);
}

// 5: the image with its bloom
[pass]
uniform sampler2D _BloomTex;

vec4 fragment()
{
    vec3 result = texture(_MainTex, uv).rgb, glow = texture(_BloomTex, uv).rgb;
    return vec4(1.0 - (1.0 - result) * (1.0 - clamp(glow, 0.0, 1.0)), 1.0);
}

// 6: the image where the mask is light
[pass]
vec4 fragment()
{
    vec3 mask = texture(_MaskTex, uv).rgb;
    return vec4(texture(_MainTex, uv).rgb * (0.5 + mask), clamp(max(mask.r, max(mask.g, mask.b)), 0.0, 1.0));
}

// 7: the graded image with the masked one over it
[pass]
uniform sampler2D _Mask_Blend_Tex;

vec4 fragment()
{
    vec4 masked = texture(_Mask_Blend_Tex, uv);
    return vec4(mix(texture(_MainTex, uv).rgb, masked.rgb, masked.a), 1.0);
}

// 8: a burnt-out city: ashen, reddish, dark at the edges
[pass]
vec4 fragment()
{
    vec3 result = texture(_MainTex, uv).rgb;
    vec3 ashen = mix(result, vec3(brightness(result)), 0.65) * vec3(1.08, 0.88, 0.78);
    return vec4(ashen * (1.0 - 0.9 * pow(length(uv - 0.5), 2.0)), 1.0);
}
