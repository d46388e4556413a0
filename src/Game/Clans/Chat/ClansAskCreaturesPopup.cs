/*
 * Offers the player's unlocked creatures in a paged grid and sends a request for the one he taps
 * and confirms. The inherited Load waits for the price rules and calls PopulateWithItems, which
 * joins them with the creatures into one list. RefreshItems shows the current page of that list in
 * a fixed set of reused cells. A tap leads through Ask to SendCreatureRequest, and success or
 * failure ends in the base class, which closes the popup.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>
/// Lets the player request creatures from his clan. A request costs points, which he earns by giving to others.
/// </summary>
public sealed class ClansAskCreaturesPopup : ClansAskResourcesPopup
{
    /// <summary>
    /// Their product is both the number of cells and the pager's page size; the two must stay
    /// equal, or entries of a page would have no cell.
    /// </summary>
    private const int ROWS = 3, COLS = 5;
    private const float Size = 84;

    /// <summary>
    /// The points for a request by rareness: the gold price of one creature times the factor, but at least the minimum.
    /// </summary>
    /// <param name="totalAmount">How many creatures the clan can give.</param>
    public readonly record struct CreatureConfig(string? rareness, float requestFactor, int minimalPoints, int totalAmount);

    public Pager pager;
    public ClansAskCreaturesItem[] _items = [];

    private readonly List<(CreatureMetadata creature, int amount, int cost)> _unitsAvailable = [];
    /// <summary>
    /// The points as of the reply. They aren't lowered after a request, because the popup closes
    /// then.
    /// </summary>
    private int _currentPoints;

    private static Player player => Player.current;

    [Template("Popups/ClansAskCreaturesPopup")]
    private static ClansAskCreaturesPopup Template() => Kit.Popup<ClansAskCreaturesPopup>((it, at) =>
    {
        var window = Kit.Window(at, "ClansAskCreaturesPopup.Title", WindowStyle.Paper, width: 760);
        it._closeButton = window.close;
        var grid = Kit.Grid(window.content, COLS, gap: 14);
        it._items = [.. Enumerable.Range(0, ROWS * COLS).Select(_ => ClansAskCreaturesItem.Add(grid, Size))];
        it.pager = Kit.Pager(window.content, ROWS * COLS);
        it._donation = AddPoints(window.content);
    });

    /// <summary>
    /// Doesn't call the base method, which would load the list of resources instead.
    /// </summary>
    protected override void OnConfigure()
    {
        _closeButton.Tap = CloseHandler;
        pager.turned = RefreshItems;
        StartCoroutine(Load(Remote.GetAskCreaturesConfiguration(), "ClansAskCreaturesPopup.LoadingCreature"));
    }

    protected override void PopulateWithItems(JObject? result)
    {
        _currentPoints = result.Object("extra").Int("donation");
        _donation.text = Tables.FormatAmount(_currentPoints);
        // Missing fields fall back to a factor of 1, a minimum of 100 points and an amount of 1.
        var prices = (result.Array("data") ?? []).Select(entry => new CreatureConfig(
            entry.String("rareness"), entry.Float("requestFactor", 1), entry.Int("minimalPoints", 100), entry.Int("totalAmount", 1))).ToList();
        // OfType drops units for which no creature is found.
        var known = player.unitsAvailable.Select(unit => CreatureMetadata.Find(unit.name)).OfType<CreatureMetadata>()
            .Where(creature => creature.CheckUnlockedForPlayer())
            .OrderBy(creature => Tables.GetFaction(creature.faction).index).ThenBy(creature => creature.factionOrder);
        // A creature whose rareness has no price entry isn't offered. The cost is rounded up
        // before the minimum applies: with a factor of 2.5 and a minimum of 250, a price of 133
        // gives 333 points and a price of 33 gives 250.
        foreach (var creature in known)
            foreach (var price in prices.Where(price => price.rareness == creature.rareness.ToString()))
                _unitsAvailable.Add((creature, price.totalAmount,
                    Math.Max(price.minimalPoints, (int)MathF.Ceiling(creature.GetCurrentCost(1, 1) * price.requestFactor))));
        RefreshItems();
    }

    private void RefreshItems()
    {
        var shown = pager.Take(_unitsAvailable);
        for (var i = 0; i < _items.Length; i++)
            if (i < shown.Count)
            {
                // Declared inside the loop, so each cell's tap keeps its own creature and cost.
                var (creature, amount, cost) = shown[i];
                _items[i].Configure(creature, amount, cost, () => Ask(creature, amount, cost));
            }
            else
                _items[i].node.opacity = 0;
    }

    private void Ask(CreatureMetadata creature, int amount, int cost)
    {
        // Points equal to the cost are enough. When they are lacking, the popup stays open for
        // another choice.
        if (_currentPoints < cost)
            ClanRequests.Alert("ClansAskCreaturesItem.PointsLack");
        else
            PromptPopup.Ask(Localization.GetMessageFormat("ClansAskCreaturesItem.ReallyWant", creature.title, amount, cost),
                () => this.StartRequest(SendCreatureRequest(creature, cost)));
    }

    private IEnumerator SendCreatureRequest(CreatureMetadata creature, int cost)
    {
        // Disposed however the coroutine leaves, including the early exit after an error.
        using var request = Remote.ClanSendCreatureRequest(creature.className, cost, fromMessageId);
        yield return ClanRequests.Wait(request, "ClansAskCreaturesItem.AskingCreature");
        if (request.status != RemoteRequestStatus.OK)
        {
            RequestFailed(request.error);
            yield break;
        }
        AlertPopup.Create($"{Localization.GetMessage("ClansAskCreaturesItem.AskedCreature")}:\n{creature.title.IfWhiteSpace(creature.className)}");
        // Logs the points left after paying, computed here because the field still holds the old
        // number.
        player.LogAction("askCreature", new JObject { ["id"] = creature.className, ["cost"] = cost, ["currentPoints"] = _currentPoints - cost });
        player.Save(false);
        RequestCompleted();
    }

    /// <summary>
    /// The first key serves every error except "too_often", for which Fail uses the waiting time.
    /// </summary>
    protected override void RequestFailed(RemoteError? error) => Fail(error,
        error?.code == "disabled" ? "ClansAskCreaturesPopup.ServiceUnavailable" : "ClansAskCreaturesPopup.AskingCreatureError",
        "ClansAskCreaturesPopup.AskingCreatureTime");
}

public sealed class ClansAskCreaturesItem : Component
{
    public QvOpacityController node;
    public ThingTile tile;
    public QvTextMesh stock, price;

    /// <summary>
    /// With a size of 84, the tile's centre is at 24, the stock at -34 and the price at -56. The
    /// price is fitted to 118, just within the cell's width of 120.
    /// </summary>
    public static ClansAskCreaturesItem Add(Transform grid, float size) => Kit.Cell(grid, 120, size + 48).gameObject.AddComponent<ClansAskCreaturesItem>(it =>
    {
        it.node = Kit.Node(it.transform);
        it.tile = Kit.Tile(it.transform, size).At(0, 24);
        it.stock = Kit.Label(it.transform, "", 0, 8 - size / 2, TextLook.PaperNote, 17);
        it.price = Kit.Label(it.transform, "", 0, -size / 2 - 14, TextLook.PaperBold, 18);
        FitText.Add(it.price, 118);
    });

    /// <summary>Creatures of which the player already owns as many as he can lead can't be requested.</summary>
    public void Configure(CreatureMetadata creature, int amount, int cost, Action ask)
    {
        // The cell may have been hidden by a shorter page before.
        node.opacity = 1;
        // A creature missing from the player's units counts as 0.
        var owned = Player.current.GetAvaliableUnit(creature.className)?.amount ?? 0;
        var isFull = owned >= creature.GetMaxCreatures(Player.current.mainEquipPreset);
        tile.Show(creature, isFull ? 0 : amount);
        tile.picture.opacity = isFull ? 0.4f : 1;
        tile.button.Explain(() => creature.hint.With(isFull ? Localization.GetMessage("ClansAskCreaturesItem.FullText") : null));
        stock.text = Localization.GetMessageFormat("ClansAskResourcesItem.Stock", owned);
        price.text = isFull
            ? Localization.GetMessage("ClansAskCreaturesItem.Full")
            : Localization.GetMessageFormat("ClansAskCreaturesItem.Price", cost);
        // Null also removes the tap that the cell had on an earlier page.
        tile.Tap = isFull ? null : ask;
    }
}
