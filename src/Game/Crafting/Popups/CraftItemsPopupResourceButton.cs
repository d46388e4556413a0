/*
 * Shows one ingredient as a tile whose text compares the owned with the required amount. Configure
 * stores the cost, sets icon, hint and tap handler, and ends in Refresh; the two player events
 * call Refresh again, so the text follows the inventory. Refresh reads the stored cost, so
 * Configure has to come first.
 */
namespace Hexbanner;

/// <summary>An ingredient of a recipe, with the owned and the required amount.</summary>
public sealed class CraftItemsPopupResourceButton : Component
{
    /// <summary>
    /// Counts the digits of both numbers without the slash: 120 of 30 has five and stays on one
    /// line, 120 of 300 has six and breaks before the slash.
    /// </summary>
    private const int LongestLine = 6;

    public ThingTile tile;

    private CraftingResourceCost _cost;
    private int _visibleAmount = -1;

    internal static CraftItemsPopupResourceButton Add(Transform parent, float size)
    {
        var tile = Kit.Tile(parent, size);
        return tile.gameObject.AddComponent<CraftItemsPopupResourceButton>(it => it.tile = tile);
    }

    public void Configure(CraftingResource resource, int amount)
    {
        _cost = new(resource, amount);
        // Forgets the amount drawn last. Without this, a new required amount with an unchanged
        // owned amount would make Refresh return early and keep the old text.
        _visibleAmount = -1;
        resource.GetIcon(out var bundle, out var sprite, out _);
        tile.Show(bundle, sprite ?? "", resource is CraftingResourceItemResource material
            ? Kit.RarityOf((int)Tables.ItemResources[material.index].Rareness)
            : 0);
        tile.button.Explain(() => resource.hint.With(
            Localization.GetMessageFormat("CraftItemsPopupItem.Ingredient", resource.GetAvailableAmount(), amount)));
        tile.Tap = resource.notForPurchase || !resource.hasTapHandler ? null : AskForMore;
        Refresh();
    }

    private void AskForMore()
    {
        if (_cost.resource.OnTap() is { } steps)
            StartCoroutine(steps);
    }

    public void Refresh()
    {
        var available = _cost.resource.GetAvailableAmount();
        if (available == _visibleAmount)
            return;
        _visibleAmount = available;
        tile.title = MakeAmountText(available, _cost.amount);
    }

    /// <summary>"owned/required", with the owned amount in green or red. Large numbers take two lines.</summary>
    public static string MakeAmountText(int available, int needed)
    {
        var color = available < needed ? CommonUI.current.negativeColor : CommonUI.current.positiveColor;
        var separator = $"{available}{needed}".Length < LongestLine ? "/" : "\n/";
        return Utilities.Paint(color, available.ToString()) + separator + needed;
    }

    protected override void WhenCreated()
    {
        this.Listen(Player.current.onItemResourcesChanged, (_, _) => Refresh());
        this.Listen(Player.current.onItemsChanged, (_, _) => Refresh());
    }
}
