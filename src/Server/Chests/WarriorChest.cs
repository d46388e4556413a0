namespace Hexbanner.Server;

/// <summary>
/// A player's savings: each star that he earns puts diamonds into the chest. After some days it can be emptied, and begins
/// anew. One that is full before its time is for sale.
/// </summary>
internal sealed class WarriorChest
{
    private const string Record = "warriorChest";

    private readonly Call call;
    private readonly JObject record;

    public WarriorChest(Call call)
    {
        (this.call, record) = (call, call.Read(Record) ?? new());
        // The days of an empty chest don't count, and one from the future is of a clock that went wrong.
        if (!record.ContainsKey("start") || (Diamonds == 0 && IsOpen) || record.DateTimeUtc("start") > call.Now)
            record["start"] = call.Now;
    }

    public int Diamonds => record.Int("diamonds");

    /// <summary>What was saved under a blessing stays when it ends.</summary>
    public int Most => Math.Max(
        Diamonds, Rules.Int(Blessing.Gives(call, BlessBonusType.ChestWarrior) ? "maxDiamondsBlessed" : "maxDiamonds"));

    /// <summary>It can be emptied for nothing.</summary>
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

    /// <summary>What is in it, in the form of other chests.</summary>
    public JArray MakeContents() => [new JObject { ["type"] = "diamonds", ["diamonds"] = Diamonds }];

    /// <summary>The next one begins now.</summary>
    public void Empty()
    {
        (record["diamonds"], record["start"]) = (0, call.Now);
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
        if (after.Int("starsEarned") - before.Int("starsEarned") is > 0 and var stars)
            new WarriorChest(call).Add(stars);
    }
}

/// <summary>Opens a full chest before its time.</summary>
internal sealed class WarriorChestSale : Sale
{
    public override (string Product, JObject Goods)? Find(Call call, int offer, Account receiver)
    {
        var rules = WarriorChest.SaleOf(call.Server);
        if (rules.Int("id") != offer)
            return null;
        var chest = new WarriorChest(call);
        return chest.IsForSale && receiver.Id == call.Account.Id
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
