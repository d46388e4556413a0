using Raylib_cs;

namespace Hexbanner.Engine;

/// <summary>Renders a frame: collects the triangles of all cameras and sends them to the GPU.</summary>
public static class Drawing
{
    private static readonly DrawList list = new();
    private static readonly DrawOrder order = new();
    private static readonly List<Camera> cameras = [];
    private static Gpu? gpu;

    /// <summary>Called after the window was opened.</summary>
    public static void Start() => gpu = new Gpu();

    /// <summary>Renders all cameras. The host begins the frame and swaps the buffers.</summary>
    public static void DrawFrame()
    {
        if (gpu is null)
            return;
        Gather(list);
        GlyphAtlas.shared.Send();
        gpu.Draw(list);
    }

    /// <summary>Renders a frame and returns it as a PNG file.</summary>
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
            return ImageFile.Encode(picture);
        }
        finally
        {
            Raylib.UnloadImage(picture);
        }
    }

    /// <summary>Called before the window is closed.</summary>
    public static void Stop()
    {
        gpu?.Dispose();
        gpu = null;
        Texture.ReleaseAllGpuTextures();
    }

    internal static void Gather(DrawList into)
    {
        // New glyphs may move others within their texture, which invalidates the collected triangles. The second attempt nearly
        // always succeeds; a frame with a wrong letter is better than none.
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
            into.owners?.Add((renderer, before));
            try
            {
                renderer.Draw(into);
            }
            catch (Exception error)
            {
                into.TruncateTo(before);
                Log.ErrorOnce($"{error.GetType().Name} while \"{renderer.gameObject.path}\" was drawn: " +
                    $"{error.Message}\n{error.StackTrace}");
            }
        }
        DebugLines.Draw(into);
    }

    /// <summary>Cameras with a target texture come first, so that others can use the result in the same frame.</summary>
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
