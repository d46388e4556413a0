namespace Hexbanner;

public sealed partial class SimpleEffectVisualObject
{
    private const float Seconds = 0.25f;

    /// <summary>Who can't move stands in a block of ice.</summary>
    [Template("Effects/Ice")]
    private static SimpleEffectVisualObject Ice()
    {
        var (visual, at) = Build("Ice");
        var block = Kit.Picture(at, "ice_cube", 0, 30, 96, BattleArt.Things);
        block.transform.localPosition += new Vector3(0, 0, -1);
        block.startOpacity = 0.75f;
        return visual;
    }

    /// <summary>The effect's own sign hovers above the head.</summary>
    public static SimpleEffectVisualObject OfIcon(string icon) => Templates.Of(() =>
    {
        var (visual, at) = Build(icon);
        var sign = Kit.Group(at, "sign");
        Kit.Picture(sign, icon, 0, 0, 24, "Effects");
        visual.gameObject.AddComponent<Timeline>(it => (it.playAutomatically, it.loops) = (true, true))
            .Move(value => sign.localPosition = new Vector3(0, value, -1), (0, 2), (0.8f, 8), (1.6f, 2));
        return visual;
    });

    private static (SimpleEffectVisualObject visual, Transform at) Build(string name)
    {
        var root = new GameObject(name);
        var node = root.AddComponent<QvOpacityController>(it => it.startOpacity = 0);
        var visual = root.AddComponent<SimpleEffectVisualObject>(
            it => (it.opacityController, it.appearTime) = (node, Seconds));
        return (visual, root.transform);
    }
}

public sealed partial class SpriteEffectVisualObject
{
    [Template("Effects/Stars")]
    private static SpriteEffectVisualObject Stars()
    {
        var root = new GameObject("Stars");
        var node = root.AddComponent<QvOpacityController>();
        var sprite = Kit.Picture(root.transform, "", 0, -6, 0, BattleArt.Effects);
        sprite.startScale = new Vector2(0.5f);
        sprite.transform.localPosition += new Vector3(0, 0, -1);
        return root.AddComponent<SpriteEffectVisualObject>(it =>
            (it.sprite, it.persistentAnimation, it.opacityController, it.disappearTime) = (sprite, "stun", node, 0.3f));
    }
}
