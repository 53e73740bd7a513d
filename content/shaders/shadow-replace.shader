// What casts a shadow draws it into the shadow texture, as seen by the light.
name: ShadowReplace

[pass]
vec4 fragment()
{
    // Wrecks sink into the ground, and their shadows with them.
    if (worldPos.y < -0.05)
        discard;
    return vec4(1.0);
}
