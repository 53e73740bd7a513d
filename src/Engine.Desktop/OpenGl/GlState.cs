/*
 * Translates a pass into OpenGL's blending, culling, depth, stencil, clipping and offset state.
 * Each capability is switched explicitly on or off, so none carries over from the pass before.
 * Full-screen passes go without culling, depth test and clip planes, whatever the pass says.
 */
using Silk.NET.OpenGL;

namespace Engine.Desktop;

/// <summary>Applies a pass's render state: blending, depth test and culling.</summary>
internal static class GlState
{
    private const int ClipPlanes = 4;

    public static void Set(GL gl, ShaderPass pass, bool fullScreen)
    {
        SetBlend(gl, pass.Blend);
        Switch(gl, EnableCap.CullFace, pass.Cull != CullMode.None && !fullScreen);
        gl.CullFace(pass.Cull == CullMode.Front ? TriangleFace.Front : TriangleFace.Back);
        Switch(gl, EnableCap.DepthTest, pass.Depth != DepthMode.None && !fullScreen);
        // With the depth test off OpenGL writes no depth, whatever this mask says.
        gl.DepthMask(pass.Depth == DepthMode.Write);
        gl.DepthFunc(DepthFunction.Lequal);
        Switch(gl, EnableCap.StencilTest, pass.Once);
        // With Once, a pixel passes while its stencil is 0 and then becomes 1, so a second
        // triangle over it is rejected until the stencil is cleared.
        gl.StencilFunc(StencilFunction.Equal, 0, 0xFF);
        gl.StencilOp(StencilOp.Keep, StencilOp.Keep, StencilOp.Incr);
        for (int plane = 0; plane < ClipPlanes; plane++)
            Switch(gl, EnableCap.ClipDistance0 + plane, pass.Clips && !fullScreen);
        // Projected textures are coplanar with the receiving surface and must win the depth test.
        Switch(gl, EnableCap.PolygonOffsetFill, pass.Depth == DepthMode.Test);
        gl.PolygonOffset(-1, -1);
    }

    private static void SetBlend(GL gl, BlendMode blend)
    {
        // Alpha decides how many samples are covered: about two of four at 0.5.
        Switch(gl, EnableCap.SampleAlphaToCoverage, blend == BlendMode.Cutout);
        Switch(gl, EnableCap.Blend, blend is not (BlendMode.None or BlendMode.Cutout));
        switch (blend)
        {
            case BlendMode.Alpha:
                // Alpha has its own factors so that coverage accumulates: 0.5 over 0.5 gives 0.5 +
                // 0.5 × 0.5 = 0.75.
                gl.BlendFuncSeparate(
                    BlendingFactor.SrcAlpha, BlendingFactor.OneMinusSrcAlpha, BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
                break;
            case BlendMode.Add:
                // Zero and One for alpha keep the target's own, here and in Multiply.
                gl.BlendFuncSeparate(BlendingFactor.SrcAlpha, BlendingFactor.One, BlendingFactor.Zero, BlendingFactor.One);
                break;
            case BlendMode.Multiply:
                gl.BlendFuncSeparate(BlendingFactor.DstColor, BlendingFactor.Zero, BlendingFactor.Zero, BlendingFactor.One);
                break;
        }
    }

    private static void Switch(GL gl, EnableCap what, bool on)
    {
        if (on)
            gl.Enable(what);
        else
            gl.Disable(what);
    }
}
