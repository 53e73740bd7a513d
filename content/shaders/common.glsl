// Every program begins with this text: what the engine tells it, the way of a vertex to the screen, and light, air, shadow
// and world bend. README.md beside this file says how a shader is written.

uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1.0);
uniform vec4 _Tiling = vec4(1.0, 1.0, 0.0, 0.0);   // how often the texture repeats, and its shift
uniform float _Time;                               // seconds of game time
uniform vec3 _CameraPosition;
uniform vec2 _TargetSize;                          // of what is drawn into, in pixels

uniform vec3 _SunDirection;                        // the way its light goes
uniform vec3 _SunColor;
uniform vec3 _SkyLight;
uniform vec4 _Air;                                 // fog: mode (0 has none), density, start, end
uniform vec3 _AirColor;

uniform vec3 _BendPivot;
uniform vec4 _Bend;                                // strength and beginning along x, then along z

// How far the world bend lifts a point; WorldBend.Displace computes the same.
float bend(vec3 point)
{
    vec2 beyond = max(abs(point.xz - _BendPivot.xz) - _Bend.yw, 0.0);
    return dot(_Bend.xz, beyond * beyond);
}

uniform float _ShadowHight;                        // of the plane that flat shadows lie in
uniform vec3 _ShadowLightDir = vec3(0.4, -1.0, 0.3);
uniform float _Deepness = 0.35;                    // how dark they are

// Where the shadow of a point falls on the plane of flat shadows.
vec3 shadowOf(vec3 point)
{
    float above = max(point.y - _ShadowHight, 0.0);
    return vec3(point.xz + _ShadowLightDir.xz * (above / max(abs(_ShadowLightDir.y), 0.01)), _ShadowHight).xzy;
}

#ifdef VERTEX

layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec3 vertexNormal;         // as the mesh has it, whatever it means there
layout(location = 2) in vec2 vertexUv;
layout(location = 3) in vec4 vertexColour;
layout(location = 4) in vec4 vertexTangent;
layout(location = 5) in ivec4 vertexBones;
layout(location = 6) in vec4 vertexWeights;

uniform samplerBuffer _Matrices;                   // three rows each
uniform isamplerBuffer _Instances;                 // where each one's matrices begin
uniform int _FirstInstance;
uniform int _Corners;                              // 0 placed by a matrix, 1 by bones, 2 the corners of a whole picture, 3 particles
uniform int _Bends;
uniform mat4 _WorldToClip;

out vec2 uv;
out vec4 colour;
out vec3 normal;                                   // in the world, of any length
out vec3 place;                                    // in the world, before it is bent

vec3 origin;                                       // where the object stands
bool hidden = false;                               // set it to leave the vertex's triangles out

void vertex();

uniform float _OnScreen;                           // 1 for widgets that a screen's root holds, not the world

// Widgets keep to whole pixels on the screen, where their edges and letters are sharp, and are hidden by nothing but later
// widgets: so they lie on the camera's near plane. What sets them apart comes as their normal: see WidgetBatch.
void placeWidget()
{
    bool isUpright = vertexNormal.x > 7.5;
    normal = vec3(isUpright ? vertexNormal.x - 8.0 : vertexNormal.x, vertexNormal.yz);
    if (_OnScreen == 0.0)
        return;
    vec2 scale = vec2(_WorldToClip[0][0], _WorldToClip[1][1]);
    if (isUpright)
    {
        // All corners of a letter move as its first one does: else some letters would come out a pixel wider.
        int start = texelFetch(_Instances, _FirstInstance + gl_InstanceID).r;
        vec4 first = vec4(vertexPosition.xy - vertexNormal.yz, vertexPosition.z, 1.0);
        vec2 corner = vec2(dot(texelFetch(_Matrices, start), first), dot(texelFetch(_Matrices, start + 1), first));
        vec2 pixel = (scale * corner + _WorldToClip[3].xy) * 0.5 * _TargetSize + _TargetSize * 0.5;
        // Halves are common, so the border lies beside them.
        place.xy += (floor(pixel + 0.47) - pixel) * 2.0 / (_TargetSize * scale);
    }
    place.z = (-0.999 - _WorldToClip[3][2]) / _WorldToClip[2][2];
}

uniform float _ChunkSize;                          // set for decoration, which only the chunk under the camera has
uniform vec2 _CameraToRig = vec2(100.0);

// Things on the map. Decoration is exchanged when the camera crosses into the next chunk: so that nobody sees it jump, it
// sinks into the ground on the way there.
void placeMapThing()
{
    hidden = colour.a <= 0.0;
    if (_ChunkSize == 0.0)
        return;
    vec2 inside = (0.5 - abs(fract((_BendPivot.xz + _CameraToRig) / _ChunkSize + 0.5) - 0.5)) * _ChunkSize;
    float grown = smoothstep(4.0, 56.0, min(inside.x, inside.y));
    place.y = place.y * grown - 0.5 * (1.0 - grown);
    hidden = hidden || grown < 0.1;
}

void findPlace()
{
    int start = texelFetch(_Instances, _FirstInstance + gl_InstanceID).r;
    vec4 x = vec4(0.0), y = vec4(0.0), z = vec4(0.0);
    if (_Corners == 1)
    {
        for (int i = 0; i < 4; i++)
        {
            if (vertexWeights[i] == 0.0)
                continue;
            int bone = start + vertexBones[i] * 3;
            x += texelFetch(_Matrices, bone) * vertexWeights[i];
            y += texelFetch(_Matrices, bone + 1) * vertexWeights[i];
            z += texelFetch(_Matrices, bone + 2) * vertexWeights[i];
        }
    }
    else
    {
        x = texelFetch(_Matrices, start);
        y = texelFetch(_Matrices, start + 1);
        z = texelFetch(_Matrices, start + 2);
    }
    uv = vertexUv;
    colour = vertexColour;
    if (_Corners == 3)
    {
        vec4 part = texelFetch(_Matrices, start + 4);
        uv = part.xy + uv * part.zw;
        colour *= texelFetch(_Matrices, start + 3);
    }
    vec4 point = vec4(vertexPosition, 1.0);
    place = vec3(dot(x, point), dot(y, point), dot(z, point));
    normal = vec3(dot(x.xyz, vertexNormal), dot(y.xyz, vertexNormal), dot(z.xyz, vertexNormal));
    origin = vec3(x.w, y.w, z.w);
}

void main()
{
    if (_Corners == 2)
    {
        uv = vec2((gl_VertexID << 1) & 2, gl_VertexID & 2);
        colour = vec4(1.0);
        normal = vec3(0.0);
        place = vec3(0.0);
        gl_Position = vec4(uv * 2.0 - 1.0, 0.0, 1.0);
        return;
    }
    findPlace();
    uv = uv * _Tiling.xy + _Tiling.zw;
    vertex();
    vec3 seen = place;
    if (_Bends != 0)
        seen.y += bend(place);
    gl_Position = hidden ? vec4(0.0, 0.0, 2.0, 1.0) : _WorldToClip * vec4(seen, 1.0);
}

#else

in vec2 uv;
in vec4 colour;
in vec3 normal;
in vec3 place;
out vec4 pixel;

vec4 fragment();

// Widgets: the panel that draws them fades and cuts them.
uniform sampler2D _GlyphTex;                       // a sheet of letters in each channel
uniform float _PanelAlpha = 1.0;
uniform mat4 _WorldToClipArea;                     // from -1 to 1 over what the panel shows
uniform vec2 _ClipEdges;                           // how many soft edges go into half of that; 0 cuts nothing
uniform sampler2D _MaskTex;
uniform mat4 _WorldToMask;
uniform vec4 _MaskPart;                            // of the texture: place and size; 0 has no mask

float shownByPanel()
{
    float shown = _PanelAlpha;
    if (_ClipEdges.x > 0.0)
    {
        vec2 inside = clamp((1.0 - abs((_WorldToClipArea * vec4(place, 1.0)).xy)) * _ClipEdges, 0.0, 1.0);
        shown *= inside.x * inside.y;
    }
    if (_MaskPart.z > 0.0)
    {
        vec2 at = (_WorldToMask * vec4(place, 1.0)).xy * 0.5 + 0.5;
        bool isInside = at == clamp(at, 0.0, 1.0);
        shown *= isInside ? textureLod(_MaskTex, _MaskPart.xy + at * _MaskPart.zw, 0.0).a : 0.0;
    }
    return shown;
}

// Where its picture comes from: see WidgetSource.
vec4 widget()
{
    vec4 seen = colour;
    if (normal.x < 0.5)
        seen *= texture(_MainTex, uv);
    else if (normal.x < 4.5)
        seen.a *= texture(_GlyphTex, uv)[int(normal.x - 0.5)];
    else if (normal.x > 5.5)
        seen *= texture(_MainTex, uv) * vec4(1.0, 1.0, 1.0, texture(_MainTex, normal.yz).a);
    return vec4(seen.rgb, seen.a * shownByPanel());
}

// A surface under sun and sky. Its shaded side keeps some shape instead of turning flat.
vec3 lit(vec3 surface)
{
    vec3 n = normalize(normal);
    float facing = dot(n, -_SunDirection) * 0.5 + 0.5;
    float sky = 0.85 + 0.15 * n.y;
    return surface * (_SkyLight * sky + _SunColor * facing * facing);
}

// What the air between it and the camera leaves of a colour.
vec3 airy(vec3 seen)
{
    int mode = int(_Air.x);
    if (mode == 0)
        return seen;
    float away = distance(place, _CameraPosition), dense = away * _Air.y;
    float clear = mode == 1 ? (_Air.w - away) / max(_Air.w - _Air.z, 0.001) : exp(mode == 2 ? -dense : -dense * dense);
    return mix(_AirColor, seen, clamp(clear, 0.0, 1.0));
}

// The same for the map, whose air thickens evenly and has a colour of its own.
uniform float _FogLineMax = 150.0;
uniform vec3 _FogColor = vec3(0.7, 0.8, 0.9);

vec3 hazy(vec3 seen)
{
    float away = clamp(distance(place, _CameraPosition) / max(_FogLineMax, 0.001), 0.0, 1.0);
    return mix(seen, _FogColor, away * away * away);
}

// Things on the map. The green of their vertex colours is a shade: 1 is plain, what lies above 1 counts from there.
vec3 mapThing(vec3 surface)
{
    float shade = clamp(colour.g > 1.0 ? colour.g - 1.0 : colour.g, 0.0, 1.5);
    return hazy(lit(surface * shade));
}

float brightness(vec3 seen) { return dot(seen, vec3(0.299, 0.587, 0.114)); }

// The picture around this pixel along one direction, near ones more.
vec3 blurred(vec2 direction)
{
    vec2 pixel = direction / vec2(textureSize(_MainTex, 0));
    vec3 sum = texture(_MainTex, uv).rgb * 0.204;
    sum += (texture(_MainTex, uv + pixel * 1.407).rgb + texture(_MainTex, uv - pixel * 1.407).rgb) * 0.304;
    sum += (texture(_MainTex, uv + pixel * 3.294).rgb + texture(_MainTex, uv - pixel * 3.294).rgb) * 0.094;
    return sum;
}

// Lamp light on a patch of ground: it fades towards the patch's edge, and most away from where it shines.
vec4 maskLight(vec4 light)
{
    float edge = clamp(1.0 - length(uv - 0.5) * 2.0, 0.0, 1.0);
    return vec4(colour.rgb * (0.75 + 0.25 * light.w), edge * edge * colour.a);
}

void main()
{
    pixel = fragment();
}

#endif
