namespace Hexbanner;

// The picture of the overlay covers the screen, whatever its shape.
public partial class Loader
{
    private static readonly string[] s_images = ["farmer", "magician", "robber", "ogrr", "swordman"];

    /// <summary>One of these backdrops is shown.</summary>
    public string[] pictures = [];

    public ScreenPicture back;

    /// <summary>The one in use.</summary>
    public ScreenPicture background { get; private set; }

    public Camera camera;
    public QvSprite? image;

    /// <summary>The picture follows the camera's size, and not the other way round.</summary>
    public bool fitBackground;

    public bool ignoreRetina;

    /// <summary>Before the picture looks for its texture.</summary>
    protected override void WhenCreated() =>
        back.texture = Resources.Load<Texture>("Backdrops/" + pictures[GlobalRandom.Range(0, pictures.Length)]);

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

    /// <param name="newSize">Half the height that is covered.</param>
    protected virtual void ConfigureBackground(float newSize)
    {
        if (fitBackground)
        {
            background.Fit(camera.aspect, newSize);
            return;
        }
        var (width, height) = (camera.aspect / ScreenPicture.PictureAspect, 2 * newSize);
        // A unit more on each side, at the same scale.
        var size = new Vector2(height * camera.aspect, height);
        var (du, dv) = (width / size.X, 1 / size.Y);
        background.uvArea = new Rect((1 - width) / 2 - du, -dv, width + 2 * du, 1 + 2 * dv);
        background.backgroundSize = size + new Vector2(2);
    }
}
