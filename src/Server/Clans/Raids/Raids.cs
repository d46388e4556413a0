namespace Hexbanner.Server;

/// <summary>The separate cooldowns after battles with clan mates: hosting a raid, joining one, or help in the campaign.</summary>
internal enum RaidCooldown { Host, Join, Help }

/// <summary>The raid state of a player: cooldowns, the next boss and its strength.</summary>
internal static class Raids
{
    public const string Easy = "easy";

    /// <summary>The names of the difficulties, indexed by the client's numbers.</summary>
    public static readonly string[] Difficulties = [Easy, "mid", "hard"];

    /// <summary>
    /// The record of an account: the end of each cooldown, his wins in a row, and the number of raids that he has hosted.
    /// </summary>
    private const string Record = "raids", Wins = "wins", Hosted = "hosted";

    public static JObject Rules(GameServer server) => server.Rules["raids"];

    /// <summary>Reads the difficulty from the request; an invalid one counts as easy.</summary>
    public static string ReadDifficulty(Call call) =>
        Difficulties[Math.Max(0, call.IntOrNull("complexity", least: -1, most: Difficulties.Length - 1) ?? 0)];

    public static DateTime FindFreeTime(Call call, RaidCooldown cooldown) => Read(call).Long($"{cooldown}").ToTime();

    public static bool IsFree(Call call, RaidCooldown cooldown) => FindFreeTime(call, cooldown) <= call.Now;

    /// <summary>Starts a cooldown.</summary>
    public static void StartCooldown(Call call, RaidCooldown cooldown)
    {
        var minutes = cooldown switch
        {
            RaidCooldown.Host => Rules(call.Server).Double("hostCooldownMinutes"),
            RaidCooldown.Join => Rules(call.Server).Double("joinCooldownMinutes"),
            _ => Rules(call.Server).Object("storyHelp").Double("cooldownMinutes"),
        };
        var record = Read(call);
        record[$"{cooldown}"] = call.Now.AddMinutes(minutes).ToUnixMilliseconds();
        if (cooldown == RaidCooldown.Host)
            record[Hosted] = record.Int(Hosted) + 1;
        call.Write(Record, record);
    }

    /// <summary>The army of the boss that the player can host a raid against. It stays the same until he has fought it.</summary>
    public static JArray DrawArmy(Call call, string difficulty) =>
        PickArmy(call, difficulty, call.Random("raidArmy", call.Account.Id, difficulty, Read(call).Int(Hosted)));

    public static JArray PickArmy(Call call, string difficulty, SeededRandom random) =>
        random.Pick(Rules(call.Server).Object(difficulty).Array("armies")!.ToList()).Array()!;

    /// <summary>The factor by which the boss gets stronger with the player's wins in a row.</summary>
    public static double GetRage(Call call) => 1 + Read(call).Int(Wins) / 10 * Rules(call.Server).Object("rage").Double("strengthPerTenStreak");

    /// <summary>The raid state for the client. Players without a clan can neither host nor join.</summary>
    public static JObject Describe(Call call)
    {
        if (ClanMember.Find(call.Server, call.Account.Id) is not { IsFull: true })
            return new JObject { ["canStartRaidbossBattle"] = false, ["canConnectRaidbossBattle"] = false };
        var config = new JObject { ["bossWinStreak"] = Read(call).Int(Wins) };
        foreach (var difficulty in Difficulties)
        {
            var rules = Rules(call.Server).Object(difficulty);
            config[difficulty] = new JObject { ["hostMinLevel"] = rules.Int("hostMinLevel"), ["goldFactor"] = rules.Double("goldFactor") };
        }
        return new JObject
        {
            ["canStartRaidbossBattle"] = IsFree(call, RaidCooldown.Host),
            ["canConnectRaidbossBattle"] = IsFree(call, RaidCooldown.Join),
            ["bossSelectionConfig"] = config,
        };
    }

    private static JObject Read(Call call) => call.Read(Record) ?? new JObject();

    [Action("getRaidbossStatus")]
    private static JObject GetStatus(Call call) => Describe(call);

    /// <summary>Returns whether the player may ask his clan for help in the campaign.</summary>
    [Action("checkBossBattleAvailable")]
    private static JObject CheckHelp(Call call)
    {
        ClanMember.Playing(call);
        var reply = DescribeCooldown(call, RaidCooldown.Help);
        reply["canStartRaidbossBattle"] = IsFree(call, RaidCooldown.Help);
        return reply;
    }

    private static JObject DescribeCooldown(Call call, RaidCooldown cooldown) =>
        new() { ["currentTime"] = call.Now, ["availableTime"] = FindFreeTime(call, cooldown) };

    [Action("getRaidbossBattle")]
    private static JObject Get(Call call)
    {
        ClanMember.Playing(call);
        // The invitation shows the enemy to clan mates.
        if (call.Flag("isStoryBattle"))
            return new JObject { ["ignoreArmy"] = true };
        var difficulty = ReadDifficulty(call);
        var cooldown = call.Flag("connected") ? RaidCooldown.Join : RaidCooldown.Host;
        var battle = new JObject
        {
            ["data"] = new JObject { ["army"] = DrawArmy(call, difficulty) },
            ["goldFactor"] = Rules(call.Server).Object(difficulty).Double("goldFactor"),
        };
        return IsFree(call, cooldown) ? battle : throw new Refusal(
            cooldown == RaidCooldown.Host ? "cant_create" : "cant_connect", DescribeCooldown(call, cooldown).AppendExtra(battle));
    }

    [OnDuel]
    private static void CountWins(Call call, DuelResult duel)
    {
        if (duel.Mode != Raid.Mode)
            return;
        var record = Read(call);
        var rage = Rules(call.Server).Object("rage");
        record[Wins] = duel.Won ? Math.Min(rage.Int("mostStreak"), record.Int(Wins) + rage.Int("streakPerWin")) : rage.Int("streakAfterLoss");
        call.Write(Record, record);
    }

    /// <summary>Shortens cooldowns for diamonds: that for joining raids, or those for hosting them and for asking the clan for help.</summary>
    [Operation(11)]
    internal sealed class Skip : Operation
    {
        public override void Check(Call call, JObject order)
        {
            ClanMember.Playing(call);
            var price = Math.Ceiling(order.Int("cooldown") / 60.0 / call.Server.Rules["vars"].Double("raidbossCooldownMinutesPerDiamond"));
            if (order.Int("cooldown") < 0)
                throw new Refusal(Refusal.InvalidInput, detail: "cooldown");
            CheckPrice(order, new(GameCurrency.Diamonds, (int)Math.Max(1, price)), orMore: true);
        }

        public override JObject Confirm(Call call, JObject order)
        {
            var record = Read(call);
            foreach (var cooldown in order.Bool("isCreate") ? [RaidCooldown.Host, RaidCooldown.Help] : (RaidCooldown[])[RaidCooldown.Join])
            {
                // One more second, because the client has rounded the time down.
                var free = record.Long($"{cooldown}").ToTime().AddSeconds(-order.Int("cooldown") - 1);
                record[$"{cooldown}"] = free.ToUnixMilliseconds();
            }
            call.Write(Record, record);
            return new JObject { ["success"] = true };
        }
    }
}
