using System.Collections;

namespace Hexbanner;

public sealed partial class ChestNormal
{
    private const int CreatureSlots = 3;

    private static readonly int[] rarenessWeights = [1000, 200, 40];

    /// <summary>The contents that the client has given; null when they arrive with the reply to the save.</summary>
    public List<ChestResult>? result { get; private set; }

    public IEnumerator Consume()
    {
        result = null;
        var price = cost;
        if (!isAvailable || !Player.current.Check(price))
            yield break;
        var log = new JObject { ["cost"] = price.value };
        price.AddToLog(log, subtract: true);
        yield return Run(ConsumeUnconditionally(log, CreatureSlots));
    }

    /// <summary>
    /// Opens a chest by the client, or by the server if it contains elite or legendary creatures. The price is only taken when
    /// the chest is opened.
    /// </summary>
    public IEnumerator ConsumeUnconditionally(JObject? extraLog, int countSlots)
    {
        var price = cost;
        var drawn = GenerateChestResult(countSlots);
        result = HasTreasure(drawn) ? null : drawn;
        if (result is null)
            yield return Order(new ChestOperation(ChestType.Normal, price, drawn), whenOffline: () =>
            {
                GenerateOfflineSlot(drawn);
                result = drawn;
            });
        if (result is null)
            yield break;
        if (!Player.current.Spend(price, "Chest", "ChestNormal"))
        {
            result = null;
            yield break;
        }
        Grant(result, extraLog);
        Take();
    }

    /// <summary>
    /// Opens a chest that was sold by an offer or came with a parcel. Without the server, only free ones can be opened.
    /// </summary>
    public IEnumerator ConsumeExtraCost(GameCost cost, ValueRef<bool>? flag, int offerId)
    {
        var drawn = GenerateChestResult(CreatureSlots);
        flag ??= new ValueRef<bool>();
        result = null;
        yield return Run(Order(ChestType.Normal, cost, flag, offerId, drawn, whenOffline: cost.value > 0 ? null : () =>
        {
            result = drawn;
            flag.Value = true;
        }));
        if (result is null)
            yield break;
        Grant(result, null);
        CommonUI.current.MakeChestResultPopup(result, ChestResultType.Creatures).chest = ChestType.Normal;
    }

    public static List<ChestResult> GenerateChestResult(int countSlots)
    {
        var results = new List<ChestResult>(countSlots + 1);
        var candidates = FindCandidates();
        for (var i = 0; i < countSlots; i++)
            if (DrawCreature(candidates, rarenessWeights) is { } creature)
                results.Add(new ChestResultUnit(creature, 1));
        return Finish(results);
    }
}
