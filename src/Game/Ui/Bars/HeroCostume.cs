namespace Hexbanner;

/// <summary>Covers the hero's button with his portrait while he wears a costume, because the button only shows his usual look.</summary>
public sealed class HeroCostume : Component
{
    private const int Blue = 2;

    public ThingTile portrait;
    public QvOpacityController node;

    private string? _shown;

    public static void Add(Transform button, float size)
    {
        var at = Kit.Group(button, "costume");
        var node = Kit.Node(at);
        node.startOpacity = 0;
        var portrait = Kit.Tile(at, size);
        portrait.button.IsEnabled = false;
        at.gameObject.AddComponent<HeroCostume>(it => (it.portrait, it.node) = (portrait, node));
    }

    protected override void EachFrame()
    {
        if (_shown == Player.current.skinId)
            return;
        _shown = Player.current.skinId;
        var isWorn = SkinMetadata.Find(_shown) is { isDefault: false };
        node.opacity = isWorn ? 1 : 0;
        if (isWorn)
            portrait.Show(QvSpriteBundle.Load("Heroes"), _shown!, Blue, fills: true);
    }
}
