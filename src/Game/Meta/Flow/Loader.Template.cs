namespace Hexbanner;

public partial class Loader
{
    /// <summary>The render layer of the overlay's own camera, which draws after all others.</summary>
    internal const int Layer = 31;

    /// <summary>Behind the logo of the title screens, which stays visible while the overlay fades.</summary>
    private const float BackDepth = ScreenPicture.LogoDepth + 5;

    private static readonly string[] pictures = ["loading_1", "loading_2", "loading_3", "loading_4"];

    /// <summary>Decodes the pictures in the background, because the overlay appears at once when a button is tapped.</summary>
    internal static void PrefetchPictures() => Resources.Prefetch<Texture>(pictures.Select(PathOf));

    [Template("Prefabs/Loader")]
    private static Loader Template() => Build(pictures, (it, at) =>
        it.loadingLabel = Kit.Localized(at, "Common.Loading", 0, -320, TextLook.Title, 34));

    [Template("Prefabs/LoaderMain")]
    private static Loader MainTemplate() => Build(["splash"], (it, at) =>
    {
        ScreenPicture.AddLogo(at);
        // Both labels are in the column of the lobby's buttons.
        it.loadingLabel = Kit.Localized(at, "Common.Loading", ScreenPicture.Column, -220, TextLook.Title, 30);
        FitText.Add(it.loadingLabel, 370);
        it.back.Pin(it.loadingLabel.transform);
        it.versionLabel = Kit.Label(at, "", ScreenPicture.Column, -356, TextLook.Button, 18, TextAnchor.MiddleLeft);
        it.back.Pin(it.versionLabel.transform);
    });

    private static Loader Build(string[] backdrops, Action<Loader, Transform> add)
    {
        var root = new GameObject("Loader");
        var at = root.transform;
        var camera = Kit.Group(at, "camera", 0, 0, -100).gameObject.AddComponent<Camera>(
            it => (it.depth, it.cullingMask) = (100, 1 << Layer));
        var back = Kit.Group(at, "back", z: BackDepth).gameObject.AddComponent<ScreenPicture>(
            it => it.startOpacity = 0);
        var node = root.AddComponent<QvOpacityController>(it => it.startOpacity = 0);
        root.AddComponent<TouchLayerArea>(it => (it.FullScreen, it.ReceiveCancel) = (true, true));
        var loader = root.AddComponent<Loader>(it =>
        {
            it.camera = camera;
            it.back = back;
            it.opacityController = node;
            it.fitBackground = true;
            it.backdrops = backdrops;
            add(it, at);
        });
        foreach (var part in root.GetComponentsInChildren<Component>(true))
            part.gameObject.layer = Layer;
        return loader;
    }
}
