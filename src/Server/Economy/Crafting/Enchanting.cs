namespace Hexbanner.Server;

/// <summary>
/// Prices, chances and cooldowns of enchanting. Each item has two options, "gold" and "diamonds".
/// </summary>
internal static class Enchanting
{
    /// <summary>Name of the record with the ends of the cooldowns.</summary>
    private const string RecordName = "enchanting";

    /// <summary>Tolerance in seconds: the client starts its cooldown before the server.</summary>
    private const int ToleranceSeconds = 5;

    private static readonly string[] options = ["diamonds", "gold"];

    private static readonly Dictionary<string, GameCurrency> stones = new()
    {
        ["Weapon"] = GameCurrency.WarriorStone,
        ["Armor"] = GameCurrency.DefenderStone,
        ["Belt"] = GameCurrency.ArcherStone,
        ["Boots"] = GameCurrency.MageStone,
    };

    [Action("getItemEnchantment")]
    private static JObject Offer(Call call)
    {
        var (item, level) = (Find(call, call.Text("item", 60)), call.Int("level"));
        var offer = new JObject();
        foreach (var option in options)
        {
            var rule = FindRule(call, item, level, option);
            offer[option] = new JObject
            {
                ["cost"] = GetCost(call, item, rule).ToJson(),
                ["chance"] = rule.Value("chance"),
                ["considerGlobalTime"] = rule.Value("considerGlobalTime"),
                ["pricePerMinute"] = rule.Value("pricePerMinute"),
                ["currentCooldown"] = GetSecondsLeft(call, item.Name, option),
            };
        }
        return offer;
    }

    [Action("getItemRingEnchantment")]
    private static JObject OfferForRing(Call call) =>
        new() { ["data"] = FindRingPrices(call, Find(call, call.Text("item", 60)), call.Int("level")) };

    /// <summary>Finds an item that can be enchanted, or refuses the request.</summary>
    internal static ItemEntry Find(Call call, string? name) =>
        name is not null && call.Server.Catalogue.Items.GetValueOrDefault(name) is { Tier: not "None" } item
            ? item
            : throw new Refusal("not_available", detail: "item");

    internal static JObject FindRule(Call call, ItemEntry item, int level, string? option)
    {
        var levels = Rules(call).Array("levels")!;
        if (item.Slot == "Ring" || (uint)level >= (uint)levels.Count || Array.IndexOf(options, option) < 0)
            throw new Refusal("not_available", detail: "level");
        return levels[level].Object(option!)!;
    }

    /// <summary>The prices of a ring's next level, one for each kind of grindstone.</summary>
    internal static JArray FindRingPrices(Call call, ItemEntry item, int level)
    {
        var levels = call.Server.Rules["crafting"].Array("ring")!;
        return item.Slot == "Ring" && (uint)level < (uint)levels.Count
            ? levels[level].Array()!
            : throw new Refusal("not_available", detail: "level");
    }

    private static JObject Rules(Call call) => call.Server.Rules["crafting"].Object("enchant")!;

    private static GameCost GetCost(Call call, ItemEntry item, JObject rule) =>
        GameCost.TryReadFromJson(rule.Object("cost"), out var cost)
            ? cost
            : new(GameCurrency.Gold, (int)Math.Round(Rules(call).Object("goldByTier").Int(item.Tier) * rule.Double("factor")));

    /// <summary>Whether the client has offered the right price. It may convert diamonds to grindstones.</summary>
    internal static bool IsPrice(Call call, ItemEntry item, JObject rule, GameCost offered)
    {
        var cost = GetCost(call, item, rule);
        if (offered == cost)
            return true;
        var vars = call.Server.Rules["vars"];
        return vars.Bool("useGrindStones") && cost.currency == GameCurrency.Diamonds
            && stones.TryGetValue(item.Slot, out var stone)
            && offered == new GameCost(stone, cost.value / vars.Int("grindStoneExtraCost"));
    }

    internal static float GetSecondsLeft(Call call, string item, string option) =>
        call.Read(RecordName).Object(item) is { } ends && ends.ContainsKey(option)
            ? (float)Math.Max(0, (ends.DateTimeUtc(option) - call.Now).TotalSeconds)
            : 0;

    /// <summary>
    /// Blessings shorten the cooldown in the client. The server only enforces the shortest time that any blessing allows.
    /// </summary>
    internal static void StartCooldown(Call call, string item, string option, double seconds)
    {
        const int EnchantCooldown = 14;
        var bonuses = call.Server.Rules["vars"].Array("blessBonus")!;
        var most = bonuses.First(bonus => bonus.Int("id") == EnchantCooldown).Array("levels")!.Max(grade => grade.Double());
        EndCooldown(call, item, option, call.Now.AddSeconds(seconds * (1 - most) - ToleranceSeconds));
    }

    internal static void EndCooldown(Call call, string item, string option, DateTime? end = null)
    {
        var kept = call.Read(RecordName) ?? new JObject();
        kept.EnsureObject(item)![option] = end ?? call.Now;
        call.Write(RecordName, kept);
    }
}
