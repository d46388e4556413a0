/*
 * Copies a rectangle of the window into layer 0, shrinks it through layer 1 into layer 2 and
 * enlarges that back into layer 1, whose texture is the result. The layers are kept between calls
 * and only made again for a different size, so the next capture overwrites or deletes a texture
 * returned earlier. An OpenGL context has to exist before an instance is created, because a field
 * initializer already loads a vertex array.
 */
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Hexbanner.Engine;

/// <summary>
/// Blurs everything rendered so far: copies the window, downsamples it several times, and enlarges it again. Each step reads a
/// few points between the pixels, which is much cheaper than a wide blur of the whole image.
/// </summary>
internal sealed unsafe partial class ViewBlur : IDisposable
{
    /// <summary>Renders the result at its original position.</summary>
    public const string Show = """
        #version 330
        in vec4 ink;
        uniform sampler2D picture;
        uniform vec4 window;
        out vec4 result;
        void main()
        {
            result = vec4(texture(picture, (gl_FragCoord.xy - window.xy) / window.zw).rgb, 1.0) * ink;
        }
        """;

    /// <summary>One triangle that covers the whole target, without a vertex buffer.</summary>
    private const string Everywhere = """
        #version 330
        out vec2 at;
        void main()
        {
            vec2 corner = vec2((gl_VertexID << 1) & 2, gl_VertexID & 2);
            at = corner;
            gl_Position = vec4(corner * 2.0 - 1.0, 0.0, 1.0);
        }
        """;

    /// <summary>
    /// With an even source size, each target pixel's centre lies on the corner of four source
    /// pixels, so one linear read averages all four. The centre counts 4 and the diagonals 1 each;
    /// dividing by 8 keeps the brightness.
    /// </summary>
    private const string Shrink = """
        #version 330
        in vec2 at;
        uniform sampler2D picture;
        out vec4 result;
        void main()
        {
            vec2 d = 1.0 / vec2(textureSize(picture, 0));
            result = (texture(picture, at) * 4.0 + texture(picture, at - d) + texture(picture, at + d)
                + texture(picture, at + vec2(d.x, -d.y)) + texture(picture, at + vec2(-d.x, d.y))) / 8.0;
        }
        """;

    /// <summary>
    /// Here d is half a source pixel: four diagonal reads count 2 each and four reads a whole pixel
    /// away count 1 each, 12 in total.
    /// </summary>
    private const string Enlarge = """
        #version 330
        in vec2 at;
        uniform sampler2D picture;
        out vec4 result;
        void main()
        {
            vec2 d = 0.5 / vec2(textureSize(picture, 0));
            vec4 near = texture(picture, at + d) + texture(picture, at - d)
                + texture(picture, at + vec2(d.x, -d.y)) + texture(picture, at + vec2(-d.x, d.y));
            vec4 far = texture(picture, at + vec2(2.0 * d.x, 0.0)) + texture(picture, at - vec2(2.0 * d.x, 0.0))
                + texture(picture, at + vec2(0.0, 2.0 * d.y)) + texture(picture, at - vec2(0.0, 2.0 * d.y));
            result = (near * 2.0 + far) / 12.0;
        }
        """;

    private const uint ReadFramebuffer = 0x8CA8, DrawFramebuffer = 0x8CA9;
    private const int ColorBuffer = 0x4000;

    /// <summary>The copy, at half and at a quarter of its size.</summary>
    private readonly Layer[] layers = new Layer[3];

    private readonly GpuProgram shrink = new(Shrink, Everywhere);
    private readonly GpuProgram enlarge = new(Enlarge, Everywhere);
    /// <summary>
    /// The core profile needs a bound vertex array for drawing, even though Everywhere computes its
    /// corners from gl_VertexID alone.
    /// </summary>
    private readonly uint noCorners = Rlgl.LoadVertexArray();

    private record struct Layer(uint Texture, uint Framebuffer, int Width, int Height);

    /// <returns>The texture with the blurred image, half as wide and high as the window.</returns>
    public uint CaptureFramebuffer(int x, int y, int width, int height)
    {
        Fit(width, height);
        Rlgl.BindFramebuffer(ReadFramebuffer, 0);
        Rlgl.BindFramebuffer(DrawFramebuffer, layers[0].Framebuffer);
        // An active scissor rectangle would clip the blit and the passes after it.
        Rlgl.DisableScissorTest();
        Blit(x, y, width, height, 0, 0, width, height, ColorBuffer);
        Rlgl.DisableDepthTest();
        // Each pass has to replace the old contents of its layer, not mix with them.
        Rlgl.DisableColorBlend();
        Rlgl.EnableVertexArray(noCorners);
        Draw(shrink, from: 0, to: 1);
        Draw(shrink, from: 1, to: 2);
        // Layer 1 can be overwritten now, since layer 2 already holds what was needed from it.
        Draw(enlarge, from: 2, to: 1);
        // Only blending is switched on again. The scissor and depth tests stay off and the
        // viewport keeps the size of layer 1, so later rendering has to set what it needs.
        Rlgl.EnableColorBlend();
        Rlgl.DisableFramebuffer();
        return layers[1].Texture;
    }

    /// <summary>
    /// The two layers must differ, because reading a texture while rendering into it is undefined
    /// in OpenGL.
    /// </summary>
    private void Draw(GpuProgram program, int from, int to)
    {
        var target = layers[to];
        Rlgl.EnableFramebuffer(target.Framebuffer);
        Rlgl.Viewport(0, 0, target.Width, target.Height);
        program.Use();
        Rlgl.EnableTexture(layers[from].Texture);
        // Vertices 0, 1 and 2 become (-1, -1), (3, -1) and (-1, 3), a triangle that reaches beyond
        // the viewport on two sides.
        Rlgl.DrawVertexArray(0, 3);
    }

    private void Fit(int width, int height)
    {
        if (layers[0].Width == width && layers[0].Height == height)
            return;
        ReleaseTextures();
        // For 1280 x 720, the layers get 1280 x 720, 640 x 360 and 320 x 180; tiny sizes stop at
        // 1.
        for (var i = 0; i < layers.Length; i++)
            layers[i] = Make(Math.Max(1, width >> i), Math.Max(1, height >> i));
    }

    private static Layer Make(int width, int height)
    {
        var texture = Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        // The shaders read between pixels and beyond the border: linear filtering averages
        // neighbours, and clamping keeps the opposite edge from bleeding in.
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_CLAMP);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_CLAMP);
        var framebuffer = Rlgl.LoadFramebuffer();
        Rlgl.FramebufferAttach(
            framebuffer, texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        return new Layer(texture, framebuffer, width, height);
    }

    private void ReleaseTextures()
    {
        foreach (var layer in layers)
        {
            // Before the first capture the layers are still default values without GPU objects.
            if (layer.Texture == 0)
                continue;
            Rlgl.UnloadFramebuffer(layer.Framebuffer);
            Rlgl.UnloadTexture(layer.Texture);
        }
    }

    public void Dispose()
    {
        ReleaseTextures();
        Rlgl.UnloadVertexArray(noCorners);
        shrink.Dispose();
        enlarge.Dispose();
    }

    /// <summary>Raylib's C# binding declares it without parameters.</summary>
    [LibraryImport("raylib", EntryPoint = "rlBlitFramebuffer")]
    private static partial void Blit(
        int fromX, int fromY, int fromWidth, int fromHeight, int toX, int toY, int toWidth, int toHeight, int buffers);
}
