// What casts a shadow draws it into the shadow texture, as seen by the light.
name: ShadowReplace

[pass]
vec4 fragment()
{
    return vec4(1.0);
}
