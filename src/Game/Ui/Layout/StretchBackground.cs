namespace Hexbanner;

/// <summary>Keeps a background as large as the whole view when the window is resized.</summary>
public class StretchBackground : Component
{
    /// <summary>The additional size in world units that avoids gaps at the edges.</summary>
    private const float Margin = 4;

    public QvBackground? background;
    public bool stretchHorizontally = true;
    public bool stretchVertically = true;

    protected override void LateInFrame()
    {
        if (background == null)
            return;
        var view = new Vector2(Screen.width, Screen.height);
        if (QvGraphicsCore.FindCameraFor(gameObject) is { } camera)
            view = Vector2.Max(view, 2 * camera.orthographicSize * new Vector2(camera.aspect, 1));
        var size = background.backgroundSize;
        background.backgroundSize = new Vector2(
            stretchHorizontally ? view.X + Margin : size.X, stretchVertically ? view.Y + Margin : size.Y);
    }
}
