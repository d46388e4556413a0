namespace Hexbanner;

/// <summary>A background picture that fills the screen and is cropped to its aspect ratio.</summary>
public sealed class ScreenPicture : QvBackgroundArea
{
    /// <summary>The aspect ratio (width by height) of the textures.</summary>
    public const float PictureAspect = 1364f / 768;

    /// <summary>The x position of the buttons on the title picture, in world units.</summary>
    internal const float Column = 320;

    internal const float LogoDepth = 90;

    /// <summary>The picture is larger than the screen by this number of world units, to avoid gaps from rounding.</summary>
    private const float Margin = 2;

    /// <summary>Objects that move with the picture; see <see cref="Pin"/>.</summary>
    private readonly List<(Transform part, float x)> pinned = [];

    private Camera? view;
    private Vector2 fitted;

    public static ScreenPicture Add(Transform parent, string name, float z = 100) =>
        Kit.Group(parent, name, z: z).gameObject.AddComponent<ScreenPicture>(it =>
            it.texture = name == "" ? null : Resources.Load<Texture>("Backdrops/" + name));

    /// <summary>
    /// Adds the title picture with the logo, at the same place as in the loading overlay, so that fades between them are
    /// invisible.
    /// </summary>
    public static ScreenPicture AddTitle(Transform screen)
    {
        Kit.Group(screen, "Camera", z: -100).gameObject.AddComponent<Camera>(it =>
        {
            it.isMain = true;
            it.background = Color.black;
        });
        var picture = Add(screen, "splash");
        // The overlay's camera also draws the logo, so that it doesn't flicker during a fade.
        AddLogo(screen, LogoDepth).gameObject.layer = Loader.Layer;
        return picture;
    }

    public static QvSprite AddLogo(Transform screen, float z = 0) =>
        Kit.Sprite(Kit.Group(screen, "title", z: z), "logo", 240, 198, 504, "Title");

    /// <param name="aspect">The aspect ratio of the screen.</param>
    /// <param name="halfHeight">Half the height of the screen, in world units.</param>
    public void Fit(float aspect, float halfHeight)
    {
        var width = aspect / PictureAspect;
        uvArea = width > 1 ? new Rect(0, (1 - 1 / width) / 2, 1, 1 / width) : new Rect((1 - width) / 2, 0, width, 1);
        backgroundSize = new Vector2(2 * halfHeight * aspect + Margin, 2 * halfHeight + Margin);
        UpdateUV();
        foreach (var (part, x) in pinned)
            part.localPosition = part.localPosition with { X = x * Math.Max(1, width) };
    }

    /// <summary>Moves an object horizontally with the picture, which is scaled up on wide screens.</summary>
    public void Pin(Transform part) => pinned.Add((part, part.localPosition.X));

    /// <summary>The window can be resized at any time.</summary>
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
