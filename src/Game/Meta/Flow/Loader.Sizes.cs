namespace Hexbanner;

// Fits the overlay's background to the screen.
public partial class Loader
{
    private static readonly string[] s_images = ["farmer", "magician", "robber", "ogrr", "swordman"];

    /// <summary>The backdrops from which one is picked at random.</summary>
    public string[] backdrops = [];

    public ScreenPicture back;

    /// <summary>The background in use.</summary>
    public ScreenPicture background { get; private set; }

    public Camera camera;
    public QvSprite? image;

    /// <summary>True to fit the background to the camera; false to fit the camera to the screen's height in pixels.</summary>
    public bool fitBackground;

    public bool ignoreRetina;

    /// <summary>Must run before the background loads its texture.</summary>
    protected override void WhenCreated() =>
        back.texture = Resources.Load<Texture>(PathOf(backdrops[GlobalRandom.Range(0, backdrops.Length)]));

    private static string PathOf(string backdrop) => "Backdrops/" + backdrop;

    private void StartAwake()
    {
        var size = fitBackground ? camera.orthographicSize : Screen.height * 0.5f;
        if (!fitBackground && QvGraphicsCore.current.isRetina && !ignoreRetina)
            size *= 0.5f;
        if (!fitBackground && image != null && !QvMath.Approximately(camera.orthographicSize, size))
            ScaleImage(size / camera.orthographicSize);
        ConfigureBackground(size);
        if (!fitBackground)
            camera.orthographicSize = size;
        if (image != null)
            image.startSprite = s_images[GlobalRandom.Range(0, s_images.Length)];
    }

    private void ScaleImage(float factor)
    {
        var place = image!.transform;
        place.localScale = new Vector3(factor, factor, 1);
        place.position *= new Vector3(factor, factor, 1);
    }

    /// <param name="newSize">Half of the covered height, in world units.</param>
    protected virtual void ConfigureBackground(float newSize)
    {
        if (fitBackground)
        {
            background.Fit(camera.aspect, newSize);
            return;
        }
        var (width, height) = (camera.aspect / ScreenPicture.PictureAspect, 2 * newSize);
        // One unit larger on each side, without changing the scale.
        var size = new Vector2(height * camera.aspect, height);
        var (du, dv) = (width / size.X, 1 / size.Y);
        background.uvArea = new Rect((1 - width) / 2 - du, -dv, width + 2 * du, 1 + 2 * dv);
        background.backgroundSize = size + new Vector2(2);
    }
}
