namespace Hexbanner.Server;

/// <summary>The progress of an account in the battle pass of one season.</summary>
internal sealed class PassState
{
    public const string RecordName = "pass";

    private readonly Call call;
    private readonly JObject record;

    private PassState(Call call, Period season) => (this.call, Season, record) = (call, season, call.Read(RecordName, season.Id) ?? new());

    public Period Season { get; }

    public JObject Rules => call.Server.Rules["pass"];

    /// <summary>Points from stars, up to what the season's days allow, and those that were bought.</summary>
    public int Points => Math.Min(Earned, CurrentLimit) + Bought;

    /// <summary>The points of the last row, up to which points can be bought.</summary>
    public int MaxPoints => ((JArray)Rules.Array("main")![^1]!)[0].Int();

    /// <summary>The points that can be earned until now: so many for each day of the season that has begun.</summary>
    public int CurrentLimit
    {
        get
        {
            var time = (call.Now < Season.End ? call.Now : Season.End) - Season.Start;
            return Math.Min(Rules.Int("totalLimit"), Rules.Int("limitPerDay") * (1 + (int)Math.Floor(time.TotalDays)));
        }
    }

    public bool IsPremium
    {
        get => record.Bool("premium");
        private set => record["premium"] = value;
    }

    private int Earned => record.Int("earned");
    private int Bought => record.Int("bought");

    public static PassState Current(Call call) => Of(call, CurrentSeason(call.Server).Id);

    public static PassState Of(Call call, long season)
    {
        var days = call.Server.Rules["pass"].Double("everyDays");
        var start = Calendar.Epoch.AddDays((season - 1) * days);
        return new(call, new(season, start, start.AddDays(days)));
    }

    public static Period CurrentSeason(GameServer server) => Calendar.Find(server.Now, server.Rules["pass"].Double("everyDays"));

    /// <summary>The rows of the track for the player's level: [points, premium reward, free reward].</summary>
    public IEnumerable<JArray> Rows()
    {
        var replaced = Rules.Array("replacedRows")!.Where(change => change.Int("fromLevel") <= call.Account.Level)
            .SelectMany(change => change.Array("main")!).Cast<JArray>().ToDictionary(row => row[0].Int());
        foreach (var row in Rules.Array("main")!.Cast<JArray>())
            yield return replaced.GetValueOrDefault(row[0].Int()) ?? row;
    }

    public JArray? FindRow(int points) => Rows().FirstOrDefault(row => row[0].Int() == points);

    public BattlepassSlotStatus StatusOf(int points, bool premium)
    {
        if (record.Bool("settled") || record.Array("taken")?.Any(taken => taken.String() == Key(points, premium)) == true)
            return BattlepassSlotStatus.Accepted;
        if (Points < points)
            return BattlepassSlotStatus.Locked;
        return premium && !IsPremium ? BattlepassSlotStatus.AvailableBuy : BattlepassSlotStatus.Available;
    }

    public void Take(int points, bool premium)
    {
        record.EnsureArray("taken")!.Add(Key(points, premium));
        Store();
    }

    public void AddStars(int stars)
    {
        record["earned"] = (int)Math.Min(int.MaxValue, (long)Earned + stars);
        Store();
    }

    public void AddBoughtPoints(int points)
    {
        record["bought"] = Bought + points;
        Store();
    }

    /// <summary>Adds what was earned and bought in another season.</summary>
    public void Add(PassState other)
    {
        record["earned"] = Earned + other.Earned;
        record["bought"] = Bought + other.Bought;
        IsPremium |= other.IsPremium;
        foreach (var taken in other.record.Array("taken") ?? [])
            record.EnsureArray("taken")!.Add(taken);
        Store();
    }

    public void BuyPremium()
    {
        IsPremium = true;
        Store();
    }

    /// <summary>Past seasons whose untaken rewards haven't been sent yet.</summary>
    public static List<PassState> FindUnsettled(Call call) =>
        call.FindUnsettled(RecordName, CurrentSeason(call.Server).Id).ConvertAll(season => Of(call, season));

    public void Settle()
    {
        record["settled"] = true;
        Store();
    }

    private static string Key(int points, bool premium) => premium ? $"{points}+" : points.ToString();

    private void Store() => call.Write(RecordName, record, Season.Id);
}
