name: MaskReplace
tag: Light
queue: 3000
blend: add
cull: none
depth: test

[vertex]
out vec4 light;
void vertex() { light = vertexTangent; }

[pass]
in vec4 light;

vec4 fragment() { return maskLight(light); }
