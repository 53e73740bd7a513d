name: Map Flag
tag: Transparent
queue: 2970
blend: alpha
cull: none
depth: none
bends: yes

[pass]
vec4 fragment() { return texture(_MainTex, uv) * color; }
