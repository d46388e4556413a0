/*
 * Shows one creature and sells its first stack for gold. Refresh derives the slot's state from
 * ownership, player level and the popup's creature list. A tap leads through Recruit, which asks
 * with the price, to Buy, which checks again, takes the gold, adds the units, saves and refreshes
 * the whole popup. GetOffer computes stack size and price anew for both steps.
 */
namespace Hexbanner;

/// <summary>A creature in the tavern. It can be bought once the player owns all weaker ones of the faction.</summary>
public sealed class TavernPopupSlot : Component
{
    public const float Width = 156;
    private const float Height = 262;

    /// <summary>Share of the hero's leadership that the first stack takes.</summary>
    private const float StackShare = 0.7f;

    public QvOpacityController opacityController;
    public ThingTile image;
    public QvTextMesh title;
    public TextButton recruitButton;
    public QvOpacityController recruitNode;
    public QvSpriteButton hintButton;
    public QvSprite recruitLockSprite;
    public QvButtonBase lockArea;
    public TavernPopup popup;
    public CreatureMetadata creature;

    private static Player player => Player.current;

    public static TavernPopupSlot Add(Transform parent, TavernPopup popup, CreatureMetadata creature)
    {
        var at = Kit.Group(parent, "slot");
        var node = Kit.Node(at);
        return at.gameObject.AddComponent<TavernPopupSlot>(it =>
        {
            it.opacityController = node;
            it.popup = popup;
            it.creature = creature;
            Kit.Sheet(at, 0, 0, Width, Height);
            it.title = Kit.Label(at, creature.title, 0, 104, TextLook.PaperBold, 20, wrapWidth: Width - 16);
            it.image = Kit.Tile(at, 112).At(0, 20);
            it.image.Show(creature);
            it.hintButton = Kit.PictureButton(at, "button_hint", 50, 66, 50);
            // The recruit button and the lock with its tap area occupy the same place; Refresh
            // shows one or the other.
            it.recruitNode = Kit.Node(Kit.Group(at, "recruit", 0, -86));
            it.recruitButton = Kit.Button(it.recruitNode.transform, "", 0, 0, Width - 20, 58);
            it.recruitLockSprite = Kit.Sprite(at, "lock", 0, -86, 52);
            it.lockArea = Kit.TapArea(at, 0, -86, Width - 20, 58);
        });
    }

    /// <summary>Whether the creature can be bought now.</summary>
    public bool CheckRecruit() =>
        TavernPopup.IsMissing(creature) && player.level >= creature.minLevel && !popup.factionCreatures.Exists(IsWeakerAndMissing);

    public void Refresh()
    {
        // Given the first two conditions, CheckRecruit fails only because a weaker creature is
        // missing. A level that is too low doesn't count as locked: the slot then keeps a disabled
        // button that names the required level.
        var isLocked = TavernPopup.IsMissing(creature) && player.level >= creature.minLevel && !CheckRecruit();
        recruitLockSprite.opacity = isLocked ? 1 : 0;
        recruitNode.opacity = isLocked ? 0 : 1;
        lockArea.gameObject.SetActive(isLocked);
        popup.Explain(lockArea, () => new Hint(creature.title, Localization.GetMessage("TavernPopupSlot.Locked")));
        recruitButton.IsEnabled = CheckRecruit();
        // Ownership is tested before the level, so an owned creature reads as hired even if its
        // minimum level is above the player's.
        recruitButton.text = !TavernPopup.IsMissing(creature) ? Localization.GetMessage("TavernPopupSlot.Hired")
            : player.level < creature.minLevel ? Localization.GetMessageFormat("Hero.LevelRequired", creature.minLevel)
            : Localization.GetMessage("TavernPopupSlot.Hire");
        recruitButton.Tap = _ => Recruit();
        hintButton.Tap = _ => CommonUI.current.MakeUnitInfoPopup(creature);
        hintButton.Explain(() => creature.hint);
    }

    /// <summary>
    /// Strength is compared by minimum level. The comparison is strict, so creatures of equal level
    /// don't block each other, and a creature doesn't block itself.
    /// </summary>
    private bool IsWeakerAndMissing(CreatureMetadata other) => other.minLevel < creature.minLevel && TavernPopup.IsMissing(other);

    private void Recruit() => PromptPopup.Ask(
        Localization.GetMessageFormat("TavernPopupSlot.HiringWillCost", GetOffer().price), Buy);

    private void Buy()
    {
        // Checked again because Buy runs later than the tap, as a callback of the prompt or of the
        // gold shop, and the creature may be owned by then.
        if (!CheckRecruit())
            return;
        var (count, price) = GetOffer();
        if (!player.SpendGold(price))
        {
            // Nothing has been added yet. The popup gets the shortfall, such as 180 for a price of
            // 500 and 320 gold, and Buy itself as callback, which repeats all checks.
            CurrencyShopPopup.ShowNotEnoughGold(price - player.gold, creature.className, Buy);
            return;
        }
        player.AddUnits(creature, count, Player.CreatureSource.Shop);
        player.LogAction("recruit", new JObject
        {
            ["gold"] = -price,
            ["creature"] = new JObject { ["id"] = creature.className, ["count"] = count },
        });
        // Saved after both payment and units, so the stored state holds the complete purchase.
        player.Save(false);
        if (popup != null)
            popup.Refresh();
    }

    private (int count, int price) GetOffer()
    {
        var leadership = (int)MathF.Ceiling(StackShare * player.GetAttributeValue(PlayerAttribute.LeadershipBase, player.mainEquipPreset));
        // With a base leadership of 100 the share is 70, so a creature that needs 15 comes as 70 /
        // 15 = 4 units. One that needs 80 would give 0 and is raised to 1. Zero leadership is
        // handled apart to avoid dividing by it.
        var count = creature.leadership == 0 ? 1 : Math.Max(1, leadership / creature.leadership);
        return (count, creature.GetCost(0, count));
    }
}
