// The mask camera: everything is dark and hides what lies behind it, only lights are not.
name: MaskReplace

[pass]
vec4 fragment()
{
    return vec4(0.0, 0.0, 0.0, 1.0);
}
