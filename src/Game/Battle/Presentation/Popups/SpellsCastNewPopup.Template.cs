namespace Hexbanner;

public sealed partial class SpellsCastNewPopup
{
    /// <summary>The scale at which six slots in a row fit the narrowest screen.</summary>
    private const float SlotScale = 1.16f;

    /// <summary>The distance between rows relative to the scale of the slots, with room for names of two lines.</summary>
    private const float RowScale = 1.36f;

    private const float IconSize = 82;

    [Template("Popups/SpellsCastNewPopup")]
    private static SpellsCastNewPopup Template() => Kit.Popup<SpellsCastNewPopup>((it, at) =>
    {
        var window = Kit.Window(at, "SpellsCastNewPopup.Title", WindowStyle.Book, 980, height: 680);
        it.closeButton = window.close;
        it.runesLabel = AddMana(Kit.Cell(window.actions, 190, 60));
        it.AddMana = Kit.Button(window.actions, "SpellsCastNewPopup.AddMana", ButtonLook.Info, "diamond");
        it.slots = Kit.Group(at, "slots", 0, 22);
        it.slots.localScale = new Vector3(SlotScale, RowScale, 1);
        it.slotPrototype = Templates.Of(SlotTemplate);

        static QvTextMesh AddMana(Transform cell) => Kit.MoneyPill(cell, "mana", 8, 0, 170, 56, 28);
    });

    private static SpellsCastNewSlot SlotTemplate()
    {
        var at = new GameObject("SpellsCastNewSlot").transform;
        at.localScale = new Vector3(1, SlotScale / RowScale, 1);
        var node = at.gameObject.AddComponent<QvOpacityController>(it => it.startOpacity = 0.35f);
        return at.gameObject.AddComponent<SpellsCastNewSlot>(it =>
        {
            it.opacityController = node;
            var face = Kit.Sprite(at, "spell_unlearned", 0, 24, IconSize, "Spells");
            it.button = Kit.Button<QvSpriteButton>(face, out var content);
            it.icon = Kit.Sprite(content, "", 0, 0, bundle: "Spells");
            AddCost(it, content);
            it.starSprite = Kit.Sprite(at, "star", 0, -26);
            it.starLabel = Kit.Label(at, "", 12, -26, TextLook.PaperBold, size: 18);
            it.starSprite.startOpacity = 0;
            it.title = Kit.Label(at, "", 0, -34, TextLook.PaperBold, size: 16, TextAnchor.UpperCenter, wrapWidth: 120);
            it.title.requiredTextMesh.lineSpacing = 0.8f;
            // Beside the icon, so that nobody casts a spell who only wants its description.
            var help = Kit.Sprite(at, "button_hint", 52, 26, size: 36);
            it.helpButton = Kit.Button<QvSpriteButton>(help, out _);
            it.helpButton.TouchArea = new Rect(-10, -25, 36, 50);
        });
    }

    /// <summary>Over the lower corner of the icon: the mana symbol and the amount.</summary>
    private static void AddCost(SpellsCastNewSlot it, Transform content)
    {
        var cost = Kit.Group(content, "cost", -20, -31);
        it.manaOpacity = Kit.Node(cost);
        it.manaOpacity.startOpacity = 0;
        Kit.Stretched(cost, "plate_count", 2, 0, 50, 26);
        it.manaIconSprite = Kit.Sprite(cost, "mana_buttons", -16, 2, bundle: BattleArt.Bundle);
        it.costLabel = Kit.Label(cost, "", 10, 0, TextLook.Digits, size: 21);
        it.chargedLabel = Kit.Localized(content, "SpellsCastNewSlot.Free", 0, -30, TextLook.Digits, size: 18);
        it.chargedLabel.startOpacity = 0;
    }
}
