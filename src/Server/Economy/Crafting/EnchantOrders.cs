/*
 * Handles three orders around enchanting: an attempt that can fail, the paid end of a cooldown,
 * and the ring enchantment. Each Check recomputes the price from the server's rules through
 * Enchanting and refuses an order that states another. The first two share the cooldown record,
 * which is kept by item and option: a failed attempt writes it, the next attempt is refused while
 * time is left, and the diamond order ends it.
 */
namespace Hexbanner.Server;

/// <summary>An attempt to enchant an item. Only a failure starts the cooldown.</summary>
[Operation(3)]
internal sealed class EnchantOrder : Operation
{
    public override IReadOnlyList<string> Identity => ["timestamp", "item"];

    public override void Check(Call call, JObject order)
    {
        var (item, option, rule) = Read(call, order);
        if (Enchanting.GetSecondsLeft(call, item.Name, option) is > 0 and var left)
            throw new Refusal("cooldown", new JObject { ["cooldown"] = left, ["pricePerMinute"] = rule.Value("pricePerMinute") });
        if (!Enchanting.IsPrice(call, item, rule, ReadCost(order.Value("cost"))))
            throw new Refusal(WrongPrice);
    }

    public override void Fill(Call call, JObject order)
    {
        var (_, _, rule) = Read(call, order);
        order["cooldown"] = rule.Value("cooldown");
        order["globalCooldown"] = rule.Value("globalCooldown");
    }

    public override JObject Confirm(Call call, JObject order)
    {
        var (item, option, rule) = Read(call, order);
        // The draw is keyed by account, item and the order's timestamp, not by the option or
        // level.
        var isSuccess = call.Random("enchant", call.Account.Id, item.Name, order.Long("timestamp")).Chance(rule.Double("chance"));
        // StartCooldown shortens the rule's time by the strongest blessing and 5 seconds. With
        // 3600 seconds and a top blessing of 0.2, the server enforces 2875.
        if (!isSuccess)
            Enchanting.StartCooldown(call, item.Name, option, rule.Double("cooldown"));
        return new() { ["success"] = isSuccess };
    }

    /// <summary>
    /// Missing fields end in a refusal: level becomes -1, which FindRule's unsigned comparison puts
    /// out of range, and slot becomes "", which isn't an option.
    /// </summary>
    private static (ItemEntry Item, string Option, JObject Rule) Read(Call call, JObject order)
    {
        var (item, option) = (Enchanting.Find(call, order.String("item")), order.String("slot") ?? "");
        return (item, option, Enchanting.FindRule(call, item, order.Int("level", -1), option));
    }
}

/// <summary>Ends the cooldown of an item for diamonds.</summary>
[Operation(4)]
internal sealed class EnchantCooldownOrder : Operation
{
    public override IReadOnlyList<string> Identity => ["timestamp"];

    public override void Check(Call call, JObject order)
    {
        var (item, option) = (Enchanting.Find(call, order.String("item")), order.String("slot") ?? "");
        var pricePerMinute = Enchanting.FindRule(call, item, order.Int("level", -1), option).Int("pricePerMinute");
        // Started minutes count in full, and at least one is charged even if the cooldown is
        // already over: 90 seconds at 3 diamonds a minute cost 6, 0 seconds cost 3.
        var minutes = Math.Max(1, (int)Math.Ceiling(Enchanting.GetSecondsLeft(call, item.Name, option) / 60));
        if (pricePerMinute < 1)
            throw new Refusal("not_available");
        CheckPrice(order, new(GameCurrency.Diamonds, minutes * pricePerMinute), orMore: true);
    }

    public override JObject Confirm(Call call, JObject order)
    {
        // Relies on Check, which has refused orders without a known item or option.
        Enchanting.EndCooldown(call, order.String("item")!, order.String("slot")!);
        return new();
    }
}

/// <summary>Enchants a ring for several kinds of grindstones, which always succeeds.</summary>
[Operation(22)]
internal sealed class EnchantRingOrder : Operation
{
    public override IReadOnlyList<string> Identity => ["timestamp", "item"];

    public override void Check(Call call, JObject order)
    {
        var prices = Enchanting.FindRingPrices(call, Enchanting.Find(call, order.String("item")), order.Int("level", -1));
        // Compared in sequence, so the client must list the costs in the order of the rules.
        if (!(order.Array("cost") ?? []).Select(ReadCost).SequenceEqual(prices.Select(price => ReadCost(price.Object("cost")))))
            throw new Refusal(WrongPrice);
    }

    public override JObject Confirm(Call call, JObject order) => new() { ["success"] = true };
}
