using Raylib_cs;

namespace Hexbanner.Engine;

/// <summary>The window's picture: gathers triangles from all that cameras see and hands them to the graphics processor.</summary>
public static class Drawing
{
    private static readonly DrawList list = new();
    private static readonly DrawOrder order = new();
    private static readonly List<Camera> cameras = [];
    private static Gpu? gpu;

    /// <summary>After the window has opened.</summary>
    public static void Start() => gpu = new Gpu();

    /// <summary>Draws what all cameras see. The host begins the frame and swaps the buffers.</summary>
    public static void DrawFrame()
    {
        if (gpu is null)
            return;
        Gather(list);
        GlyphAtlas.shared.Send();
        gpu.Draw(list);
    }

    /// <summary>Draws a frame and returns it as the content of a PNG file.</summary>
    public static unsafe byte[] Screenshot()
    {
        DrawFrame();
        var picture = new Image
        {
            Data = Rlgl.ReadScreenPixels(Screen.window.width, Screen.window.height),
            Width = Screen.window.width,
            Height = Screen.window.height,
            Mipmaps = 1,
            Format = PixelFormat.UncompressedR8G8B8A8,
        };
        try
        {
            return Pictures.Encode(picture);
        }
        finally
        {
            Raylib.UnloadImage(picture);
        }
    }

    /// <summary>Before the window closes.</summary>
    public static void Stop()
    {
        gpu?.Dispose();
        gpu = null;
        Texture.ForgetAll();
    }

    internal static void Gather(DrawList into)
    {
        // New glyphs may move the others in their texture; then what has been gathered is wrong. The second time
        // nearly all of them are there, and one picture with a wrong letter is better than none.
        const int attempts = 3;
        var glyphs = -1;
        for (var i = 0; i < attempts && glyphs != GlyphAtlas.shared.moves; i++)
        {
            glyphs = GlyphAtlas.shared.moves;
            into.Clear();
            RectMask.MarkRenderers();
            SortCameras();
            foreach (var camera in cameras)
                Gather(camera, into);
        }
        cameras.Clear();
    }

    private static void Gather(Camera camera, DrawList into)
    {
        into.Begin(camera);
        var count = order.Gather(camera);
        for (var i = 0; i < count; i++)
        {
            var renderer = order[i];
            var clip = renderer.clipInThisFrame;
            if (clip is { } area && !area.Overlaps(into.view))
                continue;
            into.Clip(clip);
            var before = into.vertexCount;
            try
            {
                renderer.Draw(into);
            }
            catch (Exception error)
            {
                into.CutBackTo(before);
                Log.ErrorOnce($"{error.GetType().Name} while \"{renderer.gameObject.path}\" was drawn: " +
                    $"{error.Message}\n{error.StackTrace}");
            }
        }
        DebugLines.Draw(into);
    }

    /// <summary>Those that draw into textures come first, so that the others can show the result at once.</summary>
    private static void SortCameras()
    {
        cameras.Clear();
        for (var i = 0; i < Camera.all.Count; i++)
        {
            var camera = Camera.all[i];
            var place = cameras.Count;
            while (place > 0 && IsBefore(camera, cameras[place - 1]))
                place--;
            cameras.Insert(place, camera);
        }
    }

    private static bool IsBefore(Camera a, Camera b) =>
        a.target is null == b.target is null ? a.depth < b.depth : a.target is not null;
}
