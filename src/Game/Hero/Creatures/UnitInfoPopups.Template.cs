/*
 * Builds the short and the full creature card, and the small parts that they repeat: stars,
 * abilities, passive abilities and effects. Fill creates what both cards share. The full card
 * calls it with a greater height and then adds attributes, rareness and effects, and moves the
 * passive abilities into a frame. The small parts are stored as prototypes, to be copied once the
 * creature is known. Positions count from the middle of the card with y upwards, so places near an
 * edge are worked out from half the height.
 */
namespace Hexbanner;

public partial class UnitInfoShortPopup
{
    /// <summary>
    /// Both cards are this wide, so x runs from -480 to 480.
    /// </summary>
    private protected const float Width = 960;

    /// <summary>X of the left edge of the texts beside the figure.</summary>
    private protected const float Column = -128;

    /// <summary>X of the middle of the passive abilities.</summary>
    private protected const float Traits = 330;

    /// <summary>
    /// The description runs from x -128 to 198 and so ends before the passive abilities, whose
    /// pills begin at 330 - 116 = 214.
    /// </summary>
    [Template("Popups/UnitInfoShortPopup")]
    private static UnitInfoShortPopup ShortTemplate() => Kit.Popup<UnitInfoShortPopup>((it, at) => Fill(it, at, 440, textWidth: 326));

    /// <summary>Creates the parts that both popups share.</summary>
    private protected static void Fill(UnitInfoShortPopup it, Transform at, float height, float textWidth)
    {
        // Y of the upper edge, and negated that of the lower one. The OK button at 80 - top stays
        // 80 above the lower edge: at -140 on the short card and at -230 on the full one.
        var top = height / 2;
        it.backgroundSprite = Kit.Panel(at, 0, 0, Width, height);
        AddFigure(it, Kit.Group(at, "figure", -302, -14), 304, height - 86);
        it._titleText = Kit.Ribbon(at, "", 0, top, 34, maxWidth: 560);
        it._descriptionText = Kit.Label(
            at, "", Column, top - 62, TextLook.Paper, 23, TextAnchor.UpperLeft, textWidth).requiredTextMesh;
        AddAbilities(it, at, 88 - top);
        // The place for the short card. AddPlaceForPassives moves this anchor on the full one.
        it._passivesAnchor = Kit.Group(at, "passives", Traits, top - 96);
        it._passiveHelpPrototype = Templates.Of(Passive);
        it._passiveSpacing = 46;
        it._okButton = Kit.Button(at, Localization.GetMessage("Common.Ok"), Traits, 80 - top, 236, 66, ButtonLook.Main);
        // Lets cancel close the card the same way as OK.
        it._okButton.TriggerOnCancel = true;
        it._tooltipPrototype = Templates.Load<Tooltip>("Popups/Tooltip")!;
        it._infoPopupPrototype = Prototype<InfoPopup>();
    }

    /// <summary>The creature in front of a landscape, with its profession and level.</summary>
    private static void AddFigure(UnitInfoShortPopup it, Transform at, float width, float height)
    {
        it.ground = Kit.Landscape(at, width, height);
        // The figure is half as high as the landscape and at most 274 wide, which leaves 15 free
        // on both sides. It stands 62 above the landscape's lower edge, clear of the middle of the
        // star pill at 30.
        it._creatureFigure = Kit.Figure(at, height * 0.5f, widest: width - 30).At(0, 62 - height / 2);
        it._professionIcon = Kit.Sprite(at, "warrior", 36 - width / 2, height / 2 - 36, 60);
        Kit.Stretched(at, "pill", 0, 30 - height / 2, 190, 42);
        // Created after the pill and at the same place, so that the stars lie on it.
        it._stars = Kit.Group(at, "stars", 0, 30 - height / 2);
        it._starPrototype = Templates.Of(Star);
        it._starsSpacing = 32;
    }

    private static void AddAbilities(UnitInfoShortPopup it, Transform at, float y)
    {
        var group = Kit.Group(at, "abilities", Column + 44, y);
        it._ablilityOpacity = Kit.Node(group);
        // The group and its background start out transparent, so they stay unseen until their
        // opacity is raised.
        it._ablilityOpacity.startOpacity = 0;
        it._abilityBackground = Kit.Sprite(group, "ability_locked", 0, 0, 4, "Spells");
        it._abilityBackground.startOpacity = 0;
        it._abilityTransform = Kit.Group(group, "cells");
        it._abilityPrototype = Templates.Of(Ability);
        it._abilityOffset = 96;
        it._unlockedAbilityBackground = "ability_empty";
    }

    private static QvSprite Star() => new GameObject("Star").AddComponent<QvSprite>(
        it => (it.spriteBundle, it.startSprite) = (QvSpriteBundle.Load(Kit.Common), "star_full"));

    private static UnitInfoAbility Ability()
    {
        var at = new GameObject("Ability").transform;
        // Created before the component, whose setup below needs it for its own opacityController.
        var node = at.gameObject.AddComponent<QvOpacityController>();
        return at.gameObject.AddComponent<UnitInfoAbility>(it =>
        {
            it.opacityController = node;
            it.background = Kit.Sprite(at, "ability_locked", 0, 0, 0, "Spells");
            it.icon = Kit.Sprite(at, "", 0, 0, 0, "Spells");
            it.button = Kit.TapArea(at, 0, 0, 84, 84);
        });
    }

    private static UnitInfoPassive Passive()
    {
        var at = new GameObject("Passive").transform;
        var node = at.gameObject.AddComponent<QvOpacityController>();
        return at.gameObject.AddComponent<UnitInfoPassive>(it =>
        {
            it.opacityController = node;
            Kit.Stretched(at, "pill", 0, 0, 232, 42);
            it.label = Kit.Label(at, "", 0, 0, TextLook.Button, 21);
            // Keeps the name inside the pill: 210 of 232 leaves 11 on both sides.
            FitText.Add(it.label, 210);
            it.button = Kit.TapArea(at, 0, 0, 236, 44);
        });
    }
}

public partial class UnitInfoFullPopup
{
    private const float Height = 620;
    /// <summary>
    /// Y of the middle of the two frames, attributes and passive abilities, so that they line up.
    /// With NumbersHeight they reach from -170 to 118.
    /// </summary>
    private const float Middle = -26;
    private const float NumbersHeight = 288;

    [Template("Popups/UnitInfoFullPopup")]
    private static UnitInfoFullPopup Template() => Kit.Popup<UnitInfoFullPopup>((it, at) =>
    {
        // Holds everything, including the effects, so that ConfigureEffects can move the whole
        // card up in one step when there is a second row.
        var card = it._card = Kit.Group(at, "card");
        // Must come first, as AddPlaceForPassives moves an anchor that Fill creates. The text may
        // be wider here, from -128 to 456, because the passive abilities lie below it.
        Fill(it, card, Height, textWidth: 584);
        it.rarenessIcon = Kit.Sprite(card, "rareness", -186, Height / 2 - 92, 56);
        AddAttributes(it, card);
        AddPlaceForPassives(it, card);
        // Starts 26 below the card's lower edge. The second row goes further down from there.
        it._effectsContainer = Kit.Group(card, "effects", 0, -Height / 2 - 26);
        it._effectsPrototype = Templates.Of(Effect);
        // The colors are read while the template is built, so CommonUI.current must be there by
        // then.
        var colors = CommonUI.current;
        it._buffColor = colors.positiveColor;
        it._debuffColor = colors.negativeColor;
        it._mixedColor = colors.darkOrangeColor;
    });

    private static void AddPlaceForPassives(UnitInfoFullPopup it, Transform at)
    {
        Kit.Inset(at, Traits, Middle, 256, NumbersHeight);
        Kit.Localized(at, "UnitInfoFullPopup.Passives", Traits, Middle + 124, TextLook.PaperNote, 20);
        // Lies in the middle of the frame. OnConfigure shows it for a creature without passive
        // abilities.
        it.noPassives = Kit.Localized(at, "UnitInfoFullPopup.NoPassives", Traits, Middle, TextLook.PaperNote, 21, wrapWidth: 216);
        // Replaces the place that Fill chose: 46 below the frame's heading, so that the list
        // starts under it.
        it._passivesAnchor.localPosition = new Vector3(Traits, Middle + 78, -1);
    }

    private static void AddAttributes(UnitInfoFullPopup it, Transform at)
    {
        const float LineWidth = 300;
        // The middle of the lines: -128 + 158 = 30. The frame, 20 wider than a line, then reaches
        // from -130 to 190 and leaves 12 before the frame of the passive abilities at 202.
        const float X = Column + 158;
        Kit.Inset(at, X, Middle, LineWidth + 20, NumbersHeight);
        var lines = Kit.Column(at, gap: 2).At(X, Middle);
        // Filled by Add as a side effect, so it's turned into the array after the last line has
        // been added.
        var buttons = new List<QvButtonBase>();
        it._damageText = Add("attr_damage", "Damage");
        it._hpText = Add("heart", "HitPoints");
        it._physDefText = Add("attr_defense", "PhysicalDefense");
        it._magDefText = Add("attr_defense_magic", "MagicalDefense");
        it._speedText = Add("attr_speed", "Speed");
        it._initiativeText = Add("attr_initiative", "Initiative");
        it._leadershipText = Add("icon_leadership", "Leadership");
        it._attributeButtons = [.. buttons];

        // Adds a line below the earlier ones, so the order of the calls is the order on the card.
        // It returns the label for the value, which ConfigureAttributes fills.
        QvTextMesh Add(string icon, string topic)
        {
            var key = "UnitInfoFullPopup." + topic;
            var line = Kit.StatLine(lines, icon, key + "Name", LineWidth);
            var button = Kit.TapArea(line.transform, 0, 0, LineWidth, 40);
            // For "Speed" the tag is "UnitInfoFullPopup.Speed", the key of the explanation. The
            // line's title uses the same key with "Name" added, so both texts must exist under
            // these keys.
            button.Tag = key;
            buttons.Add(button);
            return line.value;
        }
    }

    private static UnitInfoFullPopupEffect Effect()
    {
        var at = new GameObject("Effect").transform;
        var node = at.gameObject.AddComponent<QvOpacityController>();
        return at.gameObject.AddComponent<UnitInfoFullPopupEffect>(it =>
        {
            it.opacityController = node;
            // Slightly smaller than the 191 by 50 that ConfigureEffects gives an effect, which
            // leaves gaps of 3 and 2. Five in a row take 4 * 191 + 188 = 952 and fit under the
            // card's 960.
            Kit.Stretched(at, "pill", 0, 0, 188, 48);
            // Has no picture or size yet. Show fits the effect's icon into its own size.
            it.icon = Kit.Sprite(at, "", -70, 0, 0, "Effects");
            // Lies over the lower right corner of the icon, so it's created after it.
            it.turns = Kit.Label(at, "", -54, -13, TextLook.Button, 20);
            // Begins right of the icon at -42 and wraps at 88, inside the pill's right end at 94.
            it.label = Kit.Label(at, "", -42, 0, TextLook.Button, 17, TextAnchor.MiddleLeft, wrapWidth: 130);
            it.button = Kit.TapArea(at, 0, 0, 188, 48);
        });
    }

    [Example("unit-info")]
    private static void Show()
    {
        ExampleGround.Show();
        CommonUI.current.MakeUnitInfoPopup(CreatureMetadata.Find("Footman")!);
    }

    /// <summary>A large creature with a special ability.</summary>
    [Example("unit-info-large")]
    private static void ShowLarge()
    {
        ExampleGround.Show();
        CommonUI.current.MakeUnitInfoPopup(CreatureMetadata.Find("DragonRed")!);
    }

    /// <summary>A stack in a battle with ten effects.</summary>
    [Example("unit-info-effects")]
    private static void ShowEffects() => BattleExamples.ShowCard("Footman:20", [
        "Ice.Shield", "Courage.Brew", "Courage.Boost", "Nature.Concentration", "Rage.Furiosity", "Darkness.DestroyArmor",
        "Mystics.Weakness", "Mystics.Poison", "Darkness.BlackSpot",
    ]);

    [Example("unit-info-short")]
    private static void ShowShort()
    {
        ExampleGround.Show();
        Spawn(Prototype<UnitInfoShortPopup>()).creature = CreatureMetadata.Find("Footman")!;
    }
}
