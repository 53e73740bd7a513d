name: Widget
tag: Transparent
queue: 3000
blend: alpha
cull: none
depth: test

[vertex]
void vertex() { widgetVertex(); }

[pass]
vec4 fragment() { return widget(); }
