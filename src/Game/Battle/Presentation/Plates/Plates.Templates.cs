/*
 * Builds the object trees for a creature stack's plate, its damage label and the hit and count
 * animations in code, then wires their parts into component fields. Each builder creates the
 * children first and adds the main component last, because its initializer stores references to
 * objects that must already exist. BuildCount, Bar and Node are shared, so the animations use the
 * same sizes, fonts and bar scale as the plate itself. Nodes that start with an opacity of 0 stay
 * invisible until something raises it.
 */
namespace Hexbanner;

public sealed partial class CreatureStackIndication
{
    /// <summary>
    /// Size of the number's background. The effect sprite and the order badge are placed from half
    /// this width, so changing it moves them too.
    /// </summary>
    private const float Width = 44;
    private const float Height = 22;

    /// <summary>
    /// Vertical offset of the health bar from its root. The hit animation uses the same value, so
    /// its bars sit at the same height as those of the plate.
    /// </summary>
    internal const float BarHeight = -42;

    [Template("Battle/Plate")]
    private static CreatureStackIndication Template()
    {
        var root = new GameObject("Plate");
        var at = root.transform;
        var (count, background, number) = BuildCount(at);
        var boss = Node(at, "boss", FieldTile.PlateHeight);
        Kit.Sprite(boss.transform, "skull", 0, 0, size: 30);
        var health = BuildHealth(at);
        // Lies 7 beyond the right edge of the number, at x = 44 / 2 + 7 = 29.
        var effect = Kit.Sprite(at, "", Width / 2 + 7, FieldTile.PlateHeight + 2, bundle: BattleArt.Bundle);
        effect.startScale = new Vector2(0.7f);
        var (badge, order) = BuildOrder(at);
        var damage = CreatureDamageIndicator.Build(at);
        var (help, button) = BuildHelp(at);
        return root.AddComponent<CreatureStackIndication>(it =>
        {
            it.creatureCountOpacity = count;
            it.background = background;
            it.creatureCountText = number;
            it.bossOpacity = boss;
            it.healthBar = health;
            it.effect = effect;
            it.order = order;
            it.damageIndicator = damage;
            it.helpVisual = help;
            it.helpButton = button;
            it.orderBadge = badge;
        });
    }

    /// <summary>A number in the colour of its side, as on every plate.</summary>
    internal static (QvOpacityController node, QvSprite background, QvTextMesh number) BuildCount(Transform parent)
    {
        var node = Node(parent, "count", FieldTile.PlateHeight);
        var background = Kit.Stretched(
            node.transform, BackgroundOf(red: false), 0, 0, Width, Height, BattleArt.Bundle);
        var number = Kit.Label(node.transform, "", 0, 0, TextLook.Button, size: 20);
        // The text may take 38 of the 44 units, so long numbers keep clear of the background's
        // edges.
        FitText.Add(number, Width - 6);
        return (node, background, number);
    }

    /// <summary>One of several layered bars, each of which can be cropped.</summary>
    internal static QvCroppedSprite Bar(QvOpacityController node, string sprite) =>
        Kit.Group(node.transform, sprite).gameObject.AddComponent<QvCroppedSprite>(it =>
        {
            it.spriteBundle = QvSpriteBundle.Load(BattleArt.Bundle);
            it.startSprite = sprite;
            it.startScale = new Vector2(0.95f, 0.9f);
            // Ties the bar to the node, so that fading the node fades its layers together.
            it.opacityController = node;
        });

    /// <summary>
    /// Makes an empty group with an opacity controller of its own. The search for the controller
    /// above begins at the parent, so the new node can't find itself, and it happens while
    /// building: a controller added to the root later isn't linked.
    /// </summary>
    internal static QvOpacityController Node(Transform parent, string name, float y = 0) =>
        Kit.Group(parent, name, 0, y).gameObject.AddComponent<QvOpacityController>(
            it => it.opacityController = parent.gameObject.GetComponentInParent<QvOpacityController>());

    private static (QvOpacityController badge, QvTextLabel number) BuildOrder(Transform parent)
    {
        var badge = Node(parent, "order", FieldTile.PlateHeight);
        badge.startOpacity = 0;
        var at = badge.transform;
        // Adds to the position instead of replacing it, which keeps the height given by Node. The
        // badge ends up at x = -44 / 2 - 9 = -31, to the left of the number.
        at.localPosition += new Vector3(-Width / 2 - 9, 0, -0.1f);
        Kit.Sprite(at, "fight_order", 0, 0, bundle: BattleArt.Bundle);
        return (badge, BattleArt.Number(at, 0, 2.5f, 20, "#FFE9B8", "Fonts/BattleBold"));
    }

    private static CreatureHealthBar BuildHealth(Transform parent)
    {
        var node = Node(parent, "health", BarHeight);
        // Both bars hang below one node, so CreatureHealthBar can crop them separately but fade
        // them through a single controller.
        var (bottom, top) = (Bar(node, "health_shade"), Bar(node, "health"));
        return node.gameObject.AddComponent<CreatureHealthBar>(
            it =>
            {
                it.bottom = bottom;
                it.top = top;
                it.opacity = node;
            });
    }

    private static (QvOpacityController visual, QvButtonBase button) BuildHelp(Transform parent)
    {
        var node = Node(parent, "help", 26);
        node.startOpacity = 0;
        Kit.Sprite(node.transform, "round_green", 0, 0, size: 44);
        Kit.Label(node.transform, "?", 0, 1, TextLook.Title, size: 22);
        var button = Kit.TapArea(node.transform, 0, 0, 80, 90);
        // Disabled while the node is invisible, as the tap area would otherwise take taps with
        // nothing to see. Showing the help therefore needs both returned parts: the opacity and
        // the button.
        button.IsEnabled = false;
        return (node, button);
    }
}

public sealed partial class CreatureDamageIndicator
{
    internal static CreatureDamageIndicator Build(Transform parent)
    {
        var node = CreatureStackIndication.Node(parent, "damage");
        node.startOpacity = 0;
        var at = node.transform;
        // Replaces the position set by Node altogether, unlike the order badge, which keeps its
        // height.
        at.localPosition = new Vector3(0, 2, -1);
        var fade = Kit.Sprite(at, "plashka_uron", 0, 0, bundle: BattleArt.Bundle);
        var value = Kit.Label(at, "", 2, 0, TextLook.PaperBold, size: 15);
        FitText.Add(value, 72);
        var icon = Kit.Group(at, "icon", -29);
        var sign = Kit.Sprite(icon, "plashka_uron_skull", 0, 0, bundle: BattleArt.Bundle);
        sign.startScale = new Vector2(0.8f);
        return node.gameObject.AddComponent<CreatureDamageIndicator>(it =>
        {
            it.value = value;
            it.icon = icon.gameObject;
            it.iconSprite = sign;
            it.fade = fade;
            it.opacityController = node;
        });
    }
}

public sealed partial class CreatureHitAnimation
{
    [Template("Battle/Hit")]
    private static CreatureHitAnimation Template()
    {
        var root = new GameObject("Hit");
        var node = CreatureStackIndication.Node(root.transform, "bars", CreatureStackIndication.BarHeight);
        node.startOpacity = 0;
        // Three layers instead of the plate's two: the low bar lies between the shade and the full
        // one and can be cropped on its own.
        var (bottom, middle, top) = (
            CreatureStackIndication.Bar(node, "health_shade"),
            CreatureStackIndication.Bar(node, "health_low"),
            CreatureStackIndication.Bar(node, "health"));
        return root.AddComponent<CreatureHitAnimation>(it =>
        {
            it.bottom = bottom;
            it.middle = middle;
            it.top = top;
            // The object that holds all the bars, so scaling it scales them together while the
            // root keeps its size.
            it.scaler = node.gameObject;
            it.opacity = node;
        });
    }
}

public sealed partial class CreatureCountAnimation
{
    [Template("Battle/Count")]
    private static CreatureCountAnimation Template()
    {
        var root = new GameObject("CountChange");
        // Two complete numbers at the same spot, each with its own opacity, so that one can be
        // faded independently of the other.
        var bottom = CreatureStackIndication.BuildCount(root.transform);
        var top = CreatureStackIndication.BuildCount(root.transform);
        bottom.node.startOpacity = 0;
        top.node.startOpacity = 0;
        return root.AddComponent<CreatureCountAnimation>(it =>
        {
            (it.countBottomOpacity, it.countBottomBackground, it.countBottomText) = bottom;
            (it.countTopOpacity, it.countTopBackground, it.countTopText) = top;
        });
    }
}
