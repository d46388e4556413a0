namespace Hexbanner;

public sealed partial class SpellsCastNewPopup
{
    [Template("Popups/SpellsCastNewPopup")]
    private static SpellsCastNewPopup Template() => Kit.Popup<SpellsCastNewPopup>((it, at) =>
    {
        it.closeButton = Kit.Window(at, Localization.GetMessage("SpellsCastNewPopup.Title"), 880, 590);
        Kit.Sheet(at, 0, 18, 820, 440);
        it.slots = Kit.Group(at, "slots", 0, 22);
        it.slotPrototype = Templates.Of(SlotTemplate);
        it.runesLabel = Kit.MoneyPill(at, "mana", -110, -245, 170, 44, 26);
        it.AddMana = Kit.Button(at, Localization.GetMessage("SpellsCastNewPopup.AddMana"), 110, -245, 200, 56, ButtonLook.Info);
    });

    private static SpellsCastNewSlot SlotTemplate()
    {
        var at = new GameObject("SpellsCastNewSlot").transform;
        var node = at.gameObject.AddComponent<QvOpacityController>(it => it.startOpacity = 0.35f);
        return at.gameObject.AddComponent<SpellsCastNewSlot>(it =>
        {
            it.opacityController = node;
            var face = Kit.Picture(at, "ability_empty", 0, 18, 84, "Spells");
            it.button = Kit.Button<QvSpriteButton>(face, out var content);
            it.icon = Kit.Picture(content, "", 0, 0, 0, "Spells");
            it.starSprite = Kit.Picture(content, "star", 0, 35);
            it.starSprite.startOpacity = 0;
            it.starLabel = Kit.Label(content, "", 0, 35, TextLook.Button, 18);
            AddCost(it, content);
            it.title = Kit.Label(at, "", 0, -26, TextLook.PaperBold, 16, TextAnchor.UpperCenter, wrapWidth: 118);
            it.title.textMesh!.lineSpacing = 0.78f;
            // Beside the picture, so that nobody casts a spell who only wants to know what it does.
            var help = Kit.Picture(at, "icon_glass", 57, 40, 32);
            it.helpButton = Kit.Button<QvSpriteButton>(help, out _);
            it.helpButton.TouchArea = new Rect(-18, -24, 40, 48);
        });
    }

    /// <summary>On the lower corner of the picture, like the charges of an ability.</summary>
    private static void AddCost(SpellsCastNewSlot it, Transform content)
    {
        var cost = Kit.Group(content, "cost", 20, -30);
        it.manaOpacity = Kit.Node(cost);
        it.manaOpacity.startOpacity = 0;
        Kit.Stretched(cost, "plashka_uron", 0, 0, 54, 26, BattleArt.Bundle);
        it.manaIconSprite = Kit.Picture(cost, "mana_buttons", -16, 0, 0, BattleArt.Bundle);
        it.costLabel = Kit.Label(cost, "", 10, 0, TextLook.PaperBold, 22);
        it.chargedLabel = Kit.Localized(content, "SpellsCastNewSlot.Free", 0, -30, TextLook.Button, 18);
        it.chargedLabel.startOpacity = 0;
    }
}
