namespace Hexbanner;

/// <summary>The picture behind a battle. In very wide windows it grows, so that it always fills the screen.</summary>
public sealed class Backdrop : Renderer
{
    private static readonly Vector2 size = new(1366, 768);

    public Texture? picture;

    public override Bounds bounds => new(transform.position, new Vector3(size, 0));

    protected override void Draw(DrawList list)
    {
        var view = list.view;
        var filled = size * Math.Max(1, Math.Max(view.width / size.X, view.height / size.Y));
        list.Use(picture);
        list.Quad(transform.matrix, new Rect(-filled.X / 2, -filled.Y / 2, filled.X, filled.Y), Color.white);
    }
}
