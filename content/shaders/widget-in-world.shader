name: Widget In World
tag: Transparent
queue: 3000
blend: alpha
cull: none
depth: test
bends: yes

[vertex]
void vertex() { widgetVertex(); }

[pass]
vec4 fragment() { return widget(); }
