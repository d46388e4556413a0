namespace Hexbanner;

public partial class UnitInfoShortPopup
{
    private protected const float Left = -300, Column = -190;

    [Template("Popups/UnitInfoShortPopup")]
    private static UnitInfoShortPopup ShortTemplate() => Kit.Popup<UnitInfoShortPopup>((it, at) => Fill(it, at, 400));

    /// <summary>The parts that both popups have, in a panel of a given height.</summary>
    private protected static void Fill(UnitInfoShortPopup it, Transform at, float height)
    {
        var top = height / 2;
        Kit.Panel(at, 0, 0, 840, height);
        it._titleText = Kit.Ribbon(at, "", 0, top, maxWidth: 460);
        // Heads are cut off at the edges of their square, so the frame lies right around it.
        Kit.Stretched(at, "stage_blue", Left, top - 146, 168, 168);
        it._creatureIcon = Kit.Picture(at, "", Left, top - 146, 0, "Creatures");
        it._creatureIcon.startScale = new Vector2(1.77f);
        it._professionIcon = Kit.Picture(at, "warrior", Left - 76, top - 70);
        it._stars = Kit.Group(at, "stars", Left, top - 234);
        (it._starPrototype, it._starsSpacing) = (Templates.Of(Star), 30);
        it._descriptionText = Kit.Label(at, "", Column, top - 60, TextLook.Paper, 22, TextAnchor.UpperLeft).textMesh!;
        AddAbilities(it, at, top - 304);
        it._passivesAnchor = Kit.Group(at, "passives", 272, top - 212);
        (it._passiveHelpPrototype, it._passiveSpacing) = (Templates.Of(Passive), 42);
        it._okButton = Kit.Button(at, Localization.GetMessage("Common.Ok"), 288, -top + 48, 200, 60, ButtonLook.Main);
        it._okButton.TriggerOnCancel = true;
        it._tooltipPrototype = Templates.Load<Tooltip>("Popups/Tooltip")!;
        it._infoPopupPrototype = Prototype<InfoPopup>();
    }

    private static void AddAbilities(UnitInfoShortPopup it, Transform at, float y)
    {
        var group = Kit.Group(at, "abilities", Left, y);
        it._ablilityOpacity = Kit.Node(group);
        it._ablilityOpacity.startOpacity = 0;
        it._abilityBackground = Kit.Picture(group, "ability_locked", 0, 0, 4, "Spells");
        it._abilityBackground.startOpacity = 0;
        it._abilityTransform = Kit.Group(group, "cells", -44);
        (it._abilityPrototype, it._abilityOffset, it._unlockedAbilityBackground) = (Templates.Of(Ability), 88, "ability_empty");
    }

    private static QvSprite Star() => new GameObject("Star").AddComponent<QvSprite>(
        it => (it.spriteBundle, it.startSprite) = (QvSpriteBundle.Load(Kit.Common), "star_full"));

    private static UnitInfoAbility Ability()
    {
        var at = new GameObject("Ability").transform;
        var node = at.gameObject.AddComponent<QvOpacityController>();
        return at.gameObject.AddComponent<UnitInfoAbility>(it =>
        {
            it.opacityController = node;
            it.background = Kit.Picture(at, "ability_locked", 0, 0, 0, "Spells");
            it.icon = Kit.Picture(at, "", 0, 0, 0, "Spells");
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
            Kit.Stretched(at, "pill", 0, 0, 224, 36);
            it.label = Kit.Label(at, "", 0, 0, TextLook.Button, 19);
            FitText.Add(it.label, 206);
            it.button = Kit.TapArea(at, 0, 0, 230, 40);
        });
    }
}

public partial class UnitInfoFullPopup
{
    private const float Height = 520;

    [Template("Popups/UnitInfoFullPopup")]
    private static UnitInfoFullPopup Template() => Kit.Popup<UnitInfoFullPopup>((it, at) =>
    {
        Fill(it, at, Height);
        it.rarenessIcon = Kit.Picture(at, "rareness", Left + 76, Height / 2 - 70);
        AddAttributes(it, at);
        AddPlaceForPassives(it, at);
        it._effectsTitle = Kit.Localized(
            at, "UnitInfoFullPopup.Effects", Column, -212, TextLook.PaperNote, 20, TextAnchor.MiddleLeft);
        it._effectsTitle.startOpacity = 0;
        it._effectsContainer = Kit.Group(at, "effects", 116, -212);
        (it._effectsPrototype, it._effectsSpacing) = (Templates.Of(Effect), 56);
        (it._buffColor, it._debuffColor, it._mixedColor) = (Color.Hex("#3B7F2C"), Color.Hex("#B5392F"), Color.Hex("#B85A12"));
    });

    private static void AddPlaceForPassives(UnitInfoFullPopup it, Transform at)
    {
        const float X = 272;
        Kit.Inset(at, X, -50, 240, 236);
        Kit.Localized(at, "UnitInfoFullPopup.Passives", X, 46, TextLook.PaperNote, 17);
        it.noPassives = Kit.Localized(at, "UnitInfoFullPopup.NoPassives", X, -50, TextLook.PaperNote, 20, wrapWidth: 200);
        it._passivesAnchor.localPosition = new Vector3(X, -8, -1);
    }

    private static void AddAttributes(UnitInfoFullPopup it, Transform at)
    {
        Kit.Inset(at, Column + 167, -50, 334, 236);
        var buttons = new List<QvButtonBase>();
        it._damageText = Add("attr_damage", "Damage", 0, 0);
        it._hpText = Add("heart", "HitPoints", 1, 0);
        it._physDefText = Add("attr_defense", "PhysicalDefense", 0, 1);
        it._magDefText = Add("attr_defense_magic", "MagicalDefense", 1, 1);
        it._speedText = Add("attr_speed", "Speed", 0, 2);
        it._initiativeText = Add("attr_initiative", "Initiative", 1, 2);
        it._leadershipText = Add("icon_leadership", "Leadership", 0, 3);
        it._attributeButtons = [.. buttons];

        QvTextMesh Add(string icon, string topic, int column, int row)
        {
            var (x, y) = (Column + 28 + 162 * column, 34 - 56 * row);
            var button = Kit.TapArea(at, x + 56, y, 152, 52);
            button.Tag = "UnitInfoFullPopup." + topic;
            buttons.Add(button);
            Kit.Picture(at, icon, x, y, 34);
            FitText.Add(Kit.Localized(at, button.Tag + "Name", x + 24, y + 12, TextLook.PaperNote, 17, TextAnchor.MiddleLeft), 112);
            return Kit.Label(at, "", x + 24, y - 10, TextLook.PaperBold, 22, TextAnchor.MiddleLeft);
        }
    }

    private static UnitInfoFullPopupEffect Effect()
    {
        var at = new GameObject("Effect").transform;
        var node = at.gameObject.AddComponent<QvOpacityController>();
        return at.gameObject.AddComponent<UnitInfoFullPopupEffect>(it =>
        {
            it.opacityController = node;
            it.icon = Kit.Picture(at, "", 0, 0, 0, "Effects");
            it.icon.startScale = new Vector2(0.85f);
            it.button = Kit.TapArea(at, 0, 0, 54, 54);
        });
    }

    [Example("unit-info")]
    private static void Show()
    {
        ExampleGround.Show();
        CommonUI.current.MakeUnitInfoPopup(CreatureMetadata.Find("Footman")!);
    }
}
