namespace Hexbanner;

/// <summary>The player's hero on an island, where he doesn't walk.</summary>
public sealed class FixedMapHero : Component
{
    private const float Depth = -2;
    private const float Scale = 0.9f;

    /// <summary>The area above his feet that he hides.</summary>
    private const float HalfWidth = 54, Height = 110;

    public ClipController? figure;
    public SwfClipOpacity clipOpacity;

    public string skinId { get; private set; } = "";

    /// <summary>Places the hero on a node of the island.</summary>
    /// <param name="node">The node. It has the same parent as the hero.</param>
    /// <param name="reverse">Whether the hero looks to the left.</param>
    public void Configure(Component node, bool reverse)
    {
        skinId = Player.current.currentFaction?.currentSkinId ?? "";
        if (Skin.Find(Skin.MapKey, skinId) is not { idleAnimation: { } idle })
        {
            Log.Error($"Doesn't exist skin {skinId}");
            return;
        }
        transform.localPosition = node.transform.localPosition with { Z = Depth };
        clipOpacity.opacity = 1;
        if (figure == null)
        {
            Log.Error("Doesn't set clip controller");
            return;
        }
        figure.transform.localScale = new Vector3(reverse ? -Scale : Scale, Scale, 1);
        Kit.PlayClip(figure, new ClipAssetInfo(idle.name, idle, ClipLoopMode.Loop));
    }

    /// <summary>Steps aside if he would hide the spot of the next battle.</summary>
    public void Uncover(Component next)
    {
        var way = next.transform.localPosition - transform.localPosition;
        if (way.Y is > 0 and < Height && MathF.Abs(way.X) < HalfWidth)
            transform.localPosition += new Vector3(way.X < 0 ? way.X + HalfWidth : way.X - HalfWidth, 0, 0);
    }
}
