name: tarsk/ImageEffect/Gray
depth: none

[pass]
uniform float _LuminosityAmount = 1.0;

vec4 fragment()
{
    vec3 result = texture(_MainTex, uv).rgb;
    return vec4(mix(result, vec3(brightness(result)), _LuminosityAmount), 1.0);
}
