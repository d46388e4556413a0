namespace Hexbanner.Server;

/// <summary>The heaven forge draws an item of one equipment type. After some attempts the top item is guaranteed.</summary>
[Operation(17)]
internal sealed class HeavenForge : Operation
{
    /// <summary>Name of the record with the attempts since the last top item, by equipment type.</summary>
    private const string RecordName = "forge";

    [Action("getHeavenForge")]
    private static JObject Describe(Call call)
    {
        var kind = call.Int("type");
        var (rules, attempts) = (Rules(call), CountAttempts(call, kind));
        return new()
        {
            ["data"] = new JObject
            {
                ["attempts"] = attempts,
                ["cost"] = GetPrice(call, attempts),
                ["guarantee"] = rules.Value("guarantee"),
                ["refundPercent"] = rules.Value("refundPercent"),
                ["items"] = ItemsOf(call, kind),
            },
        };
    }

    private static JObject Rules(Call call) => call.Server.Rules["crafting"].Object("forge")!;

    /// <summary>Weights by item name. The last item is the top reward.</summary>
    private static JObject ItemsOf(Call call, long kind) =>
        call.Server.Rules["vars"].Object("forgeItems").Object(kind.ToString()) ?? throw new Refusal("not_available", detail: "type");

    private static int CountAttempts(Call call, long kind) => call.Read(RecordName).Int(kind.ToString());

    private static int GetPrice(Call call, int attempts)
    {
        var vars = call.Server.Rules["vars"];
        return vars.Int("forgeCostBase") + attempts * vars.Int("forgeCostStep");
    }

    /// <summary>The price is checked only here: each attempt raises it, also one that is confirmed before this order.</summary>
    public override void Fill(Call call, JObject order)
    {
        var kind = order.Long("serverId");
        ItemsOf(call, kind);
        var price = GetPrice(call, CountAttempts(call, kind));
        price -= (int)Math.Round(FindDiscount(call, order.Int("offerId"), kind) / 100f * price);
        CheckPrice(order, new(GameCurrency.Diamonds, price));
    }

    /// <summary>Discount in percent of an offer that the player was shown; 0 if it is for another equipment type.</summary>
    private static int FindDiscount(Call call, int offer, long kind) =>
        ShownOffers.Find(call, offer) is { State: not ShownOffer.Rejected, Data: { } data }
        && data.String("itemType") == "heavenForge" && data.Object("itemData") is { } forge && forge.Int("id") == kind
            ? forge.Int("discount")
            : 0;

    public override JObject Confirm(Call call, JObject order)
    {
        var kind = order.Long("serverId");
        var (items, attempt) = (ItemsOf(call, kind), CountAttempts(call, kind) + 1);
        string[] names = [.. items.Select(item => item.Key)];
        var random = call.Random("forge", call.Account.Id, kind, order.Long("timestamp"));
        var drawn = attempt >= Rules(call).Int("guarantee")
            ? names[^1]
            : names[random.Weighted([.. names.Select(name => items.Double(name))])];
        var attempts = drawn == names[^1] ? 0 : attempt;
        var kept = call.Read(RecordName) ?? new JObject();
        kept[kind.ToString()] = attempts;
        call.Write(RecordName, kept);
        return new() { ["resultItem"] = drawn, ["attempts"] = attempts };
    }
}
