namespace Hexbanner;

/// <summary>The background image of a battle. It is scaled up in very wide windows, so that it always fills the screen.</summary>
public sealed class Backdrop : Renderer
{
    private static readonly Vector2 size = new(1366, 768);

    public Texture? texture;

    public override Bounds bounds => new(transform.position, new Vector3(size, 0));

    /// <summary>For screens that have nothing else behind their popups or cards.</summary>
    public static Backdrop AddWithCamera(Transform screen, string name)
    {
        Kit.Group(screen, "Camera", z: -100).gameObject.AddComponent<Camera>(it => (it.isMain, it.background) = (true, Color.black));
        return Kit.Group(screen, "Backdrop", z: 100).gameObject.AddComponent<Backdrop>(
            it => it.texture = Resources.Load<Texture>("Backdrops/" + name));
    }

    protected override void Draw(DrawList list)
    {
        var view = list.view;
        var filled = size * Math.Max(1, Math.Max(view.width / size.X, view.height / size.Y));
        list.Use(texture);
        list.Quad(transform.matrix, new Rect(-filled.X / 2, -filled.Y / 2, filled.X, filled.Y), Color.white);
    }
}
