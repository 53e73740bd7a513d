namespace Engine.Desktop;

/// <summary>How a draw's vertices are transformed. The numbers are those of VERTEX_MODE in common.glsl.</summary>
internal enum VertexMode
{
    Rigid = 0,
    Skinned = 1,
    FullScreen = 2,
    Particles = 3,
}
