// A patch of lamp light. Vertex colours carry its colour and strength, tangents where the lamp hangs.
name: Light Mask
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
