/*
 * Draws and prices the chests of the main event's stages, and handles the orders that take or
 * re-roll them. EventState.OpenChest calls Draw and stores what it returns, so the chest that is
 * shown is also the one that TakeChest gives away. The re-roll order takes its price from the
 * attempt count; its Confirm raises that count and drops the stored chest, so that the next
 * opening draws a new one.
 */
namespace Hexbanner.Server;

/// <summary>The chests for the stages of the main event. Their first slot can hold the event's super prize.</summary>
internal static class EventChests
{
    public static JArray Draw(Call call, EventState state)
    {
        // AllRules holds what is common to all events, such as the slots and the guarantee;
        // state.Rules holds only this event's entry in the cycle.
        var rules = EventState.AllRules(call.Server);
        // Team fights and patrols use "teamChest" for every stage, the last one included, because
        // that test comes first.
        var slots = state.Type is EventType.EventTeamFight or EventType.Patrol ? "teamChest"
            : state.StageNumber == state.StageCount ? "lastStageChest" : "stageChest";
        // The attempt count is part of the key, so a re-roll asks for another random source than
        // the chest before it.
        var random = call.Random("eventChest", call.Account.Id, state.Period.Id, state.StageNumber, state.AttemptCount);
        // The chance is in percent: 25 becomes 0.25. With a guarantee of 5, attempts 0 to 4 depend
        // on luck, and from 5 on the prize is certain. In an event without a super prize MakePrize
        // still returns null, and the first slot is drawn like the others.
        var isSuper = random.Chance(ChanceOf(state) / 100) || state.AttemptCount >= rules.Object("reroll").Int("guarantee");
        var prize = isSuper ? MakePrize(call, state) : null;
        var rewards = new Rewards(call, random);
        return rules.Array(slots)!.Select((slot, place) => place == 0 && prize is not null ? prize : rewards.Draw((JObject)slot!))
            .OfType<JObject>().ToJArray();
    }

    /// <summary>In percent.</summary>
    public static double ChanceOf(EventState state) => PrizeOf(state) switch
    {
        RewardType.Diamonds => state.Rules.Object("reward").Double("diamondChance"),
        RewardType.Creature => state.Rules.Object("reward").Double("creatureChance"),
        _ => 0,
    };

    public static RewardType PrizeOf(EventState state) => (RewardType)state.Rules.Object("reward").Int("type");

    /// <summary>
    /// MakePrize and the reward popup both count here, so the number shown is worked out in the
    /// same way as the number given. Only for events whose prize is a creature, since the name is
    /// looked up in the catalogue.
    /// </summary>
    public static int CountCreatures(Call call, EventState state)
    {
        var reward = state.Rules.Object("reward");
        return new Rewards(call, call.Random("eventPrize"))
            .CountOf(call.Server.Catalogue.Creatures[reward.String("creature")!], reward.Double("creatureShare"));
    }

    private static JObject? MakePrize(Call call, EventState state) => PrizeOf(state) switch
    {
        RewardType.Diamonds => new() { ["type"] = "diamonds", ["diamonds"] = state.Rules.Object("reward").Int("amount") },
        RewardType.Creature => new()
        {
            ["type"] = "unit",
            ["unit"] = new JObject
            {
                ["id"] = state.Rules.Object("reward").String("creature"),
                ["count"] = CountCreatures(call, state),
                ["special"] = true,
            },
        },
        _ => null,
    };

    /// <summary>The price of a re-roll, which grows with each attempt.</summary>
    public static GameCost PriceOf(Call call, EventState state, GameCurrency currency)
    {
        // With a base of 10, a step of 5 and two attempts, the price is 20 diamonds. For gold,
        // that is multiplied by "goldCoeff" and by a rate that rises with the player's level.
        var (rules, status) = (EventState.AllRules(call.Server).Object("reroll"), call.Server.Rules["status"].Object("status"));
        var diamonds = rules.Int("diamondsBase") + rules.Int("diamondsStep") * state.AttemptCount;
        return currency == GameCurrency.Diamonds
            ? new(GameCurrency.Diamonds, diamonds)
            : new(GameCurrency.Gold, rules.Int("goldCoeff") * diamonds
                * (status.Int("buyingGoldDirectlyBase") + status.Int("buyingGoldDirectlyStep") * call.Account.Level));
    }
}

/// <summary>Takes the chest of a stage, even if the event has ended since the order.</summary>
[Operation(15)]
internal sealed class EventChestOrder : Operation
{
    public override void Check(Call call, JObject order)
    {
        // Past events are accepted, up from the first one; an event that hasn't begun is refused
        // before any state is built for it.
        var id = order.Long("eventId");
        if (id < 1 || id > EventState.CurrentPeriod(call.Server).Id)
            throw new Refusal(Refusal.InvalidInput, detail: "eventId");
        // The stage must match, so an order repeated after its chest was taken can't take the next
        // stage's. After the last stage the number stays the same, but HasReward is false.
        var state = EventState.Of(call, id);
        if (state.IsSettled || !state.HasReward || state.StageNumber != order.Int("stage"))
            throw new Refusal("not_available");
    }

    public override JObject Confirm(Call call, JObject order) =>
        new() { ["chestResult"] = EventState.Of(call, order.Long("eventId")).TakeChest() };
}

/// <summary>Pays for a re-roll of the shown chest.</summary>
[Operation(14)]
internal sealed class ChestExchangeOrder : Operation
{
    private const string EventId = "eventId";

    public override void Check(Call call, JObject order)
    {
        var state = FindState(call, order);
        if (state.IsSettled || !state.HasReward || EventChests.PrizeOf(state) == RewardType.Common)
            throw new Refusal("not_available");
        // Only the currency is checked here; Fill works out the amount.
        if (ReadCost(order.Value("cost")).currency is not (GameCurrency.Gold or GameCurrency.Diamonds))
            throw new Refusal(WrongPrice);
    }

    public override void Fill(Call call, JObject order)
    {
        // Writing the event's id into the order binds it to this event: FindState then finds the
        // same one in Confirm, even if the next event has begun meanwhile. Of the given cost, only
        // the currency is kept.
        var state = EventState.Current(call);
        order[EventId] = state.Period.Id;
        order["cost"] = EventChests.PriceOf(call, state, ReadCost(order.Value("cost")).currency).ToJson();
    }

    public override JObject Confirm(Call call, JObject order)
    {
        FindState(call, order).ExchangeChest();
        return new() { ["attempts"] = -1 };
    }

    private static EventState FindState(Call call, JObject order) =>
        order.ContainsKey(EventId) ? EventState.Of(call, order.Long(EventId)) : EventState.Current(call);
}
