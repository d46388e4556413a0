namespace Hexbanner.Server;

/// <summary>
/// The warrior chest collects diamonds for each star that the player earns. After some days it can be opened for free, and a
/// new period starts. A chest that is full earlier can be bought.
/// </summary>
internal sealed class WarriorChest
{
    private const string Record = "warriorChest";

    private readonly Call call;
    private readonly JObject record;

    public WarriorChest(Call call)
    {
        this.call = call;
        record = call.Read(Record) ?? new();
        // The period restarts while the chest is empty, and after a start in the future, which means that the clock was wrong.
        if (!record.ContainsKey("start") || (Diamonds == 0 && IsOpen) || record.DateTimeUtc("start") > call.Now)
            record["start"] = call.Now;
    }

    public int Diamonds => record.Int("diamonds");

    /// <summary>Maximum content. What was saved during a blessing, with its higher limit, is kept.</summary>
    public int Most => Math.Max(
        Diamonds, Rules.Int(Blessing.IsBonusActive(call, BlessBonusType.ChestWarrior) ? "maxDiamondsBlessed" : "maxDiamonds"));

    /// <summary>Whether the chest can be opened for free.</summary>
    public bool IsOpen => SecondsLeft <= 0;

    public bool IsForSale => !IsOpen && Diamonds >= Most;

    public static JObject SaleOf(GameServer server) => RulesOf(server).Object("offerWhenFullEarly")!;

    private double SecondsLeft => (record.DateTimeUtc("start").AddDays(Rules.Double("everyDays")) - call.Now).TotalSeconds;

    private JObject Rules => RulesOf(call.Server);

    private static JObject RulesOf(GameServer server) => server.Rules["chests"].Object(Record)!;

    public void Add(int stars)
    {
        record["diamonds"] = (int)Math.Min(Most, Diamonds + (long)stars * Rules.Int("diamondsPerStar"));
        Store();
    }

    /// <summary>The content as JSON for the client.</summary>
    public JArray MakeContents() => [new JObject { ["type"] = "diamonds", ["diamonds"] = Diamonds }];

    /// <summary>Empties the chest and starts its next period.</summary>
    public void Empty()
    {
        record["diamonds"] = 0;
        record["start"] = call.Now;
        Store();
    }

    private void Store() => call.Write(Record, record);

    [Action("getWarriorChest")]
    private static JObject Get(Call call)
    {
        var chest = new WarriorChest(call);
        chest.Store();
        var reply = new JObject
        {
            ["currentDiamonds"] = chest.Diamonds,
            ["maxDiamonds"] = chest.Most,
            ["maxFreeDiamonds"] = chest.Most,
            ["secondsLeft"] = (int)Math.Max(0, Math.Ceiling(chest.SecondsLeft)),
            ["openFree"] = !chest.IsForSale,
            ["timer"] = chest.Rules.Value("timer"),
        };
        if (chest.IsForSale)
            reply["offerData"] = SaleOf(call.Server);
        return reply;
    }

    [OnSave]
    private static void CountStars(Call call, JObject before, JObject after)
    {
        if (EarnedStars.Count(before, after) is > 0 and var stars)
            new WarriorChest(call).Add(stars);
    }
}

/// <summary>Sells a full chest before the end of its period.</summary>
internal sealed class WarriorChestSale : Sale
{
    public override (string Product, JObject Goods)? Find(Call call, int offer, Account receiver)
    {
        var rules = WarriorChest.SaleOf(call.Server);
        if (rules.Int("id") != offer)
            return null;
        var chest = new WarriorChest(call);
        return chest.IsForSale
            ? (rules.String("product")!, new JObject
            {
                ["type"] = (int)ParcelItemType.Chest,
                ["itemId"] = nameof(WarriorChest),
                ["extra"] = new JObject { ["chestResults"] = chest.MakeContents() },
            })
            : throw new Refusal("not_available");
    }

    [OnPayment]
    private static void Empty(Call call, Payment payment)
    {
        if (payment.Offer == WarriorChest.SaleOf(call.Server).Int("id"))
            new WarriorChest(call).Empty();
    }
}
