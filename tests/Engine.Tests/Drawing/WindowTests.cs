namespace Hexbanner.Engine.Tests.Drawing;

public class WindowTests : EngineTest
{
    private static readonly Color blue = Color.Hex("#000080");

    /// <summary>A square of 20 units in a window in which a unit is a pixel.</summary>
    private static Material Square(float x, float depth, Material material)
    {
        var square = new GameObject("square").AddComponent<MeshRenderer>(renderer => renderer.sharedMaterial = material);
        square.transform.localPosition = new Vector3(x, 0, depth);
        square.mesh = new Mesh
        {
            vertices = [new(-10, -10, 0), new(-10, 10, 0), new(10, 10, 0), new(10, -10, 0)],
            uv = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)],
        };
        square.mesh.SetTriangles([0, 1, 2, 0, 2, 3]);
        square.mesh.Apply();
        return material;
    }

    private static Material Flat(string color, Blend blend = Blend.Alpha) =>
        new(Shader.flat) { color = Color.Hex(color), blend = blend };

    [WindowFact]
    public void TheWindowRendersTheCamerasView()
    {
        using var host = new WindowHost(width: 200, height: 100);
        new GameObject("camera").AddComponent<Camera>(camera => (camera.orthographicSize, camera.background) = (50, blue));
        Square(-80, 1, Flat("#FF0000"));
        Square(-80, 2, Flat("#00FF00"));
        Square(-50, 0, Flat("#FF000080"));
        Square(-20, 0, Flat("#FF0000", Blend.Additive));
        Square(10, 0, Flat("#FFFF80", Blend.Multiply));
        var halves = Texture.FromPixels(1, 2, [new Color32(255, 255, 0), new Color32(0, 255, 255, 0)]);
        halves.filter = TextureFilter.Nearest;
        Square(40, 0, new Material(Shader.sprite, halves));
        var split = Square(70, 0, new Material(Shader.spriteAlpha, Texture.FromPixels(1, 1, [Color32.white])));
        split.SetTexture("_AlphaTex", Texture.FromPixels(1, 1, [new Color32(128, 0, 0)]));

        Run(1);
        using var picture = new Screenshot(Engine.Drawing.Screenshot());
        Assert.Equal(new Color32(0, 0, 128), picture.At(0, 40));
        Assert.Equal(new Color32(255, 0, 0), picture.At(-80, 0));
        Assert.Equal(new Color32(128, 0, 64), picture.At(-50, 0));
        Assert.Equal(new Color32(255, 0, 128), picture.At(-20, 0));
        Assert.Equal(new Color32(0, 0, 64), picture.At(10, 0));
        Assert.Equal(new Color32(255, 255, 0), picture.At(40, 5));
        Assert.Equal(new Color32(0, 0, 128), picture.At(40, -5));
        Assert.Equal(new Color32(128, 128, 192), picture.At(70, 0));
    }

    [WindowFact]
    public void ANarrowWindowGetsBlackBars()
    {
        using var host = new WindowHost(width: 200, height: 300);
        new GameObject("camera").AddComponent<Camera>(camera => (camera.orthographicSize, camera.background) = (75, blue));
        Square(-90, 0, Flat("#FF0000"));
        EngineObject.FindObjectOfType<MeshRenderer>()!.clip = new Rect(-100, 0, 20, 10);

        Run(1);
        using var picture = new Screenshot(Engine.Drawing.Screenshot());
        Assert.Equal(new Color32(255, 0, 0), picture.At(-95, 5));
        Assert.Equal(new Color32(0, 0, 128), picture.At(-95, -5));
        Assert.Equal(new Color32(0, 0, 128), picture.At(0, 70));
        Assert.Equal(new Color32(0, 0, 0), picture.At(0, 80));
        Assert.Equal(new Color32(0, 0, 0), picture.At(0, -80));
    }

    [WindowFact]
    public void ATextureMinifiedInOneDirectionStaysSharp()
    {
        using var host = new WindowHost(width: 200, height: 100);
        new GameObject("camera").AddComponent<Camera>(camera => camera.orthographicSize = 50);
        var stripes = new Color32[80 * 20];
        for (var i = 0; i < stripes.Length; i++)
            stripes[i] = i / 80 % 2 == 0 ? Color32.white : new Color32(0, 0, 0);
        Square(0, 0, new Material(Shader.sprite, Texture.FromPixels(80, 20, stripes)));

        Run(1);
        using var picture = new Screenshot(Engine.Drawing.Screenshot());
        Assert.Equal(255, Math.Abs(picture.At(0, 0).r - picture.At(0, 1).r));
    }

    /// <summary>Two layers of half transparent red on each other.</summary>
    private sealed class Layers : Renderer
    {
        public bool isFadeGroup;

        public override Bounds bounds => default;

        protected internal override void Draw(DrawList list)
        {
            list.Use((Texture?)null);
            if (isFadeGroup)
                list.BeginFadeGroup();
            list.Quad(transform.matrix, new Rect(-10, -10, 20, 20), new Color32(0, 255, 0, 128));
            list.Quad(transform.matrix, new Rect(-10, -10, 20, 20), new Color32(255, 0, 0, 128));
            if (isFadeGroup)
                list.EndFadeGroup();
        }
    }

    [WindowFact]
    public void OverlappingQuadsOfASheetAreBlendedOnce()
    {
        using var host = new WindowHost(width: 200, height: 100);
        new GameObject("camera").AddComponent<Camera>(camera => camera.orthographicSize = 50);
        new GameObject("layers").AddComponent<Layers>();
        foreach (var x in new[] { 30, 45 })
            new GameObject("group").AddComponent<Layers>(layers => layers.isFadeGroup = true).transform.localPosition = new(x, 0, 0);

        Run(1);
        using var picture = new Screenshot(Engine.Drawing.Screenshot());
        Assert.Equal(new Color32(128, 64, 0), picture.At(0, 0));
        Assert.Equal(new Color32(128, 0, 0), picture.At(25, 0));
        // One fade group over another one.
        Assert.Equal(new Color32(192, 0, 0), picture.At(38, 0));
    }

    [WindowFact]
    public void ACameraCanRenderIntoATextureForAnotherOne()
    {
        using var host = new WindowHost(width: 200, height: 100);
        var screen = Texture.ForCamera(40, 40);
        new GameObject("camera").AddComponent<Camera>(camera => (camera.orthographicSize, camera.background) = (50, blue));
        var inner = new GameObject("inner").AddComponent<Camera>(camera =>
        {
            camera.orthographicSize = 20;
            camera.target = screen;
            camera.cullingMask = 1;
        });
        inner.transform.localPosition = new Vector3(500, 10, 0);
        Square(500, 0, Flat("#FF0000"));
        Square(0, 0, new Material(Shader.sprite, screen));

        Run(1);
        using var picture = new Screenshot(Engine.Drawing.Screenshot());
        // The inner camera looks too high, so that its square lies in the lower half of the texture.
        Assert.Equal(new Color32(255, 0, 0), picture.At(0, -5));
        Assert.Equal(new Color32(0, 0, 128), picture.At(0, 7));
    }

    [WindowFact]
    public void AnUnusedTextureIsUnloadedAndReloaded()
    {
        using var host = new WindowHost(width: 200, height: 100);
        var (usual, folder) = (ContentFolders.all, Directory.CreateTempSubdirectory("hexbanner-test-"));
        File.WriteAllBytes(Path.Combine(folder.FullName, "red.png"), ImageFile.Encode(ImageFile.FromPixels(1, 1, [new Color32(255, 0, 0)])));
        ContentFolders.all = [folder.FullName];
        try
        {
            var red = Resources.Load<Texture>("red")!;
            Scenes.Replace("empty", () => new GameObject("camera").AddComponent<Camera>(camera => camera.orthographicSize = 50));
            foreach (var scenes in new[] { 1, Texture.MaxIdleScenes, Texture.MaxIdleScenes + 1 })
            {
                for (var i = 0; i < scenes; i++, Run(1))
                    Scenes.Load("empty");
                Assert.Equal(scenes == Texture.MaxIdleScenes, red.isUploaded);
                Square(0, 0, new Material(Shader.sprite, red));
                using var picture = new Screenshot(Engine.Drawing.Screenshot());
                Assert.Equal(new Color32(255, 0, 0), picture.At(0, 0));
            }
        }
        finally
        {
            ContentFolders.all = usual;
            folder.Delete(recursive: true);
        }
    }

    /// <summary>As when a screen closes while its textures are still loading.</summary>
    [WindowFact]
    public void APreparedImageWithoutATextureIsFreed()
    {
        using var host = new WindowHost(width: 200, height: 100);
        var before = PixelsAfterCollecting();
        Task.Run(() => { Texture.FromPixels(30, 30, new Color32[900]); }).Wait();
        Assert.Equal(before, PixelsAfterCollecting());

        static long PixelsAfterCollecting()
        {
            GC.Collect();
            GC.WaitForPendingFinalizers();
            return Texture.pixelsInMemory;
        }
    }

    private sealed class Screenshot(byte[] file) : IDisposable
    {
        private readonly Raylib_cs.Image image = ImageFile.Decode(file)!.Value;

        /// <summary>From the middle of the window, upwards.</summary>
        public Color32 At(int x, int y)
        {
            var pixel = Raylib_cs.Raylib.GetImageColor(image, image.Width / 2 + x, image.Height / 2 - y);
            return new Color32(pixel.R, pixel.G, pixel.B);
        }

        public void Dispose() => Raylib_cs.Raylib.UnloadImage(image);
    }
}
