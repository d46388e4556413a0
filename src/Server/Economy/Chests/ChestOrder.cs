namespace Hexbanner.Server;

/// <summary>
/// Opens a chest or scroll. Some types are drawn by the client and only confirmed here; the others are drawn here. Prices
/// and cooldowns are checked by the client.
/// </summary>
[Operation(7)]
internal sealed class ChestOrder : Operation
{
    public override void Check(Call call, JObject order)
    {
        if (IsSavings(order))
        {
            if (!new WarriorChest(call).IsOpen)
                throw new Refusal("not_available");
            return;
        }
        var (_, rules) = FindRules(call, order);
        if (rules.Bool("keepsProposal") && order.Array("results") is not { Count: > 0 })
            throw new Refusal(Refusal.InvalidInput, detail: "results");
    }

    public override JObject Confirm(Call call, JObject order)
    {
        if (IsSavings(order))
        {
            var chest = new WarriorChest(call);
            var savings = chest.MakeContents();
            chest.Empty();
            return new() { ["chestResult"] = savings };
        }
        var (name, rules) = FindRules(call, order);
        if (rules.Array("slots") is { } slots)
        {
            var random = call.Random("chest", call.Account.Id, order.Long("timestamp"), order.Long("serverId"));
            return new() { ["chestResult"] = new Rewards(call, random).Draw(slots) };
        }
        var results = order.Array("results")!;
        // The client adds the experience of this chest type itself.
        return new() { ["chestResult"] = name == "Normal" ? results.Where(result => result.String("type") != "xp").ToJArray() : results };
    }

    private static bool IsSavings(JObject order) => order.Int("chestType", -1) == (int)ChestType.WarriorChest;

    private static (string Name, JObject Rules) FindRules(Call call, JObject order)
    {
        var type = order.Int("chestType", -1);
        foreach (var (name, chest) in call.Server.Rules["chests"].Object("chests")!)
            if (chest.Int("chestType", -1) == type)
                return (name, (JObject)chest!);
        throw new Refusal("not_available");
    }
}
