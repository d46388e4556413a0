namespace Hexbanner.Server;

/// <summary>Draws the contents of chests in parcels. The client only opens chests that come with their contents.</summary>
internal static class ChestGoods
{
    private const int Chest = 3, ChestRandom = 15;

    /// <summary>Maps the client's chest ids to the names in chests.json.</summary>
    private static readonly Dictionary<string, string> chests = new()
    {
        ["premium_small"] = "PremiumSmall",
        ["premium"] = "Premium",
        ["legend"] = "PremiumWithLegend",
        ["special"] = "PremiumSpecial",
    };

    /// <summary>Adds the contents to all chests among the goods that have none yet.</summary>
    public static void Fill(Call call, JObject goods)
    {
        foreach (var good in (goods.Array("extraItems") ?? []).OfType<JObject>().Prepend(goods))
            if (FindChest(good) is { } name && good.Object("extra").Array("chestResults") is null)
            {
                var rules = Rewards.FindChest(call.Server, name)
                    ?? throw new InvalidDataException($"There is no chest \"{name}\" that could be sent.");
                var rewards = new Rewards(call, call.Random("parcel", call.Account.Id, call.Db.Number("select max(id) from parcel"), name));
                good.EnsureObject("extra")!["chestResults"] = rewards.Draw(rules.Array("slots")!);
            }
    }

    /// <summary>Goods for a parcel: a random chest with these contents, in which equal goods are added up.</summary>
    public static JObject Pack(Call call, JArray rewards)
    {
        var contents = Combine(rewards);
        var sizes = call.Server.Rules["chests"].Array("sizes")!;
        return new()
        {
            ["type"] = ChestRandom,
            ["itemId"] = sizes[Math.Clamp(contents.Count, 1, sizes.Count) - 1],
            ["extra"] = new JObject { ["chestResults"] = contents },
        };
    }

    /// <summary>Otherwise the rewards of a whole season would be sixty cards.</summary>
    private static JArray Combine(JArray rewards)
    {
        var combined = new List<JObject>();
        foreach (var reward in rewards.OfType<JObject>())
            if (combined.Find(other => IsSameGood(other, reward)) is { } same)
                Add(same, reward);
            else
                combined.Add(reward);
        return combined.ToJArray();
    }

    private static bool IsSameGood(JObject one, JObject other) =>
        one.String("type") == other.String("type") && one.String("type") switch
        {
            "gold" or "diamonds" => true,
            "unit" => one.Object("unit").String("id") == other.Object("unit").String("id"),
            "itemResource" => one.Object("resource").String("id") == other.Object("resource").String("id"),
            "scroll" => one.Object("spell").String("id") == other.Object("spell").String("id"),
            "Amulet" => one.Object("item").String("id") == other.Object("item").String("id"),
            _ => false,
        };

    private static void Add(JObject to, JObject more)
    {
        foreach (var (name, value) in more.ToArray())
            if (value is JNumber amount)
                to[name] = to.Int(name) + amount.Int();
            else if (value is JObject good)
                Add(to.Object(name)!, good);
    }

    private static string? FindChest(JObject good) => good.Int("type") switch
    {
        Chest => chests.GetValueOrDefault(good.String("itemId") ?? "", good.String("itemId") ?? ""),
        ChestRandom => "Random" + good.String("itemId"),
        _ => null,
    };
}
