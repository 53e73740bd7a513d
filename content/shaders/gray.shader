name: tarsk/ImageEffect/Gray
depth: none

[pass]
uniform float _LuminosityAmount = 1.0;

vec4 fragment()
{
    vec3 seen = texture(_MainTex, uv).rgb;
    return vec4(mix(seen, vec3(brightness(seen)), _LuminosityAmount), 1.0);
}
