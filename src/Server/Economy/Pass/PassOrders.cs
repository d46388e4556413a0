/*
 * Handles the orders of the pass: taking a reward, buying points and buying the premium track.
 * Orders calls Check and Fill when an order is reserved, then Check and Confirm on the stored
 * order when a save confirms it. Fill stamps the season, so the later calls work on the season of
 * the reservation. Confirm relies on the Check just before it and doesn't repeat its tests.
 */
namespace Hexbanner.Server;

/// <summary>An order that belongs to the season in which it was made, even if it is confirmed in the next one.</summary>
internal abstract class PassOrder : Operation
{
    /// <summary>
    /// Orders doesn't copy this key from a request, so its value comes from Fill.
    /// </summary>
    private const string SeasonKey = "season";

    public override void Fill(Call call, JObject order) => order[SeasonKey] = PassState.CurrentSeason(call.Server).Id;

    /// <summary>The season can't be a later one, unless the clock was ahead.</summary>
    protected static PassState FindState(Call call, JObject order)
    {
        var current = PassState.CurrentSeason(call.Server).Id;
        // The first Check runs before Fill, so a missing season means the current one. An order of
        // season 10 confirmed in 11 stays with 10; one stamped 12 while the clock was ahead falls
        // back to 11.
        return PassState.Of(call, Math.Min(order.Long(SeasonKey, current), current));
    }
}

/// <summary>Takes a reward from the track.</summary>
[Operation(23)]
internal sealed class PassReward : PassOrder
{
    public override void Check(Call call, JObject order)
    {
        var state = FindState(call, order);
        // StatusOf compares any number with the player's points, so the row itself must be looked
        // up as well.
        if (state.FindRow(order.Int("serverId")) is null
            || state.StatusOf(order.Int("serverId"), IsPremium(order)) != BattlepassSlotStatus.Available)
            throw new Refusal("not_available");
    }

    public override JObject Confirm(Call call, JObject order)
    {
        var state = FindState(call, order);
        var (points, premium) = (order.Int("serverId"), IsPremium(order));
        var reward = PassRewards.Draw(call, state, points, premium);
        state.Take(points, premium);
        return new() { ["chestResult"] = reward is null ? new JArray() : new JArray { reward } };
    }

    private static bool IsPremium(JObject order) => order.Int("premium") == 1;
}

[Operation(24)]
internal sealed class PassExtraPoints : PassOrder
{
    public override void Check(Call call, JObject order)
    {
        var state = FindState(call, order);
        if (state.Points >= state.MaxPoints)
            throw new Refusal("not_available");
        // Each pack is [points, price]. Because serverId must match a listed pack, Confirm can add
        // it directly as points.
        var pack = state.Rules.Array("extraPoints")!.OfType<JArray>().FirstOrDefault(pack => pack[0].Int() == order.Int("serverId"))
            ?? throw new Refusal(Refusal.InvalidInput, detail: "serverId");
        CheckPrice(order, new(GameCurrency.Diamonds, pack[1].Int()));
    }

    public override JObject Confirm(Call call, JObject order)
    {
        FindState(call, order).AddBoughtPoints(order.Int("serverId"));
        return new() { ["success"] = true };
    }
}

[Operation(26)]
internal sealed class PassPremium : PassOrder
{
    public override void Check(Call call, JObject order)
    {
        var state = FindState(call, order);
        // Runs again at confirmation, so of two orders reserved for one season the second is
        // refused.
        if (state.IsPremium)
            throw new Refusal("already_done");
        CheckPrice(order, new(GameCurrency.Diamonds, state.Rules.Int("diamondsPremiumCost")));
    }

    public override JObject Confirm(Call call, JObject order)
    {
        FindState(call, order).BuyPremium();
        return new() { ["success"] = true };
    }
}
