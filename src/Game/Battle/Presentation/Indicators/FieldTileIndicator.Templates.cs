/*
 * Builds the indicators in code, each under the path in its Template attribute. BuildRising makes
 * a root with an animated body; the other methods hang a number, word or sprite on the body and
 * add the indicator component to the root. The timeline on the root calls ReleaseAnimation and
 * Finish by name, so anything built on BuildRising needs a component with these methods.
 */
namespace Hexbanner;

// All indicators pop up, stay for a moment and fade out. They don't move, because the next one is placed directly above.
public partial class FieldTileIndicator
{
    [Template("Indicators/Damage")]
    private static FieldTileIndicator Damage() => BuildNumber(34, "#FF8A6A");

    [Template("Indicators/CriticalDamage")]
    private static FieldTileIndicator CriticalDamage()
    {
        // Child 0 of the root is the body from BuildRising. What hangs on it is scaled, raised and
        // faded together with the number.
        var number = RawDamage();
        var star = Kit.Sprite(number.transform.GetChild(0), "slash_heavy", 0, 0, size: 110, BattleArt.Effects);
        star.transform.localPosition = new Vector3(0, 0, 1);
        Kit.Localized(number.transform.GetChild(0), "BattleScene.Critical", 0, 36, new TextLook("Title", "#FFF0CC", 0.16f), size: 25);
        return number;
    }

    [Template("Indicators/RawDamage")]
    private static FieldTileIndicator RawDamage()
    {
        var number = BuildNumber(50, "#FFC93A");
        // Critical damage shakes too, because it starts from this template.
        number.gameObject.AddComponent<CameraShake>();
        return number;
    }

    [Template("Indicators/Healing")]
    private static FieldTileIndicator Healing() => BuildNumber(34, "#9BEA6C");

    [Template("Indicators/CoinsIndicator")]
    private static FieldTileIndicator Coins()
    {
        var number = BuildNumber(30, "#FFE08A");
        // Hangs on the label and not on the body, 46 to the left of its origin. The value is set,
        // since BuildNumber has just assigned it.
        Kit.Sprite(number.value!.transform, "coin", -46, 0, size: 30);
        return number;
    }

    [Template("Indicators/Miss")]
    private static FieldTileIndicator Miss() => BuildWord("BattleScene.Miss", "#D9D2E6");

    [Template("Indicators/Evasion")]
    private static FieldTileIndicator Evasion() => BuildWord("BattleScene.Evasion", "#A8E6F5");

    [Template("Indicators/Fear")]
    private static FieldTileIndicator Fear()
    {
        var (root, body) = BuildRising();
        Kit.Sprite(body.transform, "effect_Fear", 0, 0, size: 34, "Effects");
        return root.AddComponent<FieldTileIndicator>();
    }

    private static FieldTileIndicator BuildNumber(float size, string color)
    {
        var (root, body) = BuildRising();
        var number = BattleArt.Number(body.transform, 0, 0, size, color);
        return root.AddComponent<FieldTileIndicator>(it => it.value = number);
    }

    /// <summary>
    /// Leaves value null, as there is no number to fill in.
    /// </summary>
    private static FieldTileIndicator BuildWord(string key, string color)
    {
        var (root, body) = BuildRising();
        Kit.Localized(body.transform, key, 0, 0, new TextLook("Title", color, 0.12f), size: 28);
        return root.AddComponent<FieldTileIndicator>();
    }

    /// <summary>The root belongs to the tile, so only its child is animated.</summary>
    internal static (GameObject root, QvOpacityController body) BuildRising()
    {
        var root = new GameObject("Indicator");
        var body = Kit.Group(root.transform, "body").gameObject.AddComponent<QvOpacityController>();
        var at = body.transform;
        // Keys are pairs of seconds and value. The body pops up to 1.25 at 0.1 and settles at 0.2.
        // The place is released at 0.95, while the picture is still fading, so the next indicator
        // can come a little early. Finish destroys the object at 1.05, just when the opacity
        // reaches 0; an earlier call would cut the fade short.
        root.AddComponent<Timeline>(it => it.playAutomatically = true)
            .Move(value => at.localScale = new Vector3(value, value, 1), (0, 0.3f), (0.1f, 1.25f), (0.2f, 1), (1, 0.9f))
            .Move(value => at.localPosition = new Vector3(0, value, -1), (0, -14), (0.12f, 6), (0.7f, 9), (1.05f, 18))
            .Move(value => body.opacity = value, (0.7f, 1), (1.05f, 0))
            .Call(0.95f, nameof(ReleaseAnimation))
            .Call(1.05f, nameof(Finish));
        return (root, body);
    }
}

public sealed partial class EffectFieldTileIndicator
{
    [Template("Indicators/Effect")]
    private static EffectFieldTileIndicator Template()
    {
        var (root, body) = BuildRising();
        var icon = Kit.Sprite(body.transform, "attr_damage", 0, 0, size: 34);
        var arrow = Kit.Sprite(body.transform, "arrow_up", 17, -6, size: 24);
        // Configure changes both sprites for each use, and sets its speed on the timeline that
        // BuildRising has put on the root.
        return root.AddComponent<EffectFieldTileIndicator>(it =>
            (it._iconSprite, it._arrowSprite, it._animation) = (icon, arrow, root.GetComponent<Timeline>()));
    }
}
