namespace Hexbanner;

public sealed partial class SpellsCastNewPopup
{
    /// <summary>Six slots in a row just fill the narrowest screen.</summary>
    private const float SlotScale = 1.16f;

    [Template("Popups/SpellsCastNewPopup")]
    private static SpellsCastNewPopup Template() => Kit.Popup<SpellsCastNewPopup>((it, at) =>
    {
        it.closeButton = Kit.Window(at, Localization.GetMessage("SpellsCastNewPopup.Title"), 950, 660);
        Kit.Sheet(at, 0, 20, 898, 506);
        it.slots = Kit.Group(at, "slots", 0, 18);
        it.slots.localScale = new Vector3(SlotScale, SlotScale, 1);
        it.slotPrototype = Templates.Of(SlotTemplate);
        it.runesLabel = Kit.MoneyPill(at, "mana", -110, -277, 170, 44, 26);
        it.AddMana = Kit.Button(at, Localization.GetMessage("SpellsCastNewPopup.AddMana"), 110, -277, 200, 56, ButtonLook.Info);
        it.hints = ButtonHints.Add(at);
    });

    private static SpellsCastNewSlot SlotTemplate()
    {
        var at = new GameObject("SpellsCastNewSlot").transform;
        var node = at.gameObject.AddComponent<QvOpacityController>(it => it.startOpacity = 0.35f);
        return at.gameObject.AddComponent<SpellsCastNewSlot>(it =>
        {
            it.opacityController = node;
            var face = Kit.Picture(at, "spell_unlearned", 0, 18, 84, "Spells");
            it.button = Kit.Button<QvSpriteButton>(face, out var content);
            it.icon = Kit.Picture(content, "", 0, 0, 0, "Spells");
            AddLevel(it, content);
            AddCost(it, content);
            it.title = Kit.Label(at, "", 0, -26, TextLook.PaperBold, 16, TextAnchor.UpperCenter, wrapWidth: 118);
            it.title.textMesh!.lineSpacing = 0.78f;
            // Beside the picture, so that nobody casts a spell who only wants to know what it does.
            var help = Kit.Picture(at, "button_hint", 52, 20, 34);
            it.helpButton = Kit.Button<QvSpriteButton>(help, out _);
            it.helpButton.TouchArea = new Rect(-11, -24, 34, 48);
        });
    }

    /// <summary>On a dark band, where stars can be counted whatever the picture.</summary>
    private static void AddLevel(SpellsCastNewSlot it, Transform content)
    {
        it.starBand = Kit.Stretched(content, "level_band", 0, 35, 0, 0, "Spells");
        it.starSprite = Kit.Picture(content, "star", 0, 35);
        it.starLabel = Kit.Label(content, "", 10, 35, TextLook.Button, 16);
        (it.starBand.startOpacity, it.starSprite.startOpacity) = (0, 0);
    }

    /// <summary>On the lower corner of the picture, like the charges of an ability.</summary>
    private static void AddCost(SpellsCastNewSlot it, Transform content)
    {
        var cost = Kit.Group(content, "cost", 22, -29);
        cost.localScale = new Vector3(0.82f, 0.82f, 1);
        it.manaOpacity = Kit.Node(cost);
        it.manaOpacity.startOpacity = 0;
        Kit.Stretched(cost, "plashka_uron", 0, 0, 54, 26, BattleArt.Bundle);
        it.manaIconSprite = Kit.Picture(cost, "mana_buttons", -16, 0, 0, BattleArt.Bundle);
        it.costLabel = Kit.Label(cost, "", 10, 0, TextLook.PaperBold, 22);
        it.chargedLabel = Kit.Localized(content, "SpellsCastNewSlot.Free", 0, -30, TextLook.Button, 18);
        it.chargedLabel.startOpacity = 0;
    }
}
