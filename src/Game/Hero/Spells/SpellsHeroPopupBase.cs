/*
 * Lays out the spells of one player and connects each slot with the popup. Setup chooses the
 * player and has to come before OnConfigure, which creates the slots. Refresh later gives the
 * existing slots new data, but neither adds nor removes any. A provider that is no ISpellProvider,
 * or has no spell names, leads to an empty book.
 */
namespace Hexbanner;

/// <summary>Shows a hero's spells: a row for each tree, a slot for each spell.</summary>
public abstract class SpellsHeroPopupBase : Popup
{
    private const float RowHeight = 130;
    private const float SlotWidth = 123;

    public Transform slots;
    public SpellsSlotBase slotPrototype;
    public QvButtonBase closeButton;

    protected IPlayerProvider? _playerProvider;

    public IPlayerProvider playerProvider => _playerProvider ?? Player.current;

    protected int playerLevel => playerProvider.level;

    /// <summary>Sets whose spells are shown; null for the local player's.</summary>
    public void Setup(IPlayerProvider? provider) => _playerProvider = provider;

    /// <summary>Configures all slots again.</summary>
    public void Refresh()
    {
        // Each slot keeps its spell and only the data is looked up again, so a spell learned
        // meanwhile changes its look in place.
        foreach (var slot in slots.gameObject.GetComponentsInChildren<SpellsSlotBase>())
            slot.Configure(slot.spell, FindData(slot.spell?.className), playerProvider);
    }

    protected override void OnConfigure()
    {
        closeButton.Tap = CloseHandler;
        ConfigureSlots();
    }

    protected virtual void ConfigureSlots()
    {
        var trees = ((playerProvider as ISpellProvider)?.GetSpellNames() ?? []).Select(tree => tree.ToArray()).ToArray();
        // Centers each row and the rows as a whole: three spells stand at -123, 0 and 123, two at
        // -61.5 and 61.5. The first tree gets the largest y. Dividing by 2f keeps the halves.
        for (var i = 0; i < trees.Length; i++)
            for (var j = 0; j < trees[i].Length; j++)
                AddSlot(trees[i][j], SlotWidth * (j - (trees[i].Length - 1) / 2f), RowHeight * ((trees.Length - 1) / 2f - i));
    }

    private void AddSlot(string name, float x, float y)
    {
        var slot = Instantiate(slotPrototype, slots);
        slot.transform.localPosition = new Vector3(x, y, 0);
        // Set before Configure, so that the slot can rely on it; SpellsHeroSlot needs it to open
        // the library.
        slot.popup = this;
        if (slot.opacityController != null)
            opacityController!.Register(slot.opacityController);
        slot.Configure(Spell.Find(name), FindData(name), playerProvider);
    }

    private IPlayerSpellData? FindData(string? name) =>
        name is null ? null : (playerProvider as ISpellProvider)?.GetAvailableSpell(name);
}
