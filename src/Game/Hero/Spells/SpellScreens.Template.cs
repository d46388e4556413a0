/*
 * Builds the templates of the spell book and of the upgrade question, and opens both as examples
 * with a sample player. The slot is a template of its own, which SpellsHeroPopupBase copies into
 * the group `slots`. That group is scaled unevenly to spread the slots, and each slot evens out
 * the distortion for itself. Texts and icons left empty here are filled when the popup or slot is
 * configured.
 */
namespace Hexbanner;

public sealed partial class SpellsHeroPopup
{
    /// <summary>Horizontal scale of the slots' positions: six slots just fill a 4:3 screen.</summary>
    private const float SlotScale = 1.16f;

    /// <summary>Vertical scale, larger than the horizontal one to leave room for names of two lines.</summary>
    private const float RowScale = 1.3f;

    [Template("Popups/SpellsHeroPopup")]
    private static SpellsHeroPopup Template() => Kit.Popup<SpellsHeroPopup>((it, at) =>
    {
        var window = Kit.Window(at, "SpellsHeroPopup.Title", WindowStyle.Book, 980, height: 690);
        it.closeButton = window.close;
        it.slots = Kit.Group(at, "slots", 0, 50);
        // Stretches the distances set by SpellsHeroPopupBase: columns 123 apart end up 123 × 1.16
        // = 142.68 apart, and rows 130 apart end up 130 × 1.3 = 169 apart. The slots are children
        // of this group and inherit the scale.
        it.slots.localScale = new Vector3(SlotScale, RowScale, 1);
        it.slotPrototype = Templates.Of(Slot);
        it.description = Kit.Label(at, "", -430, -284, TextLook.Paper, 21, TextAnchor.MiddleLeft, wrapWidth: 620);
        it.libraryButton = Kit.Button(at, Localization.GetMessage("SpellsHeroPopup.Library"), 330, -284, 220, 62, ButtonLook.Main);
    });

    private static SpellsHeroSlot Slot()
    {
        const float Size = 84;
        var at = new GameObject("SpellsHeroSlot").transform;
        // Cancels the group's uneven scale: vertically 1.3 × (1.16 / 1.3) = 1.16, the same as
        // horizontally. Without it, icons and texts would be stretched in height. It has to follow
        // if either scale changes.
        at.localScale = new Vector3(1, SlotScale / RowScale, 1);
        var node = at.gameObject.AddComponent<QvOpacityController>();
        return at.gameObject.AddComponent<SpellsHeroSlot>(it =>
        {
            it.opacityController = node;
            it.button = Kit.Button<QvSpriteButton>(Kit.Sprite(at, "spell_unlearned", 0, 20, Size, "Spells"), out var face);
            it.icon = Kit.Sprite(face, "", 0, -2, 0, "Spells");
            // Slice count, star and level share one node, so a single opacity hides them all for a
            // missing spell. The search label must stay outside this group, because it is shown
            // exactly when the group is hidden, and in the same place as the slice count.
            var known = Kit.Group(face, "known");
            it.unlockedOpacity = Kit.Node(known);
            Kit.Stretched(known, "pill", 0, -32, 76, 24);
            it.countSliceLabel = Kit.Label(known, "", 0, -32, TextLook.Digits, 16);
            it.starIcon = Kit.Sprite(known, "star", 0, -54);
            it.levelLabel = Kit.Label(known, "", 14, -54, TextLook.PaperBold, 17);
            it.searchLabel = Kit.Localized(face, "SpellsHeroSlot.ContentLockedSearch0", 0, -32, TextLook.Digits, 17);
            // The wrap width of 118 stays below the 123 between two slots; both are scaled alike,
            // so titles of neighbours keep apart. The title hangs on the slot itself, not on the
            // button's face.
            it.title = Kit.Label(at, "", 0, -42, TextLook.PaperBold, 15, TextAnchor.UpperCenter, wrapWidth: 118);
            it.title.requiredTextMesh.lineSpacing = 0.8f;
        });
    }

    [Example("spells")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(player);
        Spawn(Prototype<SpellsHeroPopup>());
    }

    [Example("spells-all")]
    private static void ShowAll()
    {
        ExampleGround.Show();
        SampleGame.Open(player);
        // Flattens the trees, so that `i` counts through the spells of all trees.
        foreach (var (i, name) in player.GetSpellNames()!.SelectMany(tree => tree).Index())
        {
            player.AddSpellNew(name, 1, SpellSource.Local);
            // Needs the spell added just before, or there would be no data to update. The amounts
            // passed are 0, 4, 16, 36 and so on, which gives the slots different progress.
            player.GetAvailableSpellNew(name)!.UpdateSlice(i * i * 4, SpellSource.Local);
        }
        Spawn(Prototype<SpellsHeroPopup>());
    }
}

public sealed partial class UpgradeSpellPopup
{
    [Template("Popups/UpgradeSpellPopup")]
    private static UpgradeSpellPopup Template() => Kit.Popup<UpgradeSpellPopup>((it, at) =>
    {
        var window = Kit.Window(at, "", WindowStyle.Book, 680);
        it.closeButton = window.close;
        it._title = window.title;
        // Two pages of equal width keep the texts out of the fold between them.
        var halves = Kit.Row(window.content, gap: 52);
        var card = Kit.Column(AddPage(halves), gap: 14);
        it._image = Kit.Icon(card, "spell_unlearned", 150, "Spells");
        var mana = Kit.Row(card, gap: 8);
        Kit.Icon(mana, "mana", 40);
        it._costRunes = Kit.Text(mana, "", TextLook.PaperBold, 28);
        it._description = Kit.Text(AddPage(halves), "", TextLook.Paper, 25);
        var buy = Kit.PriceButton(window.actions, "UpgradeSpellPopup.Learn", ButtonLook.Main);
        // Sets gold as the currency. The amount shown is the popup's own cost, which OnConfigure
        // writes into this button's label through `_cost`.
        buy.Set(new GameCost(GameCurrency.Gold, 1));
        it.okButton = buy;
        it._cost = buy.cost.label;
    });

    private static Transform AddPage(Transform halves)
    {
        var page = Kit.Column(halves, gap: 0);
        // A cell 270 wide and only 1 high gives the page its width even when its content is
        // narrower, as with a short description.
        Kit.Cell(page, 270, 1);
        return page;
    }

    [Example("spell-upgrade")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        var spell = Spell.Find("Courage.Cannon")!;
        // OnConfigure copies the fields below into the texts, so they have to be set right after
        // spawning, before it runs.
        var popup = Spawn(Prototype<UpgradeSpellPopup>());
        popup.title = spell.title;
        popup.iconSpriteBundle = spell.iconSpriteBundle;
        popup.iconSprite = spell.iconSprite;
        (popup.description, popup.descriptionNextLevel) = (spell.GetDescription(0, 10), spell.GetDescription(1, 10));
        popup.cost = 3500;
        popup.costRunes = spell.runeCost;
    }
}
