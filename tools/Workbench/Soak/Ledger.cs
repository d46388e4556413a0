using Hexbanner.Server;

namespace Hexbanner.Workbench;

/// <summary>
/// Counts independently which orders the player has received, and compares that with the server's database: everything that was
/// paid for must arrive exactly once. The counts are stored in each save, so they always match the goods in it.
/// </summary>
/// <param name="inner">The part of the player in whose data the counts are stored.</param>
/// <param name="isPaused">True while an example is shown, whose player is unknown to the server.</param>
/// <param name="whenSaved">Called with the player's state whenever it is serialized for a save.</param>
internal sealed class Ledger(IPlayerPlugin inner, InProcessServer world, Func<bool> isPaused, Action<string> whenSaved) : IPlayerPlugin
{
    private const string Key = "ledger";
    private const int FramesBetweenAudits = 10 * Time.StepsPerSecond;

    /// <summary>The number of received orders by type of operation. Null for a save without a ledger.</summary>
    private Dictionary<int, int>? received;

    /// <summary>The price of each pending order, as a change of goods.</summary>
    private Dictionary<string, string> paid = [];

    private List<ExchangeOperation>? pending;
    private HashSet<string> sales = [];
    private int hash;
    private HashSet<int> parcels = [];
    private int? purchases;
    private int frames;

    public string id => inner.id;

    /// <summary>The player's state after the last frame.</summary>
    public string owned { get; private set; } = "";

    private static Player player => Player.current;

    /// <summary>Starts a ledger for the current player.</summary>
    public static Ledger Open(InProcessServer world, Func<bool> isPaused, Action<string> whenSaved)
    {
        ref var last = ref player._plugins[^1];
        var ledger = new Ledger(last, world, isPaused, whenSaved);
        last = ledger;
        return ledger;
    }

    public void Initialize(Player player) => inner.Initialize(player);

    public void Step(float dt) => inner.Step(dt);

    public void ReadJson(JObject? value, DateTime baseTimestampUtc)
    {
        inner.ReadJson(value, baseTimestampUtc);
        var record = value.Object(Key);
        received = record.Object("received")?.ToDictionary(type => int.Parse(type.Key), type => type.Value.Int());
        paid = (record.Object("paid") ?? new JObject()).ToDictionary(order => order.Key, order => order.Value.String()!);
        // The pending orders are loaded after this.
        pending = null;
    }

    public void WriteJson(JObject value)
    {
        inner.WriteJson(value);
        if (!isPaused())
        {
            Update();
            whenSaved(owned);
        }
        var (counts, prices) = (new JObject(), new JObject());
        foreach (var (type, count) in received ?? [])
            counts[$"{type}"] = count;
        foreach (var (order, price) in paid)
            prices[order] = price;
        value[Key] = new JObject { ["received"] = counts, ["paid"] = prices };
    }

    /// <summary>Call it after every frame, except while an example is shown.</summary>
    public void Step()
    {
        Update();
        if (frames++ % FramesBetweenAudits == 0 && player.isOnline)
            foreach (var error in Audit())
                Log.Error(error);
    }

    private void Update()
    {
        var now = Goods.Hash(player);
        if (pending is not null && now == hash)
            return;
        var (before, orders) = (owned, player._exchangeOperations);
        hash = now;
        owned = Goods.Describe(player);
        if (pending is not null)
            Record(Goods.Compare(before, owned), [.. orders.Except(pending)], [.. pending.Except(orders)]);
        else
            received ??= CountConfirmed();
        pending = [.. orders];
        parcels = [.. player._parcelsConsumed];
    }

    private void Record(string change, List<ExchangeOperation> added, List<ExchangeOperation> removed)
    {
        var expected = new ExpectedGoods();
        foreach (var order in added)
            paid[NameOf(order)] = change;
        foreach (var order in removed)
            Settle(order, change, expected);
        if (player._parcelsConsumed.Count > parcels.Count)
            foreach (var parcel in player._parcelsConsumed.Except(parcels))
            {
                SoakCoverage.Report("parcels", "received");
                expected.AddParcel(world.database.First("select body from parcel where id = ?1", row => row.GetJson(0), parcel) ?? new JObject());
            }
        // A payment in the same frame hides what has arrived, and so does the reward of a season, whose gold the client calculates.
        if (added.Count == 0 && !removed.Exists(order => order is PvpSeasonRewardOperation)
            && expected.FindWrong(Goods.ParseChange(change)) is { Length: > 0 } wrong)
            Log.Error($"The server has sent {wrong}, but the player's goods have changed by {change}.");
    }

    /// <summary>
    /// An order is no longer pending: either it was confirmed and the goods have arrived, or it was refused and the price was
    /// refunded.
    /// </summary>
    private void Settle(ExchangeOperation order, string change, ExpectedGoods expected)
    {
        var answer = Orders.FindAnswer(world.database, player.userId, order.ToJson());
        SoakCoverage.Report(answer is not null ? "orders received" : "orders refused", order.GetType().Name);
        paid.Remove(NameOf(order), out var price);
        if (answer is not null)
        {
            received![order.type] = received.GetValueOrDefault(order.type) + 1;
            expected.AddChest(answer.Array("chestResult"));
        }
        else if (FindMissing(price ?? "", change) is { Length: > 0 } missing)
            Log.Error($"{order.GetType().Name} was refused, and its price didn't come back: {missing}. It had changed {price}, and now {change}.");
    }

    /// <summary>The part of a payment that wasn't refunded.</summary>
    private static string FindMissing(string payment, string refund)
    {
        var returned = Goods.ParseChange(refund);
        return string.Join(", ", Goods.ParseChange(payment).Where(good => good.Value < 0 && returned.GetValueOrDefault(good.Key) < -good.Value)
            .Select(good => $"{good.Key} {good.Value}"));
    }

    private static string NameOf(ExchangeOperation order)
    {
        var json = order.ToJson();
        return $"{order.type}|{json.Value("timestamp")}|{json.Value("serverId")}|{json.Value("item")}{json.Value("unitId")}";
    }

    /// <summary>
    /// The number of orders that the server has confirmed, by type, without those that are still pending for the player.
    /// </summary>
    private Dictionary<int, int> CountConfirmed()
    {
        var confirmed = world.database.All(
            "select type, count(*) from exchange_order where account = ?1 and answer is not null group by type",
            row => (Type: row.GetInt32(0), Count: row.GetInt32(1)), player.userId).ToDictionary(type => type.Type, type => type.Count);
        foreach (var order in player._exchangeOperations)
            if (Orders.FindAnswer(world.database, player.userId, order.ToJson()) is not null)
                confirmed[order.type]--;
        return confirmed;
    }

    /// <summary>Compares the player's state with the server's database. Returns the differences.</summary>
    private IEnumerable<string> Audit()
    {
        var db = world.database;
        var confirmed = CountConfirmed();
        foreach (var type in confirmed.Keys.Union(received!.Keys))
            if (confirmed.GetValueOrDefault(type) != received.GetValueOrDefault(type))
                yield return $"Of operation {type} the server has confirmed {confirmed.GetValueOrDefault(type)}, and the player received {received.GetValueOrDefault(type)}.";
        foreach (var parcel in db.All("select id from parcel where account = ?1 and taken is not null", row => row.GetInt32(0), player.userId)
            .Except(player._parcelsConsumed))
            yield return $"Parcel {parcel} was taken, and the player never opened it.";
        if (player._parcelsConsumed.Distinct().Count() != player._parcelsConsumed.Count)
            yield return "The player has opened a parcel twice.";
        var bought = db.All("select product from payment where account = ?1 order by id", row => row.GetString(0), player.userId);
        foreach (var product in bought.Skip(purchases ?? bought.Count))
            SoakCoverage.Report("purchases", product);
        purchases = bought.Count;
        foreach (var payment in db.All(
            "select id from payment where (select count(*) from parcel where parcel.account = payment.account and json_extract(body, '$.extra.orderId') = 'order-' || payment.id) <> 1",
            row => row.GetInt32(0)))
            yield return $"Payment {payment} doesn't have one parcel.";
        var owed = PracticeStoreState.Open(null).sales.Select(sale => sale.token).ToHashSet();
        foreach (var sale in sales.Except(owed))
            if (!db.Exists("select 1 from payment where token = ?1", sale))
                yield return $"The store has forgotten purchase {sale}, which was never delivered.";
        sales = owed;
        if (player.gold != player._allEarnedGold - player._allSpendGold || player.diamonds != player._allEarnedDiamond - player._allSpendDiamond)
            yield return $"{player.gold} gold and {player.diamonds} diamonds aren't what was earned and not spent.";
    }
}
