/*
 * Builds the lower row: the spells button, two ability buttons, wait and defense, each with a help
 * icon. AddTurnButtons creates the controls first, because brackets and help icons are attached to
 * them as children and move or fade along. The make methods nest several opacity nodes, so that a
 * whole button, its contents and its badges can be faded separately. Much starts transparent or
 * disabled and is only prepared here.
 */
namespace Hexbanner;

// The lower row: the actions of the stack and its hero.
public sealed partial class BattleSceneUI
{
    private const float RowOfTurn = 52;
    /// <summary>
    /// The step between the ability, wait and defense buttons: 92, 181, 270.
    /// </summary>
    private const float Distance = 89;

    /// <summary>The offset of the following buttons when the creature has a second ability.</summary>
    private const float SecondAbility = 101;

    private static void AddTurnButtons(BattleSceneUI it, Transform at)
    {
        it.doubleFrameTransform = Kit.Group(at, "frame");
        // Gives brackets at 89 * 1.5 = 133.5 and 89 * 2.5 = 222.5, in the gaps on either side of
        // the wait button.
        for (var i = 1; i < 3; i++)
            AddClip(it.doubleFrameTransform, Distance * (i + 0.5f), RowOfTurn);
        it.rageButton = MakeSpellsButton(at, 0);
        // Both buttons always exist. The spare one stands at 92 + 101 = 193, almost on the wait
        // button at 181, so the buttons after it need the SecondAbility offset while it is
        // visible.
        it.specialButton =
        [
            MakeActionButton(at, 92, isSpare: false),
            MakeActionButton(at, 92 + SecondAbility, isSpare: true),
        ];
        // These two brackets are shown and hidden with their buttons.
        it.leftBorder = AddClip(it.rageButton.mainOpacityController.transform, Distance / 2);
        // The spare button is made with isSpare, so its node isn't null. The bracket sits half the
        // offset back, at -50.5, between the two abilities.
        AddClip(it.specialButton[1].spareNode!.transform, -SecondAbility / 2);
        it.waitButton = HudButton(at, "button_wait", 181, RowOfTurn);
        it.defenseButton = HudButton(at, "button_defence", 270, RowOfTurn);
        // Each icon is a child of its control and so keeps its place on it when the row is
        // rearranged.
        it.helpIconButtons =
        [
            HelpIcon(it.specialButton[0].transform, BattleScene.HelpSpecialAction),
            HelpIcon(it.specialButton[1].transform, BattleScene.HelpSpecial2Action),
            HelpIcon(it.waitButton.transform, BattleScene.HelpWait),
            HelpIcon(it.defenseButton.transform, BattleScene.HelpDefense),
            HelpIcon(it.rageButton.transform, BattleScene.HelpRage),
        ];
    }

    private static SpellsButton MakeSpellsButton(Transform at, float x)
    {
        var group = Kit.Group(at, "spells", x, RowOfTurn);
        // Covers frame and button together, so fading this node hides the whole control, along
        // with the bracket that AddTurnButtons attaches to it.
        var node = Kit.Node(group);
        var frame = Kit.Sprite(group, "frame_big", 0, 0, bundle: "Spells");
        var face = Kit.Sprite(group, "magic_button", 0, 0, bundle: "Spells");
        var button = Kit.Button<SpellsButton>(face, out var content);
        Kit.Stretched(content, "pill", 4, -32, 62, 28);
        Kit.Sprite(content, "mana", -18, -32, size: 30);
        var counter = Kit.Label(content, "0", 14, -32, TextLook.Button, size: 21);
        var badge = Kit.Group(content, "badge", 28, 28);
        // A node of its own lets the clock badge appear and disappear without the rest of the
        // button.
        var badgeNode = Kit.Node(badge);
        Kit.Stretched(badge, "pill", 0, 0, 32, 32);
        var sign = Kit.Sprite(badge, "clock_little", 0, 0);
        button.mainOpacityController = node;
        button.frame = frame;
        button.iconSprite = face;
        button.counterText = counter.requiredTextMesh;
        button.waiter = badgeNode;
        button.waiterSprite = sign;
        // Sits on the content, which holds the mana counter but not the outer frame.
        button.generateRageAnimation = content.gameObject.AddComponent<RuneCounterAnimation>();
        button.spellsPopupPrototype = Templates.Load<SpellsCastNewPopup>("Popups/SpellsCastNewPopup")!;
        BlockFieldTaps(button, false);
        return button;
    }

    private static ActionButton MakeActionButton(Transform at, float x, bool isSpare)
    {
        var group = Kit.Group(at, "ability", x, RowOfTurn);
        var node = Kit.Node(group);
        // Only the spare button starts invisible; the first one appears with the row.
        node.startOpacity = isSpare ? 0 : 1;
        var face = Kit.Sprite(group, "ability_rest", 0, 0, size: 84, "Spells");
        var it = Kit.Button<ActionButton>(face, out var content);
        // Icon, cooldown shade and counter lie in this inner group, but the frame is attached to
        // the content beside it. Fading innerContent therefore leaves the frame visible.
        var inner = Kit.Group(content, "inner");
        it.innerContent = Kit.Node(inner);
        it.icon = Kit.Sprite(inner, "", 0, 0, bundle: "Spells");
        it.cooldown = MakeShade(inner);
        it.frame = Kit.Sprite(content, "ability_frame", 0, 0, bundle: "Spells");
        // Pill, counter and hourglass share one spot. Pill and hourglass start transparent and the
        // counter is empty, so the corner looks bare until one of them is needed.
        it.panel = Kit.Stretched(inner, "pill", 24, -26, 38, 30);
        it.counterText = Kit.Label(inner, "", 24, -26, TextLook.Button, size: 21);
        it.hourglass = Kit.Sprite(inner, "hourglass", 24, -26, size: 28);
        it.hourglassTransform = it.hourglass.transform;
        it.panel.startOpacity = 0;
        it.hourglass.startOpacity = 0;
        it.frameSelectedSprite = "ability_frame_choose";
        it.frameLockedSprite = "ability_locked";
        it.disabledSprite = "ability_rest";
        it.DisabledState = "ability_rest";
        // Null marks the ordinary button; code that uses the node has to expect that, or know that
        // it holds the spare one.
        it.spareNode = isSpare ? node : null;
        it.accent = MakeAccent(content);
        BlockFieldTaps(it, false);
        return it;
    }

    /// <summary>The shade itself is opaque or hidden; its parent node makes it translucent.</summary>
    private static QvCroppedSprite MakeShade(Transform at)
    {
        var group = Kit.Group(at, "cooldown");
        var node = Kit.Node(group);
        node.startOpacity = 0.62f;
        return Kit.Group(group, "shade").gameObject.AddComponent<QvCroppedSprite>(shade =>
        {
            shade.spriteBundle = QvSpriteBundle.Load("Spells");
            shade.startSprite = "ability_shade";
            shade.opacityController = node;
            // No shade is visible until the cooldown raises this opacity.
            shade.startOpacity = 0;
        });
    }

    /// <summary>Sparks around the button.</summary>
    private static ParticleReference MakeAccent(Transform at)
    {
        var sparks = Kit.Group(at, "sparks", 0, 0, -0.1f).gameObject.AddComponent<ParticleSystem>(it =>
        {
            // Nothing is emitted until the system is started explicitly.
            it.playOnAwake = false;
            it.duration = 0.1f;
            // One burst of 26 sparks at the start. With lifetimes of 0.35 to 0.6 seconds, the
            // effect is over about 0.6 seconds after it was started.
            it.bursts = [new Burst(0, 26)];
            it.shape = EmissionShape.Box;
            it.shapeSize = new Vector2(34);
            it.startLifetime = new(0.35f, 0.6f);
            it.startSize = new(4, 9);
            it.startSpeed = new(60, 170);
            it.startColor = Color.Hex("#FFE28A");
            it.gravity = new Vector2(0, -220);
            it.spin = new(-200, 200);
            // The sparks shrink to nothing over their life instead of vanishing at full size.
            it.sizeOverLife = new Curve((0, 1), (1, 0));
            it.sharedMaterial = new Material(Shader.flat);
        });
        return at.gameObject.AddComponent<ParticleReference>(it => it.reference = sparks.gameObject);
    }

    private static QvButton HelpIcon(Transform control, int topic)
    {
        // The negative depth puts the icon in front of its control, the opposite of the brackets.
        var group = Kit.Group(control, "help", 0, 0, -0.5f);
        var node = Kit.Node(group);
        node.startOpacity = 0;
        Kit.Sprite(group, "round_green", 0, 30, size: 44);
        Kit.Label(group, "?", 0, 31, TextLook.Title, size: 22);
        var button = group.gameObject.AddComponent<QvButton>(it =>
        {
            // Reaches from -42 to 58 in height, so it covers the control as well as the sign,
            // which is centred at 30 and ends at 52.
            it.TouchArea = new Rect(-42, -42, 84, 100);
            it.opacityController = node;
            it.Index = topic;
            // Transparent and disabled together, so outside help mode the invisible icon doesn't
            // act as a button over its control.
            it.IsEnabled = false;
        });
        BlockFieldTaps(button, false);
        return button;
    }
}
