// As ShadowReplace, but whatever flies casts its shadow as if it stood on the ground.
name: ShadowReplaceIgnore

[vertex]
void vertex() { worldPos.y -= max(origin.y, 0.0); }

[pass]
vec4 fragment()
{
    return vec4(1.0);
}
