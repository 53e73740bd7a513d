// A projector's texture with colour and alpha: marks and lines on the ground.
name: Projected/Colored
queue: 2400
blend: alpha
depth: test
clips: yes

[vertex]
uniform mat4 _Projector;
uniform vec4 _Painted = vec4(0.0, 0.0, 1.0, 1.0);   // the lowest and highest UV at which the texture isn't clear
out vec3 projected;

// A mark covers little of the ground that receives it: the rest is cut away before it is rasterised.
void vertex()
{
    vec4 clip = _Projector * vec4(worldPos, 1.0);
    projected = vec3((clip.xy + clip.w) * 0.5, clip.w);
    gl_ClipDistance[0] = projected.x - _Painted.x * clip.w;
    gl_ClipDistance[1] = projected.y - _Painted.y * clip.w;
    gl_ClipDistance[2] = _Painted.z * clip.w - projected.x;
    gl_ClipDistance[3] = _Painted.w * clip.w - projected.y;
}

[pass]
in vec3 projected;

vec4 fragment() { return textureProj(_MainTex, projected) * _Color; }
