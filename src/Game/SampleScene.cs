namespace Hexbanner;

/// <summary>Something to look at until the battle opens first.</summary>
internal static class SampleScene
{
    [Scene("Sample")]
    [Example("sample")]
    public static void Build()
    {
        var camera = new GameObject("camera").AddComponent<Camera>();
        camera.isMain = true;
        camera.background = Color.Hex("#2B1D46");
    }
}
