namespace Hexbanner.Server;

/// <summary>
/// Stores the orders of all kinds of operations. An order is first reserved and then confirmed. Requests that the client repeats
/// after a lost reply get the same result again.
/// </summary>
internal static class Orders
{
    private const int MaxOpen = 100;

    /// <summary>Ten times as much as any order has. Confirmed ones are kept.</summary>
    private const int MaxBytes = 4000;

    /// <summary>The fields with which the game describes its orders. Only these are stored.</summary>
    private static readonly HashSet<string> fields =
    [
        "amount", "amountBuy", "balance", "chestType", "cooldown", "cost", "creature", "day", "diamonds", "eventId", "globalCooldown", "gold",
        "goldReward", "initial", "initialProbability", "isCreate", "isOwn", "item", "itemResources", "items", "level", "maxAmount",
        "minAmount", "offerId", "paidRefresh", "premium", "recipeType", "resourceAmount", "resourceId", "results", "serverId", "slot",
        "stage", "timestamp", "totalStages", "type", "unitId", "xp",
    ];

    /// <summary>The open orders, and confirmed ones whose confirmation was lost.</summary>
    private const int MaxPending = 2 * MaxOpen;

    [Action("reserveExchangeOperation")]
    private static JObject Reserve(Call call)
    {
        var order = Copy(call.Payload("exchangeOperation", MaxBytes));
        var (type, operation) = Find(order);
        var identity = IdentityOf(operation, order);
        if (Find(call, type, identity) is { } known)
            return new JObject { ["exchangeOperation"] = known.Answer is null ? known.Body : throw new Refusal("already_done") };
        operation.Check(call, order);
        operation.Fill(call, order);
        call.Db.Run(
            "insert into exchange_order (account, type, identity, body, made) values (?1, ?2, ?3, ?4, ?5)",
            call.Account.Id, type, identity, order, call.Now);
        // Delete old orders that were never paid.
        call.Db.Run(
            """
            delete from exchange_order where account = ?1 and answer is null and (type, identity) not in
                (select type, identity from exchange_order where account = ?1 and answer is null order by made desc limit ?2)
            """,
            call.Account.Id, MaxOpen);
        return new JObject { ["exchangeOperation"] = order };
    }

    /// <summary>
    /// Confirms the pending operations of a save. If any is refused, the whole save is, with a list of all refused operations.
    /// </summary>
    public static JArray Confirm(Call call, JArray pending)
    {
        if (pending.Count > MaxPending)
            throw new Refusal(Refusal.InvalidInput, detail: "exchangeOperations");
        var (confirmed, refused) = (new JArray(), new JArray());
        foreach (var order in pending.OfType<JObject>())
        {
            var answer = new JObject { ["type"] = order.Value("type") };
            try
            {
                var (_, operation) = Find(order);
                foreach (var key in operation.Identity)
                    answer[key] = order.Value(key);
                answer.AppendExtra(call.Db.Savepoint(() => Confirm(call, operation, order)));
                confirmed.Add(answer);
            }
            catch (Exception error) when (error is Refusal or InvalidCastException)
            {
                answer.AppendExtra((error as Refusal ?? new Refusal(Refusal.InvalidInput)).ToJson());
                refused.Add(answer);
            }
        }
        return refused.Count == 0
            ? confirmed
            : throw new Refusal("exchange_failed", new JObject { ["failedOperations"] = refused });
    }

    /// <summary>The confirmation of an order that a save lists as pending; null without one.</summary>
    internal static JObject? FindAnswer(Database db, long account, JObject order) => db.First(
        "select answer from exchange_order where account = ?1 and type = ?2 and identity = ?3 and answer is not null",
        row => row.GetJson(0), account, order.Int("type"), IdentityOf(Features.All.Operations[order.Int("type")], order));

    /// <summary>Confirms an order by its stored data, because the save may contain something else.</summary>
    private static JObject Confirm(Call call, Operation operation, JObject order)
    {
        var (type, identity) = (order.Int("type"), IdentityOf(operation, order));
        var (body, known) = Find(call, type, identity) ?? throw new Refusal("not_reserved");
        if (known is not null)
            return known;
        operation.Check(call, body);
        var answer = operation.Confirm(call, body);
        call.Db.Run(
            "update exchange_order set answer = ?4 where account = ?1 and type = ?2 and identity = ?3",
            call.Account.Id, type, identity, answer);
        return answer;
    }

    private static JObject Copy(JObject sent)
    {
        var order = new JObject();
        foreach (var (name, value) in sent)
            if (fields.Contains(name))
                order[name] = value;
        return order;
    }

    private static (JObject Body, JObject? Answer)? Find(Call call, int type, string identity) => call.Db.First(
        "select body, answer from exchange_order where account = ?1 and type = ?2 and identity = ?3",
        row => ((JObject, JObject?)?)(row.GetJson(0), row.IsDBNull(1) ? null : row.GetJson(1)), call.Account.Id, type, identity);

    private static (int Type, Operation Operation) Find(JObject order)
    {
        var type = order.Int("type", -1);
        return (type, Features.All.Operations.GetValueOrDefault(type) ?? throw new Refusal("not_available"));
    }

    private static string IdentityOf(Operation operation, JObject order) =>
        string.Join('|', operation.Identity.Select(key => order.Value(key)?.ToString()
            ?? throw new Refusal(Refusal.InvalidInput, detail: key)));
}
