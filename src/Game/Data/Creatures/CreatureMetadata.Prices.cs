using System.Globalization;

namespace Hexbanner;

public sealed partial class CreatureMetadata
{
    private const int UsualWeight = 100;
    private const int AverageLeadership = 8000;

    /// <summary>Shop prices are rounded to multiples of this.</summary>
    private const int PriceStep = 100;

    /// <summary>The server's price factors as (class name, factor, weight).</summary>
    private static IEnumerable<(string? Name, JValue? Factor, JValue? Weight)> CostFactors()
    {
        foreach (var row in Player.current.cache.vars.unitCostFactor ?? new JArray())
            if (row is JArray { Count: 3 } entry)
                yield return (entry[0].String(), entry[1], entry[2]);
    }

    /// <summary>The server's factor for the creature's prices, at least 1.</summary>
    public float GetUnitCostFactor()
    {
        foreach (var (row, text, _) in CostFactors())
            if (row == name && float.TryParse(text.String(), CultureInfo.InvariantCulture, out var factor) && factor > 1)
                return factor;
        return 1;
    }

    /// <summary>
    /// Chooses a random creature from <paramref name="start"/> up to, but not including, <paramref name="end"/>.
    /// </summary>
    public static CreatureMetadata GetCreatureByWeight(IReadOnlyList<CreatureMetadata> creatures, int start, int end)
    {
        var weights = Enumerable.Repeat(UsualWeight, end - start).ToArray();
        foreach (var (row, _, weight) in CostFactors())
            for (var i = start; i < end; i++)
                if (creatures[i].name == row)
                {
                    weights[i - start] = weight.Int();
                    break;
                }
        return creatures[start + Math.Max(0, Utilities.PickByWeight(weights, Tables.PickReward))];
    }

    /// <summary>The gold price of one more creature when the player owns <paramref name="currentCount"/>.</summary>
    public int GetCostPerOne(int currentCount)
    {
        var player = Player.current;
        var (first, more) = (player.LeadershipToUnitCostBase(), player.LeadershipToUnitCostIncrement());
        float weight = leadership;
        float number = currentCount + 1;
        var price = weight * 0.1f * (coolness * (first * weight) * number);
        var growth = coolness * (more * number * weight) / 1000 + 1;
        return 5 * (int)MathF.Floor(price * growth / 5);
    }

    public int GetCost(int currentCount, int amount)
    {
        var first = Math.Max(currentCount, 0);
        var sum = 0;
        for (var i = 0; i < amount; i++)
            sum += GetCostPerOne(first + i);
        return sum;
    }

    public float CoeffGoldRarityBase() => rareness switch
    {
        _ when creature == null => 1,
        CreatureRareness.Common => Player.current.UnitShopGoldCoefBaseCommon(),
        CreatureRareness.Rare => Player.current.UnitShopGoldCoefBaseRare(),
        CreatureRareness.Elite => Player.current.UnitShopGoldCoefBaseElite(),
        _ => Player.current.UnitShopGoldCoefBaseLegend(),
    };

    public float CoeffGoldInc() => rareness switch
    {
        _ when creature == null => 1,
        CreatureRareness.Common => Player.current.UnitShopGoldCoefIncCommon(),
        CreatureRareness.Rare => Player.current.UnitShopGoldCoefIncRare(),
        CreatureRareness.Elite => Player.current.UnitShopGoldCoefIncElite(),
        _ => Player.current.UnitShopGoldCoefIncLegend(),
    };

    /// <summary>
    /// The gold price in the shop. It is lower while the player owns few of the creatures, higher when he owns more than he can
    /// lead, and rises with each purchase until the next refill.
    /// </summary>
    public int GetCurrentCost(int startAmount, int amount)
    {
        if (creature == null)
            return 0;
        var owned = Player.current.GetAvaliableUnit(name)?.amount ?? 0;
        var (rarity, early) = EarlyPrice(leadership * owned);
        var rise = CoeffGoldInc() * (startAmount - amount) + 1;
        var price = GetUnitCostFactor() * (ExceedFactor(owned) * (rarity * (rise * (early * GetCostPerOne(Math.Max(owned, 0))))));
        // The first creatures of a cheap kind would cost less than 1 gold.
        return Math.Max(PriceStep, Utilities.CeilTo((int)MathF.Floor(price), PriceStep));
    }

    private float ExceedFactor(int owned)
    {
        var player = Player.current;
        if (player.GetAvaliableUnit(name) is null || leadership <= 0)
            return 1;
        var (led, limit) = (leadership * owned, player.GetLeadership(profession, player.mainEquipPreset));
        if (led < limit / leadership * leadership)
            return 1;
        var excess = Math.Min((led - limit) / 200f, 3);
        var factor = player.UnitShopGoldCoefExceed();
        // Close to the limit the formula would result in less than the normal price, or even a negative one.
        return Math.Max(1, excess * (factor - 1) + factor);
    }

    /// <summary>The factors for rarity and for the early game, based on the leadership of the owned creatures.</summary>
    private (float Rarity, float Early) EarlyPrice(int led)
    {
        var player = Player.current;
        var rarity = CoeffGoldRarityBase();
        if (rareness == CreatureRareness.Legend && !player.UnitShopGoldCoefLegendTrim())
            return (rarity, 1);
        var early = player.UnitShopGoldCoefGlobalEarly();
        var (start, full) = (player.UnitShopGoldCoefLeadStart(), player.UnitShopGoldCoefLeadFull());
        if (led <= start)
            return (Math.Min(rarity, 1), early);
        if (full <= start)
            return (rarity, 1);
        var part = Math.Min(1, (led - start) / (float)(full - start));
        return (rarity > 1 ? (rarity - 1) * part + 1 : rarity, early + (1 - early) * part);
    }

    public int GetCostDiamond(int currentCount)
    {
        var store = Player.current.cache.creatureDiamondsStore.Float("costFactor", 1);
        var each = Tables.StoreUnitCoefBase[(int)rareness] + Tables.StoreUnitCoefInc[(int)rareness] * Math.Max(currentCount, 0);
        return (int)MathF.Round(store * GetUnitCostFactor() * leadership * each);
    }

    /// <summary>The maximum number of creatures that a hero with this equipment can lead.</summary>
    public int GetMaxCreatures(int preset) =>
        leadership == 0 ? 0 : Player.current.GetLeadership(profession, preset) / leadership;

    /// <summary>The size of a full stack in the middle of the game.</summary>
    public int GetMaxCreaturesAvg() => leadership == 0 ? 0 : AverageLeadership / leadership;
}
