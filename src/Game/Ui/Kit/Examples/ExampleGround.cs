/*
 * Gives an example scene a camera at z -100 and a meadow backdrop at z 100, so whatever is built
 * around z 0 lies between them.
 */
namespace Hexbanner;

/// <summary>The camera and background of the examples.</summary>
internal static class ExampleGround
{
    public static void Show()
    {
        new GameObject("camera").AddComponent<Camera>().transform.localPosition = new Vector3(0, 0, -100);
        new GameObject("backdrop").AddComponent<QvBackground>(it =>
        {
            it.texture = Resources.Load<Texture>("Backdrops/meadow");
            it.size = new Vector2(1820, 1024);
        }).transform.localPosition = new Vector3(0, 0, 100);
    }
}
