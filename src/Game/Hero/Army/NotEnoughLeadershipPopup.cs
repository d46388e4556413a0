/*
 * Turns a profession into the item slot and recipe type that matter for it, and leads the player
 * to the matching popup. Spawn stores the profession, and OnConfigure looks up its rule, sets the
 * icon and wires the buttons. Both buttons open their popup, pass on the type or slot, and then
 * close this one. Upgrading is offered only while the worn item is below its highest level.
 */
namespace Hexbanner;

/// <summary>
/// Shown when the hero lacks leadership for more creatures of a profession. Offers to craft or upgrade the item that
/// raises it.
/// </summary>
public sealed class NotEnoughLeadershipPopup : Popup
{
    public QvSpriteButton closeButton;
    public QvSprite professionIcon;
    public TextButton createButton, upgradeButton;

    /// <summary>The word "or" between the two buttons.</summary>
    public QvTextMesh eitherText;

    public CreatureProfession creatureProfession;

    /// <summary>
    /// OnConfigure indexes this directly, so a profession without an entry throws. Add one here for
    /// a new profession.
    /// </summary>
    private static readonly Dictionary<CreatureProfession, (string icon, PlayerItemSlot slot, CraftingRecipeType recipes)> rules = new()
    {
        [CreatureProfession.Archer] = ("icon_leadership_archers", PlayerItemSlot.Belt, CraftingRecipeType.Belt),
        [CreatureProfession.Defender] = ("icon_leadership_defenders", PlayerItemSlot.Armor, CraftingRecipeType.Armor),
        [CreatureProfession.Mage] = ("icon_leadership_mages", PlayerItemSlot.Boots, CraftingRecipeType.Boots),
        [CreatureProfession.Warrior] = ("icon_leadership_warriors", PlayerItemSlot.Weapon, CraftingRecipeType.Weapon),
    };

    [Template("Popups/NotEnoughLeadershipPopup")]
    private static NotEnoughLeadershipPopup Template() => Kit.Popup<NotEnoughLeadershipPopup>((it, at) =>
    {
        var window = Kit.Window(at, "NotEnoughLeadershipPopup.Title", WindowStyle.Paper, 640);
        it.closeButton = window.close;
        // A first icon, which OnConfigure replaces with that of the profession.
        it.professionIcon = Kit.Icon(window.content, "icon_leadership_warriors", 96);
        Kit.Text(window.content, "NotEnoughLeadershipPopup.Text", TextLook.Paper, 25, wrapWidth: 520);
        it.createButton = Kit.Button(window.actions, "NotEnoughLeadershipPopup.Create", ButtonLook.Go);
        it.eitherText = Kit.Text(window.actions, "NotEnoughLeadershipPopup.Or", TextLook.Paper);
        it.upgradeButton = Kit.Button(window.actions, "NotEnoughLeadershipPopup.Upgrade", ButtonLook.Main);
    });

    [Example("not-enough-leadership")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        // Archers depend on the belt, and with nothing worn in that slot the upgrade button would
        // be hidden.
        Player.current.SetEquippedItem(
            PlayerItemSlot.Belt, Player.current.AddItem(Item.EnsurePalette().First(item => item.slot == PlayerItemSlot.Belt), ItemSource.Craft), 0);
        Spawn(CreatureProfession.Archer);
    }

    public static NotEnoughLeadershipPopup Spawn(CreatureProfession profession)
    {
        var popup = Spawn(Prototype<NotEnoughLeadershipPopup>());
        // The field has to be set before OnConfigure runs, as the rule is chosen from it.
        popup.creatureProfession = profession;
        return popup;
    }

    protected override void OnConfigure()
    {
        var (icon, slot, recipes) = rules[creatureProfession];
        professionIcon.Play(icon);
        closeButton.Tap = CloseHandler;
        createButton.Tap = _ =>
        {
            Spawn(Prototype<CraftItemsPopup>()).type = recipes;
            Close();
        };
        upgradeButton.Tap = _ =>
        {
            Spawn(Prototype<HeroItemsPopup>()).slot = slot;
            Close();
        };
        // Crafting stays available in either case. Without an upgrade, the word between the
        // buttons goes too.
        if (CanUpgrade(slot))
            return;
        upgradeButton.gameObject.SetActive(false);
        eitherText.opacity = 0;
    }

    /// <summary>
    /// The pattern fails when nothing is worn or the worn entry has no item. The level must be
    /// strictly lower: with a maximum of 10, level 9 passes and level 10 doesn't. It looks at the
    /// main equipment preset, not the one currently selected.
    /// </summary>
    private static bool CanUpgrade(PlayerItemSlot slot) =>
        Player.current.GetEquippedItem(slot, Player.current.mainEquipPreset) is { item: { } item } worn
        && worn.level < item.GetMaxLevelUpdate();
}
