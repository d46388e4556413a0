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
            var face = Kit.Picture(at, "ability_empty", 0, 8, 88, "Spells");
            it.button = Kit.Button<QvSpriteButton>(face, out var content);
            it.icon = Kit.Picture(content, "", 0, 0, 0, "Spells");
            it.starSprite = Kit.Picture(content, "star", 0, 40);
            it.starSprite.startOpacity = 0;
            it.starLabel = Kit.Label(content, "", 0, 40, TextLook.Button, 18);
            var cost = Kit.Group(at, "cost", 0, -48);
            it.manaOpacity = Kit.Node(cost);
            it.manaOpacity.startOpacity = 0;
            it.manaIconSprite = Kit.Picture(cost, "mana_buttons", -16, 0, 0, BattleArt.Bundle);
            it.costLabel = Kit.Label(cost, "", 12, 0, TextLook.PaperBold, 24);
            it.chargedLabel = Kit.Localized(at, "SpellsCastNewSlot.Free", 0, -48, TextLook.PaperBold, 20);
            it.chargedLabel.startOpacity = 0;
            var help = Kit.Picture(at, "icon_glass", 38, 42, 30);
            it.helpButton = Kit.Button<QvSpriteButton>(help, out _);
        });
    }
}
