/*
 * Lists a faction's unlocked creatures as a scrolling row of slots. OnConfigure settles the
 * faction, loads the creatures, creates a slot for each and hands the slots to the row, which
 * starts at the player's progress. The slots call back into this popup: they search
 * factionCreatures for weaker missing ones and call Refresh after a purchase, since it can change
 * the state of other slots.
 */
namespace Hexbanner;

/// <summary>Sells the first stack of each creature of a faction, in order of strength.</summary>
public sealed class TavernPopup : Popup
{
    private const int VisibleSlots = 5;

    public QvTextMesh _factionName;
    public QvSpriteButton _closeButton;
    public SlotRow row;

    /// <summary>Unknown for the player's current faction.</summary>
    public CreatureFaction faction;

    private readonly List<TavernPopupSlot> _slots = [];

    /// <summary>The faction's unlocked creatures, weakest first.</summary>
    public List<CreatureMetadata> factionCreatures { get; private set; } = [];

    [Template("Popups/TavernPopup")]
    private static TavernPopup Template() => Kit.Popup<TavernPopup>((it, at) =>
    {
        it._closeButton = Kit.Window(at, Localization.GetMessage("TavernPopup.Title"), 960, 440);
        it._factionName = Kit.Label(at, "", 0, 148, TextLook.PaperBold, 26);
        // The spacing is 156 + 8 = 164, which puts the arrows at 5 * 164 / 2 + 34 = 444 on both
        // sides, inside the 960 wide window.
        it.row = SlotRow.Add(at, -30, VisibleSlots, TavernPopupSlot.Width + 8);
    });

    [Example("tavern-creatures")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Begin(Player.current, CreatureFaction.Knights);
        Player.current.level = 6;
        Spawn(Prototype<TavernPopup>());
    }

    public void Refresh() => _slots.ForEach(slot => slot.Refresh());

    protected override void OnConfigure()
    {
        _closeButton.Tap = CloseHandler;
        // Another faction has to be set before this runs.
        if (faction == CreatureFaction.Unknown)
            faction = Player.current.faction;
        _factionName.text = Localization.GetMessage($"Factions.{faction}.Hero");
        factionCreatures = CreatureMetadata.GetUnlockedFromFactionOrdered(faction);
        foreach (var creature in factionCreatures)
            _slots.Add(TavernPopupSlot.Add(row.transform, this, creature));
        // Slots and creatures share their order, so an index into factionCreatures is also a slot
        // index. The row clamps it: with 8 creatures and 5 visible, index 7 becomes 3.
        row.Fill([.. _slots.Select(slot => slot.opacityController)], FindLastOwned());
        Refresh();
    }

    /// <summary>Index of the last owned creature before the first missing one.</summary>
    private int FindLastOwned()
    {
        // The search skips the first creature. Math.Min keeps the start index valid for an empty
        // list, where the result is 0. If index 2 is the first missing one, the result is 1.
        var firstMissing = factionCreatures.FindIndex(Math.Min(1, factionCreatures.Count), IsMissing);
        return Math.Max(0, (firstMissing < 0 ? factionCreatures.Count : firstMissing) - 1);
    }

    public static bool IsMissing(CreatureMetadata creature) => Player.current.GetAvaliableUnit(creature.className) is null;
}
