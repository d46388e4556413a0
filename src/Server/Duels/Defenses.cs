namespace Hexbanner.Server;

/// <summary>Duels that others fight against a player's recorded army. AI players attack a few times a day.</summary>
internal static class Defenses
{
    private const string Record = "defenses", Day = "day", Attacks = "attacks", Unseen = "unseen";
    private const int MinLevel = 6;

    /// <summary>
    /// The most attacks that are kept, and also the most that AI players make up for after an absence: the player sees each one that has
    /// changed his rating.
    /// </summary>
    private const int Shown = 5;

    /// <summary>The last attacks, the newest first.</summary>
    public static JArray Read(Call call)
    {
        var record = CatchUp(call);
        if (record.Remove(Unseen))
            call.Write(Record, record);
        return record.Array("last") ?? [];
    }

    /// <summary>
    /// Simulates the attacks of AI players since the last call. While the player hasn't seen as many as he is shown, no more are added.
    /// </summary>
    public static JObject CatchUp(Call call)
    {
        var perDay = call.Server.Rules["rivals"].Object("rating").Int("defencesPerDay");
        var (now, record) = ((long)((call.Now - Calendar.Epoch).TotalDays * perDay), call.Read(Record) ?? new JObject());
        // It lies in the future if the clock was ahead.
        var done = record.ContainsKey("slot") ? Math.Clamp(record.Long("slot"), now - Shown, now) : now;
        if (call.Account.Level >= MinLevel)
            for (var slot = done + 1; slot <= now && record.Int(Unseen) < Shown; slot++)
            {
                AddAiAttack(call, record, slot);
                record[Unseen] = record.Int(Unseen) + 1;
            }
        record["slot"] = now;
        call.Write(Record, record);
        return record;
    }

    private static void AddAiAttack(Call call, JObject record, long slot)
    {
        var rules = call.Server.Rules["rivals"];
        var random = call.Random("defense", call.Account.Id, slot);
        var aiPlayer = call.Db.Text(
            "select name from account where rival = ?1", random.Between(1, rules.Object("ladder").Int("size")))!;
        Add(call, record, aiPlayer, isCounted: true, attackerWon: !random.Chance(rules.Object("rating").Double("defenceWinShare")));
    }

    private static void Add(Call call, JObject record, string attacker, bool isCounted, bool attackerWon)
    {
        var delta = isCounted ? call.Server.Rules["rivals"].Object("rating").Int("defenceDelta") : 0;
        var rating = (int)call.Db.Number("select rating from account where id = ?1", call.Account.Id);
        delta = attackerWon ? -Math.Min(rating, delta) : delta;
        call.Db.Run("update account set rating = rating + ?2 where id = ?1", call.Account.Id, delta);
        var last = record.EnsureArray("last")!;
        last.Insert(0, new JObject { ["name"] = attacker, ["win"] = attackerWon, ["delta"] = delta });
        while (last.Count > Shown)
            last.RemoveAt(last.Count - 1);
    }

    /// <summary>Records the attack when a player has fought the recorded army of another one.</summary>
    [OnDuel]
    private static void OnDuelResult(Call call, DuelResult duel)
    {
        if (duel.IsLive || !duel.IsRated || duel.Enemy is not { AiIndex: null } enemy)
            return;
        var defender = call.For(enemy);
        var record = defender.Read(Record) ?? new JObject();
        Add(defender, record, call.Account.Name, Count(defender, record), duel.Won);
        defender.Write(Record, record);
    }

    /// <summary>
    /// Counts an attack of today. Returns whether it changes the defender's rating. The server can't check who has won, and one player can
    /// have many accounts, so only the first few do, whoever attacks.
    /// </summary>
    private static bool Count(Call defender, JObject record)
    {
        var today = Calendar.Find(defender.Now, everyDays: 1).Id;
        var earlier = record.Long(Day) == today ? record.Int(Attacks) : 0;
        (record[Day], record[Attacks]) = (today, earlier + 1);
        return earlier < defender.Server.Rules["rivals"].Object("rating").Int("countedAttacksPerDay");
    }
}
