namespace Hexbanner;

/// <summary>A picture that fills the screen, whatever its shape; what is left over at two sides is cut off.</summary>
public sealed class ScreenPicture : QvBackgroundArea
{
    /// <summary>Width by height of the pictures for it.</summary>
    public const float PictureAspect = 1364f / 768;

    /// <summary>The middle of the buttons on the title picture: they stand on the valley, right of the heroes.</summary>
    internal const float Column = 320;

    internal const float LogoDepth = 90;

    /// <summary>World units that it is larger than the screen, so that rounding never shows a gap at its edge.</summary>
    private const float Margin = 2;

    /// <summary>What stands on a place of the picture; see <see cref="Pin"/>.</summary>
    private readonly List<(Transform part, float x)> pinned = [];

    private Camera? view;
    private Vector2 fitted;

    public static ScreenPicture Add(Transform parent, string name, float z = 100) =>
        Kit.Group(parent, name, z: z).gameObject.AddComponent<ScreenPicture>(it =>
            it.texture = name == "" ? null : Resources.Load<Texture>("Backdrops/" + name));

    /// <summary>The title picture with the logo: as the loading overlay shows it, so that one can fade into the other unseen.</summary>
    public static ScreenPicture AddTitle(Transform screen)
    {
        Kit.Group(screen, "Camera", z: -100).gameObject.AddComponent<Camera>(it =>
        {
            it.isMain = true;
            it.background = Color.black;
        });
        var picture = Add(screen, "splash");
        // Overlays draw it too, above their picture, so that it never flickers when they fade.
        AddLogo(screen, LogoDepth).gameObject.layer = Loader.Layer;
        return picture;
    }

    public static QvSprite AddLogo(Transform screen, float z = 0) =>
        Kit.Picture(Kit.Group(screen, "title", z: z), "logo", 240, 198, 504, "Title");

    /// <param name="aspect">Width by height of the screen.</param>
    /// <param name="halfHeight">Of the screen, in world units.</param>
    public void Fit(float aspect, float halfHeight)
    {
        var width = aspect / PictureAspect;
        uvArea = width > 1 ? new Rect(0, (1 - 1 / width) / 2, 1, 1 / width) : new Rect((1 - width) / 2, 0, width, 1);
        backgroundSize = new Vector2(2 * halfHeight * aspect + Margin, 2 * halfHeight + Margin);
        UpdateUV();
        foreach (var (part, x) in pinned)
            part.localPosition = part.localPosition with { X = x * Math.Max(1, width) };
    }

    /// <summary>Moves a part of the screen sideways with the picture, which grows on wide screens.</summary>
    public void Pin(Transform part) => pinned.Add((part, part.localPosition.X));

    /// <summary>The player may change the shape of the window at any time.</summary>
    protected override void LateInFrame()
    {
        if (view == null)
            view = QvGraphicsCore.FindCameraFor(gameObject);
        if (view == null || fitted == new Vector2(view.aspect, view.orthographicSize))
            return;
        fitted = new Vector2(view.aspect, view.orthographicSize);
        Fit(view.aspect, view.orthographicSize);
    }
}
