/*
 * Offers a slot for each available faction that is unlocked or that the player already has, and
 * names the current leader above them. OnConfigure creates the slots and hands their opacity
 * controllers to the row. From then on Refresh updates the leader and the same slots in place, for
 * example after a hero is bought. A faction that is unlocked while the popup is open gets no slot
 * until the popup is opened again.
 */
namespace Hexbanner;

/// <summary>The tavern, in which the player buys heroes and selects the one who leads his army.</summary>
public sealed class HeroTavernPopup : Popup
{
    private const int VisibleSlots = 4;
    private const int FirstSlot = 2;

    public QvTextMesh _factionName;
    public QvSpriteButton _closeButton;
    public SlotRow row;

    private readonly List<HeroTavernPopupSlot> _slots = [];

    [Template("Popups/HeroTavernPopup")]
    private static HeroTavernPopup Template() => Kit.Popup<HeroTavernPopup>((it, at) =>
    {
        it._closeButton = Kit.Window(at, Localization.GetMessage("HeroTavernPopup.Title"), 960, 590);
        it._factionName = Kit.Label(at, "", 0, 226, TextLook.PaperBold, 26);
        // The last argument is the distance between slots: their width and a gap of 8.
        it.row = SlotRow.Add(at, -34, VisibleSlots, HeroTavernPopupSlot.Width + 8);
    });

    [Example("tavern")]
    private static void Show()
    {
        ExampleGround.Show();
        var player = Player.current;
        SampleGame.Open(player, level: 24);
        // Has to come before GetFaction, whose result is used without a check for null.
        player.RefreshFactions();
        player.GetFaction(CreatureFaction.Northern)!.isBought = true;
        Spawn(Prototype<HeroTavernPopup>());
    }

    public void Refresh()
    {
        var hero = Tables.GetFaction(Player.current.faction).GetHeroName().ToLowerInvariant();
        _factionName.text = Localization.GetMessageFormat("HeroTavernPopup.Leader", hero);
        foreach (var slot in _slots)
            slot.Refresh();
    }

    protected override void OnConfigure()
    {
        _closeButton.Tap = CloseHandler;
        // The second condition keeps a faction that the player has, even if the tables don't count
        // it as unlocked.
        foreach (var faction in CreatureMetadata.AvailableFactions)
            if (Tables.IsFactionUnlockedForPlayer(faction) || Player.current.GetFaction(faction) is not null)
                _slots.Add(HeroTavernPopupSlot.Add(row.transform, this, faction));
        // Comes after the loop, because the row gets the complete list at once; Refresh also needs
        // all slots to exist.
        row.Fill([.. _slots.Select(slot => slot.opacityController)], FirstSlot);
        Refresh();
        // The event's argument isn't needed, as Refresh reads the current state from the player.
        this.Listen(Player.current.onBuyHero, _ => Refresh());
    }
}
