// Prepended to every program: the engine's uniforms, the vertex transform, and helpers for lighting, fog, shadows
// and world bend. README.md beside this file says how a shader is written.

uniform sampler2D _MainTex;
uniform vec4 _Color = vec4(1.0);
uniform vec4 _Tiling = vec4(1.0, 1.0, 0.0, 0.0);   // UV scale and offset
uniform float _Time;                               // seconds of game time
uniform vec3 _CameraPosition;
uniform vec2 _TargetSize;                          // of the render target, in pixels

uniform vec3 _SunDirection;                        // the direction in which its light travels
uniform vec3 _SunColor;
uniform vec3 _SkyLight;
uniform vec4 _SceneFog;                            // mode (0 is off), density, start, end
uniform vec3 _SceneFogColor;

uniform vec3 _BendPivot;
uniform vec4 _Bend;                                // strength and start distance along x, then along z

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

// How much of a point's colour the scene's fog lets through.
float clearnessAt(vec3 point)
{
    int mode = int(_SceneFog.x);
    if (mode == 0)
        return 1.0;
    float away = distance(point, _CameraPosition), dense = away * _SceneFog.y;
    float clear = mode == 1 ? (_SceneFog.w - away) / max(_SceneFog.w - _SceneFog.z, 0.001) : exp(mode == 2 ? -dense : -dense * dense);
    return clamp(clear, 0.0, 1.0);
}

// How much the map's fog hides of a point: it has a falloff and a colour of its own.
uniform float _FogLineMax = 150.0;
uniform vec3 _FogColor = vec3(0.7, 0.8, 0.9);

float mapFogAt(vec3 point)
{
    float away = clamp(distance(point, _CameraPosition) / max(_FogLineMax, 0.001), 0.0, 1.0);
    return away * away * away;
}

// From 0 at one value to 1 at another: smoothstep at half the cost, where the corners don't show.
float ramp(float from, float to, float value) { return clamp((value - from) * (1.0 / (to - from)), 0.0, 1.0); }

// How much of the sun a surface gets. Its shaded side keeps some shape instead of turning flat.
float sunOn(vec3 direction)
{
    float facing = dot(normalize(direction), -_SunDirection) * 0.5 + 0.5;
    return facing * facing;
}

vec3 lightOn(vec3 direction) { return _SkyLight * (0.85 + 0.15 * normalize(direction).y) + _SunColor * sunOn(direction); }

uniform bool _HasProjector;                        // for a shader that "receives" one: its uniforms are set
uniform mat4 ShadowMatrix;                         // from world space to the clip space of the light's orthographic camera
uniform float _Strength = 0.0218;                  // a sixteenth of a full shadow's darkness

// Where a point lies in the shadow texture, and in z how dark a shadow is there.
vec3 shadowCoordinates(vec3 point)
{
    float near = 1.0 - clamp(distance(point, _CameraPosition) / _FogLineMax, 0.0, 1.0);
    return vec3((ShadowMatrix * vec4(point, 1.0)).xy * 0.5 + 0.5, 16.0 * _Strength * smoothstep(0.0, 0.3, near));
}

#ifdef VERTEX

layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec3 vertexNormal;         // unchanged: some meshes pack other data into it
layout(location = 2) in vec2 vertexUv;
layout(location = 3) in vec4 vertexColor;
layout(location = 4) in vec4 vertexTangent;
layout(location = 5) in ivec4 vertexBones;
layout(location = 6) in vec4 vertexWeights;

uniform samplerBuffer _Matrices;                   // three rows each
uniform isamplerBuffer _Instances;                 // each instance's offset in _Matrices
uniform int _FirstInstance;
const int vertexMode = VERTEX_MODE;                // 0 rigid, 1 skinned, 2 full-screen triangle, 3 particles
uniform int _Bends;
uniform mat4 _WorldToClip;

out vec2 uv;
out vec4 color;
out vec3 normal;                                   // in world space, not normalized
out vec3 worldPos;                                 // before the world bend
out vec3 haze;                                     // the light that fog adds: see addFog

vec3 origin;                                       // the object's world position
bool hidden = false;                               // set it to discard the vertex's triangles

void vertex();

// Fog for finely divided meshes: it dims the vertex colour, and the fragment adds the haze.
void addFog(vec3 fogColor, float amount)
{
    color.rgb *= 1.0 - amount;
    haze = fogColor * amount;
}

void addSceneFog() { addFog(_SceneFogColor, 1.0 - clearnessAt(worldPos)); }

// The green of a map object's vertex colours is a brightness factor; values above 1 are offset by 1.
void shadeMapObject()
{
    float shade = clamp(color.g > 1.0 ? color.g - 1.0 : color.g, 0.0, 1.5);
    color = vec4(shade * lightOn(normal), color.a) * _Color;
    addFog(_FogColor, mapFogAt(worldPos));
}

uniform float _OnScreen;                           // 1 for widgets under a UI root, 0 in the world

// Widgets snap to whole pixels on the screen, where their edges and glyphs are sharp, and are hidden by nothing but later
// widgets: so they lie on the camera's near plane. Their per-quad data is packed into the normal: see WidgetBatch.
void widgetVertex()
{
    hidden = color.a < 0.0;
    bool isAxisAligned = vertexNormal.x > 7.5;
    normal = vec3(isAxisAligned ? vertexNormal.x - 8.0 : vertexNormal.x, vertexNormal.yz);
    if (_OnScreen == 0.0)
        return;
    vec2 scale = vec2(_WorldToClip[0][0], _WorldToClip[1][1]);
    if (isAxisAligned)
    {
        // All vertices of a glyph move as its first one does: else some glyphs would come out a pixel wider.
        int start = texelFetch(_Instances, _FirstInstance + gl_InstanceID).r;
        vec4 first = vec4(vertexPosition.xy - vertexNormal.yz, vertexPosition.z, 1.0);
        vec2 corner = vec2(dot(texelFetch(_Matrices, start), first), dot(texelFetch(_Matrices, start + 1), first));
        vec2 pixel = (scale * corner + _WorldToClip[3].xy) * 0.5 * _TargetSize + _TargetSize * 0.5;
        // Half pixels are common, so the rounding threshold avoids them.
        worldPos.xy += (floor(pixel + 0.47) - pixel) * 2.0 / (_TargetSize * scale);
    }
    worldPos.z = (-0.999 - _WorldToClip[3][2]) / _WorldToClip[2][2];
}

uniform float _ChunkSize;                          // set for decoration, which only the chunk under the camera has
uniform vec2 _CameraToRig = vec2(100.0);

// Objects on the map. Decoration is replaced when the camera crosses into the next chunk: so that it doesn't pop, it
// sinks into the ground on the way there.
void mapObjectVertex()
{
    hidden = color.a <= 0.0;
    if (_ChunkSize == 0.0)
        return;
    vec2 inside = (0.5 - abs(fract((_BendPivot.xz + _CameraToRig) / _ChunkSize + 0.5) - 0.5)) * _ChunkSize;
    float grown = smoothstep(4.0, 56.0, min(inside.x, inside.y));
    worldPos.y = worldPos.y * grown - 0.5 * (1.0 - grown);
    hidden = hidden || grown < 0.1;
}

void transformVertex()
{
    int start = texelFetch(_Instances, _FirstInstance + gl_InstanceID).r;
    vec4 x = vec4(0.0), y = vec4(0.0), z = vec4(0.0);
    if (vertexMode == 1)
    {
        // Most vertices have one bone. A counted loop would be unrolled, and a software rasteriser would fetch all four.
        vec4 weights = vertexWeights;
        ivec4 bones = vertexBones;
        do
        {
            int bone = start + (weights.x == 0.0 ? 0 : bones.x * 3);
            x += texelFetch(_Matrices, bone) * weights.x;
            y += texelFetch(_Matrices, bone + 1) * weights.x;
            z += texelFetch(_Matrices, bone + 2) * weights.x;
            weights = vec4(weights.yzw, 0.0);
            bones = bones.yzwx;
        }
        while (weights != vec4(0.0));
    }
    else
    {
        x = texelFetch(_Matrices, start);
        y = texelFetch(_Matrices, start + 1);
        z = texelFetch(_Matrices, start + 2);
    }
    uv = vertexUv;
    color = vertexColor;
    if (vertexMode == 3)
    {
        vec4 uvRect = texelFetch(_Matrices, start + 4);
        uv = uvRect.xy + uv * uvRect.zw;
        color *= texelFetch(_Matrices, start + 3);
    }
    vec4 point = vec4(vertexPosition, 1.0);
    worldPos = vec3(dot(x, point), dot(y, point), dot(z, point));
    normal = vec3(dot(x.xyz, vertexNormal), dot(y.xyz, vertexNormal), dot(z.xyz, vertexNormal));
    origin = vec3(x.w, y.w, z.w);
}

void main()
{
    haze = vec3(0.0);
    if (vertexMode == 2)
    {
        uv = vec2((gl_VertexID << 1) & 2, gl_VertexID & 2);
        color = vec4(1.0);
        normal = vec3(0.0);
        worldPos = vec3(0.0);
        gl_Position = vec4(uv * 2.0 - 1.0, 0.0, 1.0);
        return;
    }
    transformVertex();
    uv = uv * _Tiling.xy + _Tiling.zw;
    vertex();
    vec3 bent = worldPos;
    if (_Bends != 0)
        bent.y += bend(worldPos);
    gl_Position = hidden ? vec4(0.0, 0.0, 2.0, 1.0) : _WorldToClip * vec4(bent, 1.0);
}

#else

in vec2 uv;
in vec4 color;
in vec3 normal;
in vec3 worldPos;
in vec3 haze;
out vec4 pixel;

vec4 fragment();

// Widgets: the panel that draws them fades and clips them.
uniform sampler2D _GlyphTex;                       // a sheet of glyphs in each channel
uniform float _PanelAlpha = 1.0;
uniform mat4 _WorldToClipArea;                     // from -1 to 1 over what the panel shows
uniform vec2 _ClipEdges;                           // how many soft edges go into half of that; 0 disables clipping
uniform bool _HasPanelMask;
uniform bool _HasMaskedQuads;
uniform sampler2D _MaskTex;
uniform mat4 _WorldToMask;
uniform vec4 _MaskRect;                            // UV offset and size

float panelAlpha()
{
    float shown = _PanelAlpha;
    if (_ClipEdges.x > 0.0)
    {
        vec2 inside = clamp((1.0 - abs((_WorldToClipArea * vec4(worldPos, 1.0)).xy)) * _ClipEdges, 0.0, 1.0);
        shown *= inside.x * inside.y;
    }
    if (_HasPanelMask)
    {
        vec2 at = (_WorldToMask * vec4(worldPos, 1.0)).xy * 0.5 + 0.5;
        bool isInside = at == clamp(at, 0.0, 1.0);
        shown *= isInside ? textureLod(_MaskTex, _MaskRect.xy + at * _MaskRect.zw, 0.0).a : 0.0;
    }
    return shown;
}

// A widget's colour. What it samples is in normal.x: see WidgetSource.
vec4 widget()
{
    vec4 result = color, sprite = texture(_MainTex, uv);
    if (normal.x < 0.5)
        result *= sprite;
    else if (normal.x < 4.5)
        result.a *= texture(_GlyphTex, uv)[int(normal.x - 0.5)];
    else if (_HasMaskedQuads && normal.x > 5.5)
        result *= sprite * vec4(1.0, 1.0, 1.0, texture(_MainTex, normal.yz).a);
    return vec4(result.rgb, result.a * panelAlpha());
}

vec3 lit(vec3 surface) { return surface * lightOn(normal); }

// 1 inside an edge, 0 outside, soft over a pixel.
float inside(float away) { return clamp(0.5 - away / max(fwidth(away), 0.001), 0.0, 1.0); }

// _MainTex under the light and fog that the vertices have computed.
vec4 textured() { return texture(_MainTex, uv) * color + vec4(haze, 0.0); }

// Blends a colour with the scene's fog by its distance from the camera.
vec3 applyFog(vec3 rgb) { return mix(_SceneFogColor, rgb, clearnessAt(worldPos)); }

vec3 applyMapFog(vec3 rgb) { return mix(rgb, _FogColor, mapFogAt(worldPos)); }

uniform sampler2D _ShadowTex;

// What the shadow texture leaves of the light. Shade is blue: the sky still lights it.
vec3 shadowLight(vec3 coordinates)
{
    vec2 edge = min(coordinates.xy, 1.0 - coordinates.xy);
    float covered = min(edge.x, edge.y) > 0.0 ? textureLod(_ShadowTex, coordinates.xy, 1.0).a : 0.0;
    return 1.0 - covered * coordinates.z * vec3(1.0, 0.95, 0.8);
}

// Three random numbers from 0 to 1 for the cell of a grid that a point lies in.
vec3 randomIn(vec2 point)
{
    ivec2 cell = ivec2(floor(point));
    int bits = cell.x * 374761393 + cell.y * 668265263;
    bits = (bits ^ (bits >> 13)) * 1274126177;
    return vec3(ivec3(bits >> 22, bits >> 12, bits >> 2) & 1023) / 1023.0;
}

uniform bool _IsSourceMultisampled;
uniform sampler2DMS _MainSamples;

// For a blit that "resolves": the source's colour at this pixel.
vec4 sourcePixel()
{
    if (!_IsSourceMultisampled)
        return texture(_MainTex, uv);
    ivec2 at = ivec2(gl_FragCoord.xy);
    return 0.25 * (
        texelFetch(_MainSamples, at, 0) + texelFetch(_MainSamples, at, 1) +
        texelFetch(_MainSamples, at, 2) + texelFetch(_MainSamples, at, 3));
}

float brightness(vec3 rgb) { return dot(rgb, vec3(0.299, 0.587, 0.114)); }

// A Gaussian blur of _MainTex along one direction.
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
    return vec4(color.rgb * (0.75 + 0.25 * light.w), edge * edge * color.a);
}

void main()
{
    pixel = fragment();
}

#endif
