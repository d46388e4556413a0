namespace Hexbanner.Server;

/// <summary>A chest or scroll that the client opens. Some have been drawn there already, and are only confirmed.</summary>
[Operation(7)]
internal sealed class ChestOrder : Operation
{
    public override void Check(Call call, JObject order)
    {
        if (!FindRules(call, order).Bool("keepsProposal"))
            throw new Refusal("not_available");
        if (order.Array("results") is not { Count: > 0 })
            throw new Refusal(Refusal.InvalidInput, detail: "results");
    }

    public override JObject Confirm(Call call, JObject order) => new() { ["chestResult"] = order.Array("results") };

    private static JObject FindRules(Call call, JObject order)
    {
        foreach (var (_, chest) in call.Server.Rules["chests"].Object("chests")!)
            if (chest.Int("chestType", -1) == order.Int("chestType", -1))
                return (JObject)chest!;
        throw new Refusal(Refusal.InvalidInput, detail: "chestType");
    }
}
