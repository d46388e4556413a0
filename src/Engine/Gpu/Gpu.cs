/*
 * Turns a DrawList into GPU commands. Draw puts all vertices into one buffer, then each pass opens
 * its camera's window area or target texture, draws its slice of the batches and closes again.
 * Open sets the view and pixel area that the batch methods read, so those only work between Open
 * and Close. Within a batch, blending comes before the program, because changing it drops the
 * program, and the program before its uniforms, which go to the one in use.
 */
using Raylib_cs;

namespace Hexbanner.Engine;

/// <summary>Sends the collected triangles to the GPU, in one buffer and with one draw call for each batch.</summary>
internal sealed class Gpu : IDisposable
{
    /// <summary>Used alternately, so that no frame has to wait for the previous one.</summary>
    private readonly VertexBuffer[] buffers = [new(), new(), new()];
    private readonly GpuProgram plain = new(GpuProgram.Plain);
    private readonly GpuProgram split = new(GpuProgram.Split);
    private readonly GpuProgram fadeGroup = new(GpuProgram.FadeGroup);
    private readonly GpuProgram unfocused = new(ViewBlur.Show);
    private readonly ViewBlur blur = new();
    private readonly Texture white = Texture.FromPixels(1, 1, [Color32.white]);
    private int frame;

    // The current state of the GPU.
    private GpuProgram? program;
    /// <summary>
    /// Null equals neither true nor false, so the next Blend sets the mode and binds the vertex
    /// array again.
    /// </summary>
    private bool? isMultiplied;

    // The view of the current camera, and its area in pixels.
    private Rect view;
    private Vector2 corner, size;
    private bool isUpsideDown;

    private VertexBuffer buffer => buffers[frame % buffers.Length];

    public void Draw(DrawList list)
    {
        frame++;
        Rlgl.DrawRenderBatchActive();
        buffer.Fill(list.allVertices);
        Rlgl.DisableBackfaceCulling();
        var passes = list.allPasses;
        var isWindowEmpty = true;
        for (var i = 0; i < passes.Length; i++)
        {
            var camera = passes[i].Camera;
            // A pass ends where the next begins: first batches 0 and 5 among 8 give the slices
            // 0..5 and 5..8.
            var end = i + 1 < passes.Length ? passes[i + 1].FirstBatch : list.allBatches.Length;
            Open(camera, isWindowEmpty);
            Draw(list.allBatches[passes[i].FirstBatch..end]);
            Close(camera);
            isWindowEmpty &= camera.target is not null;
        }
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.EnableBackfaceCulling();
    }

    private void Open(Camera camera, bool isWindowEmpty)
    {
        var target = camera.target;
        view = camera.view;
        size = target is null ? new(Screen.width, Screen.height) : new(target.width, target.height);
        corner = target is null ? new(Screen.bars.width, Screen.bars.height) : Vector2.Zero;
        // Textures begin with their upper row, the window with its lower one.
        isUpsideDown = target is not null;
        program = null;
        isMultiplied = null;
        if (target is not null)
        {
            // Creates the framebuffer on first use, so it must come before the framebuffer is
            // read.
            target.Ready();
            Rlgl.EnableFramebuffer(target.framebuffer);
        }
        Rlgl.Viewport((int)corner.X, (int)corner.Y, (int)size.X, (int)size.Y);
        // The scissor test is still off, so the black reaches the bars too; Clip then confines the
        // background to the camera's area. Later window cameras skip this, or they would erase the
        // earlier ones.
        if (isWindowEmpty && target is null)
            Fill(Color.black);
        Clip(null);
        // A target is cleared even without a background, since it still holds its last picture; a
        // window camera without one draws over what is there.
        if (target is not null || camera.background is not null)
            Fill(camera.background ?? Color.clear);
    }

    private static void Close(Camera camera)
    {
        // Clearing obeys the scissor, so a leftover one would keep the next black fill out of the
        // bars.
        Rlgl.DisableScissorTest();
        Rlgl.DisableDepthTest();
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.DisableTexture();
        if (camera.target is not null)
            Rlgl.DisableFramebuffer();
    }

    private static void Fill(Color background)
    {
        var color = ((Color32)background).TimesAlpha();
        Rlgl.ClearColor(color.r, color.g, color.b, color.a);
        Rlgl.ClearScreenBuffers();
    }

    private void Draw(ReadOnlySpan<Batch> batches)
    {
        foreach (ref readonly var batch in batches)
        {
            var surface = batch.Surface;
            if (surface.IsBlurredView)
            {
                DrawBlurredView(batch);
                continue;
            }
            Blend(surface.IsMultiplied);
            Use(surface.FadeGroup > 0 ? fadeGroup : surface.Alpha is null ? plain : split);
            if (surface.FadeGroup > 0)
                Stack(batch);
            else
                Rlgl.DisableDepthTest();
            Bind(surface);
            Clip(surface.Clip);
            Rlgl.DrawVertexArray(batch.First, batch.Count);
        }
    }

    /// <summary>Only in the window: a target texture has nothing in the background.</summary>
    private void DrawBlurredView(in Batch batch)
    {
        if (isUpsideDown)
            return;
        var picture = blur.CaptureFramebuffer((int)corner.X, (int)corner.Y, (int)size.X, (int)size.Y);
        // Viewport, blending, vertex array and program are set anew, so nothing relies on what the
        // capture left behind.
        Rlgl.Viewport((int)corner.X, (int)corner.Y, (int)size.X, (int)size.Y);
        program = null;
        isMultiplied = null;
        Blend(false);
        Use(unfocused);
        unfocused.Set("window", new Vector4(corner, size.X, size.Y));
        Rlgl.EnableTexture(picture);
        Clip(batch.Surface.Clip);
        Rlgl.DrawVertexArray(batch.First, batch.Count);
    }

    private void Blend(bool multiplies)
    {
        if (isMultiplied == multiplies)
            return;
        // This also unbinds the buffer and the program.
        Rlgl.SetBlendMode(multiplies ? BlendMode.Multiplied : BlendMode.AlphaPremultiply);
        Rlgl.EnableVertexArray(buffer.array);
        isMultiplied = multiplies;
        program = null;
    }

    private void Use(GpuProgram wanted)
    {
        if (program == wanted)
            return;
        program = wanted;
        program.Use();
        // Maps the view to -1..1: for x from 100 to 300 the scale is 0.01 and the offset -2, so
        // 300 gives 1. It is sent only when the program changes, hence the reset in Open for each
        // camera.
        var scale = new Vector2(2, isUpsideDown ? -2 : 2) / view.size;
        program.Set("view", new Vector4(scale, -view.center.X * scale.X, -view.center.Y * scale.Y));
    }

    /// <summary>Within a fade group each quad lies behind the previous one, and the whole group in front of earlier ones.</summary>
    private void Stack(in Batch batch)
    {
        // With First 6 and Count 6 the vertices run from 1 - 12 steps to 1 - 7 steps: later ones
        // are farther, yet all are nearer than vertices 0 to 5 of an earlier group. "farthest" is
        // halved because the depth buffer counts from 0 to 1; it lies one step behind the last
        // vertex.
        const float step = 1f / (1 << 22);
        Rlgl.EnableDepthTest();
        fadeGroup.Set("stack", new Vector2(1 - (2 * batch.First + batch.Count) * step, step));
        fadeGroup.Set("farthest", 1 - batch.First * step / 2);
    }

    private void Bind(in Surface surface)
    {
        if (surface.Alpha is { } alpha)
        {
            Rlgl.ActiveTextureSlot(1);
            Rlgl.EnableTexture(alpha.Ready());
            Rlgl.ActiveTextureSlot(0);
        }
        Rlgl.EnableTexture((surface.Texture ?? white).Ready());
    }

    private void Clip(Rect? clip)
    {
        var area = clip ?? view;
        // Rounding the edges instead of the width lets adjoining clips share a border. Targets are
        // flipped: at a height of 100, a clip from 10 to 30 starts at 70.
        var low = Round((area.min - view.min) / view.size * size);
        var high = Round((area.min + area.size - view.min) / view.size * size);
        var from = corner + new Vector2(low.X, isUpsideDown ? size.Y - high.Y : low.Y);
        Rlgl.EnableScissorTest();
        Rlgl.Scissor((int)from.X, (int)from.Y, (int)(high.X - low.X), (int)(high.Y - low.Y));
    }

    private static Vector2 Round(Vector2 point) => new(MathF.Round(point.X), MathF.Round(point.Y));

    public void Dispose()
    {
        foreach (var each in buffers)
            each.Dispose();
        plain.Dispose();
        split.Dispose();
        fadeGroup.Dispose();
        unfocused.Dispose();
        blur.Dispose();
    }
}
