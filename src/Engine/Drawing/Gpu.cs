/*
 * Turns a gathered DrawList into graphics calls. Draw uploads the vertices of all passes into one
 * buffer, then hands each pass, a camera with its run of batches, to the private Draw, which sets
 * target, background and view and issues one call a batch. Blend rule and program change only
 * where a surface differs from the one before it. VertexBuffer owns the graphics memory and its
 * layout, which has to agree with both Vertex and the inputs of VertexProgram. Constructing a Gpu
 * loads shaders, so the window must already be open.
 */
using Raylib_cs;

namespace Hexbanner.Engine;

/// <summary>Sends gathered triangles to the graphics processor, in one buffer and one call a batch.</summary>
internal sealed unsafe class Gpu : IDisposable
{
    /// <summary>
    /// The uniform view holds a scale in xy and an offset in zw, worked out once a camera, so
    /// vertices can stay in world units. The three locations are those that VertexBuffer describes.
    /// </summary>
    private const string VertexProgram = """
        #version 330
        layout(location = 0) in vec2 place;
        layout(location = 1) in vec2 texturePlace;
        layout(location = 2) in vec4 color;
        uniform vec4 view;
        out vec2 at;
        out vec4 ink;
        void main()
        {
            gl_Position = vec4(place * view.xy + view.zw, 0.0, 1.0);
            at = texturePlace;
            ink = color;
        }
        """;

    private const string PlainProgram = """
        #version 330
        in vec2 at;
        in vec4 ink;
        uniform sampler2D picture;
        out vec4 result;
        void main() { result = texture(picture, at) * ink; }
        """;

    /// <summary>For pictures whose alpha lies in a second one: the first could not be multiplied by it ahead.</summary>
    private const string SplitProgram = """
        #version 330
        in vec2 at;
        in vec4 ink;
        uniform sampler2D picture;
        uniform sampler2D alpha;
        out vec4 result;
        void main()
        {
            float a = texture(alpha, at).r;
            result = vec4(texture(picture, at).rgb * a, a) * ink;
        }
        """;

    private readonly record struct GpuProgram(uint Id, int View);

    /// <summary>Several in turn, so that no frame waits until the last one has been drawn.</summary>
    private readonly VertexBuffer[] buffers = [new(), new(), new()];
    private readonly GpuProgram plain = Load(PlainProgram);
    private readonly GpuProgram split = Load(SplitProgram);
    /// <summary>
    /// Stands in for a missing texture: multiplying by white leaves the vertex colour as it is.
    /// </summary>
    private readonly Texture white = Texture.FromPixels(1, 1, [Color32.white]);
    private int frame;

    private static GpuProgram Load(string fragmentProgram)
    {
        var shader = Raylib.LoadShaderFromMemory(VertexProgram, fragmentProgram);
        // A uniform is set on the enabled program and stays with it, so the texture slots are
        // needed only once. Bind uses the same numbers: 0 for picture, 1 for alpha.
        Rlgl.EnableShader(shader.Id);
        SetInt(Raylib.GetShaderLocation(shader, "picture"), 0);
        SetInt(Raylib.GetShaderLocation(shader, "alpha"), 1);
        Rlgl.DisableShader();
        return new GpuProgram(shader.Id, Raylib.GetShaderLocation(shader, "view"));
    }

    private static void SetInt(int place, int value)
    {
        // The location is -1 if a program lacks the uniform, as PlainProgram lacks alpha.
        if (place >= 0)
            Rlgl.SetUniform(place, &value, (int)ShaderUniformDataType.Int, 1);
    }

    public void Draw(DrawList list)
    {
        // Sends what raylib has queued so far, so that it lands beneath these triangles and is
        // drawn under its own state.
        Rlgl.DrawRenderBatchActive();
        var buffer = buffers[frame++ % buffers.Length];
        buffer.Fill(list.allVertices);
        Rlgl.DisableDepthTest();
        Rlgl.DisableDepthMask();
        Rlgl.DisableBackfaceCulling();
        var passes = list.allPasses;
        for (var i = 0; i < passes.Length; i++)
        {
            // A pass ends where the next begins: with 5 batches and passes starting at 0 and 3,
            // the ranges are 0..3 and 3..5.
            var end = i + 1 < passes.Length ? passes[i + 1].FirstBatch : list.allBatches.Length;
            Draw(passes[i].Camera, buffer, list.allBatches[passes[i].FirstBatch..end]);
        }
        // Puts back the state that raylib's own drawing relies on.
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.ActiveTextureSlot(0);
        Rlgl.DisableTexture();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.EnableBackfaceCulling();
    }

    private void Draw(Camera camera, VertexBuffer buffer, ReadOnlySpan<Batch> batches)
    {
        var view = camera.view;
        var target = camera.target;
        var size = target is null ? (Screen.width, Screen.height) : (target.width, target.height);
        if (target is not null)
        {
            target.Ready();
            Rlgl.EnableFramebuffer(target.framebuffer);
            Rlgl.Viewport(0, 0, size.Item1, size.Item2);
        }
        // Clearing acts on the bound framebuffer, so the target is enabled first. Without a
        // background the earlier picture stays, which lets cameras lie on top of each other.
        if (camera.background is { } background)
            Fill(background);
        // Textures keep their upper row first; the window counts its rows from below.
        var up = target is null ? 1 : -1;
        // Maps the view to -1..1. With width 20 and centre 5 the scale is 0.1 and the offset -0.5,
        // so x = 15 lands at 1 and x = -5 at -1.
        var scale = new Vector2(2 / view.width, 2 / view.height * up);
        var placing = new Vector4(scale, -view.center.X * scale.X, -view.center.Y * scale.Y);
        var program = default(GpuProgram);
        // Null differs from both rules, so the first batch sets blend mode, vertex array and
        // program.
        bool? isMultiplied = null;
        foreach (ref readonly var batch in batches)
        {
            var surface = batch.Surface;
            if (surface.IsMultiplied != isMultiplied)
            {
                // Changing the rule also unbinds buffer and program.
                Rlgl.SetBlendMode(surface.IsMultiplied ? BlendMode.Multiplied : BlendMode.AlphaPremultiply);
                Rlgl.EnableVertexArray(buffer.array);
                (isMultiplied, program) = (surface.IsMultiplied, default);
            }
            var wanted = surface.Alpha is null ? plain : split;
            if (wanted != program)
            {
                program = wanted;
                Rlgl.EnableShader(program.Id);
                Rlgl.SetUniform(program.View, &placing, (int)ShaderUniformDataType.Vec4, 1);
            }
            Bind(surface);
            Clip(surface.Clip, view, size, up);
            Rlgl.DrawVertexArray(batch.First, batch.Count);
        }
        // A scissor left on would also limit the next camera's clearing.
        Rlgl.DisableScissorTest();
        if (target is null)
            return;
        // Cameras without a target set no viewport of their own and depend on this reset.
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, Screen.width, Screen.height);
    }

    private static void Fill(Color background)
    {
        var color = ((Color32)background).TimesAlpha();
        Rlgl.ClearColor(color.r, color.g, color.b, color.a);
        Rlgl.ClearScreenBuffers();
    }

    private void Bind(in Surface surface)
    {
        // Without alpha, slot 1 keeps its old texture; the plain program chosen for such surfaces
        // doesn't read it.
        if (surface.Alpha is { } alpha)
        {
            Rlgl.ActiveTextureSlot(1);
            Rlgl.EnableTexture(alpha.Ready());
        }
        Rlgl.ActiveTextureSlot(0);
        Rlgl.EnableTexture((surface.Texture ?? white).Ready());
    }

    private static void Clip(Rect? clip, Rect view, (int Width, int Height) size, int up)
    {
        if (clip is not { } area)
        {
            Rlgl.DisableScissorTest();
            return;
        }
        var scale = new Vector2(size.Width, size.Height) / view.size;
        var low = (area.min - view.min) * scale;
        var high = low + area.size * scale;
        // Rounds the edges and not the size, so areas that share an edge in the world share it in
        // pixels. A view of 20 by 10 on 800 by 400 has scale 40: an area 10 from the left and 5
        // wide gives x = 400 and width 200.
        var (x, y) = ((int)MathF.Round(low.X), (int)MathF.Round(low.Y));
        var (width, height) = ((int)MathF.Round(high.X) - x, (int)MathF.Round(high.Y) - y);
        Rlgl.EnableScissorTest();
        // Scissor counts rows from below. In a flipped target of height 400, y = 200 with height
        // 100 becomes 100.
        Rlgl.Scissor(x, up > 0 ? y : size.Height - y - height, width, height);
    }

    public void Dispose()
    {
        foreach (var buffer in buffers)
            buffer.Dispose();
        Rlgl.UnloadShaderProgram(plain.Id);
        Rlgl.UnloadShaderProgram(split.Id);
    }
}

/// <summary>A piece of graphics memory for triangles that grows when it must.</summary>
internal sealed unsafe class VertexBuffer : IDisposable
{
    private uint id;
    private int capacity;

    public uint array { get; private set; }

    public void Fill(ReadOnlySpan<Vertex> vertices)
    {
        if (vertices.Length > capacity)
            Grow(vertices.Length);
        // An empty span pins to null, and then there is nothing to upload.
        fixed (Vertex* data = vertices)
            if (data != null)
                Rlgl.UpdateVertexBuffer(id, data, vertices.Length * sizeof(Vertex), 0);
    }

    private void Grow(int needed)
    {
        Dispose();
        // At least doubles, so a slowly growing scene seldom reallocates: 7000 vertices after 6144
        // give 12288. Old contents are dropped, as Fill writes all vertices anew.
        capacity = Math.Max(needed, Math.Max(6 * 1024, capacity * 2));
        array = Rlgl.LoadVertexArray();
        // The vertex array records the buffer and attributes set while it is bound, so it is bound
        // before both.
        Rlgl.EnableVertexArray(array);
        id = Rlgl.LoadVertexBuffer(null, capacity * sizeof(Vertex), true);
        Describe(0, 2, Rlgl.FLOAT, 0);
        Describe(1, 2, Rlgl.FLOAT, sizeof(Vector2));
        Describe(2, 4, Rlgl.UNSIGNED_BYTE, 2 * sizeof(Vector2));
        Rlgl.DisableVertexArray();
    }

    private static void Describe(uint attribute, int parts, int type, int offset)
    {
        // Bytes are normalized, so a colour part of 255 reaches the shader as 1.0.
        Rlgl.SetVertexAttribute(attribute, parts, type, type == Rlgl.UNSIGNED_BYTE, sizeof(Vertex), offset);
        Rlgl.EnableVertexAttribute(attribute);
    }

    public void Dispose()
    {
        // Zero means nothing is allocated, as before the first growth or after an earlier call.
        if (array == 0)
            return;
        Rlgl.UnloadVertexBuffer(id);
        Rlgl.UnloadVertexArray(array);
        array = 0;
    }
}
