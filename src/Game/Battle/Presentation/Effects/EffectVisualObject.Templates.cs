/*
 * Builds the templates of simple effect visuals. Each factory gives Build a callback that fills
 * the inner "fitted" group, while Build supplies the root with its opacity controller, the fitter
 * and the visual object that fades them.
 */
namespace Hexbanner;

public sealed partial class SimpleEffectVisualObject
{
    /// <summary>
    /// Used as appearTime, which sets the length of both the fade-in and the fade-out.
    /// </summary>
    private const float Seconds = 0.25f;

    /// <summary>A looping effect around the body, such as ice, flames or roots.</summary>
    public static SimpleEffectVisualObject AroundBody(string effect) => Build(effect, (at, fitting) =>
    {
        fitting.isAroundBody = true;
        // The scale is set on the sprite because EffectFitter overwrites that of the group in
        // every frame.
        Kit.Sprite(at, effect, 0, BattleArt.Chest, bundle: BattleArt.Effects).scale = new Vector2(0.8f);
    });

    /// <summary>A looping effect above the head, such as stars or smoke.</summary>
    public static SimpleEffectVisualObject AroundHead(string effect, float height, string pose = "") => Build(effect, (at, fitting) =>
    {
        fitting.pose = pose;
        Kit.Sprite(at, effect, 0, height, bundle: BattleArt.Effects).scale = new Vector2(0.72f);
    });

    /// <summary>The icon of the effect, floating above the head.</summary>
    public static SimpleEffectVisualObject OfIcon(string bundle, string icon) => Build(icon, (at, _) =>
    {
        var sign = Kit.Group(at, "sign");
        Kit.Sprite(sign, icon, 0, 0, size: 28, bundle);
        // The sign rises from 2 to 8 in 0.8 s and is back at 2 after 1.6 s, so the loop restarts
        // without a jump.
        at.gameObject.AddComponent<Timeline>(it => (it.playAutomatically, it.loops) = (true, true))
            .Move(value => sign.localPosition = new Vector3(0, value, 0), (0, 2), (0.8f, 8), (1.6f, 2));
    });

    private static SimpleEffectVisualObject Build(string name, Action<Transform, EffectFitter> fill) => Templates.Of(() =>
    {
        var root = new GameObject(name);
        // Starts invisible because the fade-in raises the current opacity; at 1 it would end at
        // once.
        var node = root.AddComponent<QvOpacityController>(it => it.startOpacity = 0);
        var at = Kit.Group(root.transform, "fitted", z: -1);
        fill(at, at.gameObject.AddComponent<EffectFitter>());
        return root.AddComponent<SimpleEffectVisualObject>(it => (it.opacityController, it.appearTime) = (node, Seconds));
    });
}
