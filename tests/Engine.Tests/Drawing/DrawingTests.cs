namespace Hexbanner.Engine.Tests.Drawing;

public class DrawingTests : EngineTest
{
    private static readonly Texture stone = Texture.FromPixels(1, 1, [Color32.white]);
    private static readonly Texture wood = Texture.FromPixels(1, 1, [Color32.white]);

    public DrawingTests() => new GameObject("camera").AddComponent<Camera>();

    /// <summary>A square of 10 units whose red channel tells it from the others.</summary>
    private static MeshRenderer Square(byte mark, float depth, Texture? texture, Blend blend = Blend.Alpha)
    {
        var square = new GameObject($"square {mark}").AddComponent<MeshRenderer>();
        square.transform.localPosition = new Vector3(0, 0, depth);
        square.sharedMaterial = new Material(Shader.sprite, texture) { blend = blend };
        square.mesh = new Mesh
        {
            vertices = [new(-5, -5, 0), new(-5, 5, 0), new(5, 5, 0), new(5, -5, 0)],
            colors = [.. Enumerable.Repeat(new Color32(mark, 0, 0), 4)],
        };
        square.mesh.SetTriangles([0, 1, 2, 0, 2, 3]);
        square.mesh.Apply();
        return square;
    }

    /// <summary>The marks in the order of drawing; a bar where a new draw call begins.</summary>
    private static string Picture()
    {
        var list = new DrawList();
        Engine.Drawing.Gather(list);
        var calls = new List<string>();
        foreach (var batch in list.allBatches)
        {
            var corners = list.allVertices.Slice(batch.First, batch.Count).ToArray();
            calls.Add(string.Join(' ', corners.Chunk(6).Select(square => square[0].Color.r)));
        }
        return string.Join(" | ", calls);
    }

    [Fact]
    public void RenderersAreSortedByDepthThenByCreation()
    {
        Square(1, 5, stone);
        var second = Square(2, 5, stone);
        Square(3, 5, stone);
        Square(4, -3, stone);
        Square(5, 120, stone);
        Square(6, 5, stone).sortingOrder = -1;
        Assert.Equal("5 6 1 2 3 4", Picture());

        second.enabled = false;
        Assert.Equal("5 6 1 3 4", Picture());
        second.enabled = true;
        Assert.Equal("5 6 1 2 3 4", Picture());
    }

    [Fact]
    public void ANewDrawCallStartsOnlyWhenTheSurfaceChanges()
    {
        Square(1, 9, stone);
        Square(2, 8, stone, Blend.Additive);
        Square(3, 7, wood);
        Square(4, 6, stone, Blend.Multiply);
        Square(5, 5, stone);
        Square(6, 4, stone).clip = new Rect(0, 0, 3, 3);
        Square(7, 3, stone).clip = new Rect(0, 0, 3, 3);
        Square(8, 2, stone).clip = new Rect(900, 900, 3, 3);
        Assert.Equal("1 2 | 3 | 4 | 5 | 6 7", Picture());
    }

    [Fact]
    public void CamerasRenderTheirLayersInOrderOfDepth()
    {
        var over = new GameObject("over").AddComponent<Camera>(camera => (camera.depth, camera.cullingMask) = (1, 1 << 8));
        Camera.all[0].cullingMask = 1;
        Square(1, 0, stone).gameObject.layer = 8;
        Square(2, 5, stone);
        Assert.Equal("2 | 1", Picture());
        over.depth = -1;
        Assert.Equal("1 | 2", Picture());
    }

    [Fact]
    public void AMaskClipsTheRenderersOfItsChildren()
    {
        var list = Square(1, 0, stone);
        var outer = list.gameObject.AddComponent<RectMask>(mask => mask.area = new Rect(-4, -4, 8, 8));
        var row = Square(2, 0, stone);
        row.transform.SetParent(list.transform);
        row.gameObject.AddComponent<RectMask>(mask => mask.area = new Rect(0, 0, 100, 100));
        Assert.Equal("1 | 2", Picture());
        Assert.Equal(new Rect(0, 0, 4, 4), row.clipInThisFrame);
        outer.enabled = false;
        Picture();
        Assert.Equal(new Rect(0, 0, 100, 100), row.clipInThisFrame);
        Assert.Null(list.clipInThisFrame);
    }

    [Fact]
    public void AnExceptionInOneRendererDoesNotAffectTheOthers()
    {
        Square(1, 3, stone);
        Square(2, 2, stone).mesh!.SetTriangles([0, 1, 99]);
        Square(3, 1, stone);
        Assert.Equal("1 3", Picture());
        Assert.Contains("square 2", Assert.Single(errors));
        errors.Clear();
    }

    [Fact]
    public void RenderingAStaticSceneDoesNotAllocate()
    {
        for (byte i = 0; i < 100; i++)
            Square(i, i % 7, i % 2 == 0 ? stone : wood);
        var list = new DrawList();
        Engine.Drawing.Gather(list);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Engine.Drawing.Gather(list);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Fact]
    public void PixelsAreConvertedToWorldPositionsAndBack()
    {
        var camera = Camera.main!;
        camera.transform.localPosition = new Vector3(100, 50, 0);
        Assert.Equal(new Vector3(100, 50, 0), camera.ScreenToWorld(new Vector2(Screen.width, Screen.height) / 2));
        var place = new Vector3(-20, 70, 0);
        var back = camera.ScreenToWorld(camera.WorldToScreen(place));
        Assert.Equal(place.X, back.X, 2);
        Assert.Equal(place.Y, back.Y, 2);
    }

    [Theory]
    [InlineData("89504E470D0A1A0A0000000D49484452000000200000001008060000", 32, 16)]
    [InlineData("FFD8FFE000040000FFC0000B080010002003", 32, 16)]
    public void ImageSizesAreReadWithoutAWindow(string file, int width, int height)
    {
        var texture = Texture.FromFile(Convert.FromHexString(file));
        Assert.Equal((width, height), (texture!.width, texture.height));
        Assert.Null(Texture.FromFile([1, 2, 3]));
    }
}
