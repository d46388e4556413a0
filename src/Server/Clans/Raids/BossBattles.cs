/*
 * Runs the two battles that clan mates fight together: raids, whose enemy is scaled to the
 * players, and help in a campaign battle, whose enemy comes from the catalogue. Check tests a
 * request and keeps in the wish what is needed later, and Describe makes the data of the
 * invitation. When the battle begins, Fill reads the invitation again, completes the seats, starts
 * the cooldowns and asks the subclass for the enemy and for each client's data. Raid also creates
 * invitations from AI members when somebody opens the chat.
 */
namespace Hexbanner.Server;

/// <summary>Two clan mates against an AI enemy. The inviting player has the first seat.</summary>
internal abstract class BossBattle : ClanBattle
{
    protected override ClanMessageKind MessageKind => ClanMessageKind.Raid;

    /// <summary>
    /// A request with the id 0 opens a new invitation; another id names the invitation that the
    /// player accepts.
    /// </summary>
    protected static bool IsHost(Call call) => call.Long("clanDuelId") == 0;

    /// <summary>Fills the second seat with an AI player if it is free, and the third with the enemy.</summary>
    protected override void Fill(GameServer server, List<Seat> people)
    {
        // All people here share one battle, so the first wish is enough to find the invitation.
        var id = people[0].Wish.Long(Battle);
        var invitation = ReadInvitation(server, id);
        var author = FindAuthor(server, id);
        // True sorts last, so the descending order puts the author first. DescribeBegin relies on
        // this for the starting player.
        List<Seat> seats = [.. people.OrderByDescending(seat => seat.Account == author)];
        // A single person either accepted the invitation of an AI member, who then gets the first
        // seat, or invited and found nobody, so that an AI mate is added behind him.
        if (people.Count == 1 && Account.Find(server, author) is { AiIndex: not null })
            seats.Insert(0, SeatMate(Matching.CallOf(server, people[0]), author, people[0].Wish.Double("power")));
        else if (people.Count == 1)
            seats.Add(FindMate(server, people, 0));
        // Only people have a session and a cooldown, so AI seats are left out. Each gets his own
        // call, as the data can differ per player.
        foreach (var seat in people)
        {
            var call = Matching.CallOf(server, seat);
            if (GetCooldown(seat.Account == author) is { } cooldown)
                Raids.StartCooldown(call, cooldown);
            seat.Session.AppendExtra(DescribeFor(call, invitation, people));
        }
        // The enemy comes last, because a raid's enemy is calculated from the armies in both
        // seats.
        seats.Add(LiveRooms.MakeBossSeat(MakeEnemy(server, invitation, seats)));
        Begin(server, Match.Raid(server, Name), seats);
    }

    /// <summary>The cooldown that starts with the battle; null if the player may fight the next one at once.</summary>
    protected abstract RaidCooldown? GetCooldown(bool isHost);

    /// <summary>The data of the battle that a client gets.</summary>
    protected abstract JObject DescribeFor(Call call, JObject invitation, List<Seat> people);

    protected abstract JObject MakeEnemy(GameServer server, JObject invitation, List<Seat> seats);

    protected override JObject DescribeBegin(JArray ally) => new()
    {
        ["battleStart"] = true,
        ["startingPlayer"] = ally[0],
        ["connectingPlayer"] = ally[1],
    };

    protected override JObject DescribeEnd(bool isWon, JArray ally, JArray enemy) => new()
    {
        ["battleStart"] = false,
        ["battleWin"] = isWon,
    };
}

/// <summary>A raid against a boss.</summary>
internal sealed class Raid : BossBattle
{
    public const string Mode = "raid";

    /// <summary>
    /// Set in the request of a player who accepts an AI member's invitation: the battle starts at once, as the AI member is
    /// already waiting.
    /// </summary>
    private const string IsExpected = "isExpected";

    public override string Name => Mode;

    /// <summary>
    /// Help in a campaign sets the same first flag; campaignParams tells the two apart, so a
    /// request never matches both.
    /// </summary>
    public override bool IsAsked(Call call) => call.Flag("isRaidbossDuel") && !call.Flag("campaignParams");

    public override void Check(Call call, JObject wish)
    {
        // Hosting and joining have separate cooldowns. They are only checked here and start in
        // Fill, so an invitation that leads to no battle costs nothing.
        var cooldown = IsHost(call) ? RaidCooldown.Host : RaidCooldown.Join;
        if (!Raids.IsFree(call, cooldown))
            throw new Refusal(cooldown == RaidCooldown.Host ? "cant_create" : "cant_connect");
        // The minimum level binds only the host; a player of a lower level may still join.
        if (IsHost(call) && call.Account.Level < Raids.Rules(call.Server).Object(Raids.ReadDifficulty(call)).Int("hostMinLevel"))
            throw new Refusal("not_allowed");
        base.Check(call, wish);
        wish[IsExpected] = Account.Find(call.Server, FindAuthor(call.Server, wish.Long(Battle)))!.AiIndex is not null;
    }

    protected override JObject Describe(Call call)
    {
        var difficulty = Raids.ReadDifficulty(call);
        return Describe(difficulty, Raids.DrawArmy(call, difficulty), call.Account.Level, ReadFirst(Armies.Read(call)), Raids.GetRage(call));
    }

    /// <summary>
    /// The difficulty is stored as its index in Raids.Difficulties, and RulesOf turns it back into
    /// the name. Reordering that list would change the meaning of open invitations.
    /// </summary>
    private static JObject Describe(string difficulty, JArray army, int level, JArray ownArmy, double rage) => new()
    {
        ["complexity"] = Array.IndexOf(Raids.Difficulties, difficulty),
        // Also set in the message of the result.
        ["battleComplexity"] = Array.IndexOf(Raids.Difficulties, difficulty),
        ["army"] = army,
        ["level"] = level,
        ["pArmy"] = ownArmy,
        ["rage"] = rage,
    };

    /// <summary>
    /// Nobody else is expected after an AI member's invitation was accepted, so two seconds replace
    /// the usual wait.
    /// </summary>
    public override TimeSpan GetMaxWait(List<Seat> met) => met[0].Wish.Bool(IsExpected) ? TimeSpan.FromSeconds(2) : base.GetMaxWait(met);

    public override JArray GetShortWait(GameServer server) => Raids.Rules(server).Array("mateJoinsAfterSeconds")!;

    protected override RaidCooldown? GetCooldown(bool isHost) => isHost ? RaidCooldown.Host : RaidCooldown.Join;

    protected override JObject DescribeFor(Call call, JObject invitation, List<Seat> people)
    {
        var reward = RulesOf(call.Server, invitation).Object("reward");
        // The terms are collected in a new object, so that the values set below don't end up in
        // the shared rules.
        var terms = new JObject().AppendExtra(reward.Object("params"))!;
        // Resolved with the player's own call, so host and mate can get different amounts of gold.
        terms["goldWin"] = Growth.Resolve(call, terms.Value("goldWin"));
        // If an AI member has invited, the AI controls his side from the start, which is no surrender of the player.
        if (people.Count == 1)
            terms["escapeRound"] = 0;
        return new JObject { ["reward"] = new JObject { ["params"] = terms, ["resources"] = reward.Value("resources") } };
    }

    private static JObject RulesOf(GameServer server, JObject invitation) =>
        Raids.Rules(server).Object(Raids.Difficulties[invitation.Int("complexity")])!;

    /// <summary>Creates the enemy army: each stack is worth a multiple of the average stack of the players.</summary>
    protected override JObject MakeEnemy(GameServer server, JObject invitation, List<Seat> seats)
    {
        var call = Matching.CallOf(server, seats.Find(seat => seat.IsPerson)!);
        // Empty stacks are dropped, as they would lower the average and make the enemy weaker.
        var stacks = seats.SelectMany(seat => (seat.Record.Array("army") ?? []).Take(BattleArena.TeamSquadSize))
            .Where(unit => unit.Int("count") > 0).ToJArray();
        // Without any stack the divisor is 1 instead of 0.
        var mean = Opponents.PowerOf(call, new JObject { ["army"] = stacks }) / Math.Max(1, stacks.Count);
        // This is the power of one enemy stack, not of the whole army. A mean of 1000 with
        // strength 1.5 and rage 1.2 gives 1800; a creature with leadership 30 and coolness 2 then
        // gets 1800 / 60 = 30 units. Every stack has at least one unit.
        var power = mean * RulesOf(server, invitation).Double("strength") * invitation.Double("rage");
        var army = invitation.Array("army")!;
        // The first creature decides the faction, so the army of an invitation must not be empty.
        var first = server.Catalogue.Creatures[army[0].String()!];
        return new JObject
        {
            ["version"] = Player.CompatibilityVersion,
            ["level"] = seats.Max(seat => seat.Record.Int("level", 1)),
            ["faction"] = $"{first.Faction}",
            ["army"] = army.Select(name => (JValue)new JObject
            {
                ["id"] = name,
                ["count"] = server.Catalogue.Creatures[name.String()!] is var creature
                    ? Math.Max(1, (int)Math.Round(power / (creature.Leadership * creature.Coolness)))
                    : 0,
            }).ToJArray(),
        };
    }

    protected override TimeSpan GetInvitationTimeoutOfAi(GameServer server) =>
        TimeSpan.FromSeconds(Raids.Rules(server).Double("mateWaitsSeconds"));

    /// <summary>
    /// AI members also invite to raids, so that a single player finds allies. Calculated when somebody opens the chat.
    /// </summary>
    public static void InviteFromAi(Call call, ClanMember reader)
    {
        var server = call.Server;
        var rules = Raids.Rules(call.Server);
        // The rule is in minutes, the calendar takes days: 360 minutes are 0.25.
        var period = Calendar.Find(call.Now, rules.Double("mateHostsEveryMinutes") / (24 * 60));
        // Drawn for the clan and the period, not for the reader, so that all mates who open the
        // chat get the same time.
        var random = call.Random("raidCall", reader.Clan, period.Id);
        var patience = rules.Double("mateWaitsSeconds");
        // The time is chosen so that the whole wait fits into the period. With 60 minutes, a
        // patience of 300 seconds and a share of 0.5, the invitation appears after 1650 seconds.
        var time = period.Start.AddSeconds(random.Share() * ((period.End - period.Start).TotalSeconds - patience));
        if (call.Now < time || call.Now >= time.AddSeconds(patience))
            return;
        // A member who joined after the calculated time can't have invited then.
        var mates = ClanMember.FindAll(server, reader.Clan).FindAll(member => member is { IsAi: true, IsFull: true } && member.Joined <= time);
        // The message gets a later time when the battle begins.
        if (mates.Count == 0 || call.Db.Exists(
            """
            select 1 from clan_message join account on account.id = author
            where clan = ?1 and kind = ?2 and made >= ?3 and rival is not null
            """,
            reader.Clan, (int)ClanMessageKind.Raid, time))
            return;
        // Delete expired invitations.
        call.Db.Run(
            """
            delete from clan_message where clan = ?1 and kind = ?2 and json_extract(details, '$.isVisible') = 0
            and author in (select id from account where rival is not null)
            """,
            reader.Clan, (int)ClanMessageKind.Raid);
        var mate = random.Pick(mates);
        // The easy raid is offered at any level, so there is something to pick from even for a
        // beginner.
        var difficulty = random.Pick(Raids.Difficulties.Where(
            name => name == Raids.Easy || rules.Object(name).Int("hostMinLevel") <= call.Account.Level).ToList());
        var aiPlayer = AiArmy.Make(call, Account.Find(server, mate.Account)!, call.Account.Level);
        // The message is dated to the calculated time, not to now, so the query above finds it and
        // the next reader creates no second one. Rage 1 leaves the enemy's strength unchanged.
        new Raid().Invite(server, mate, Describe(
            difficulty, Raids.PickArmy(call, difficulty, random), aiPlayer.Int("level"), ReadFirst(aiPlayer), rage: 1), time);
    }
}

/// <summary>A campaign battle in which a clan mate helps. The inviting player's campaign map gets the result.</summary>
internal sealed class CampaignHelp : BossBattle
{
    public const string Mode = "help";

    private const string Campaign = "campaign";
    private const int MaxTextLength = 100;

    /// <summary>
    /// Only the keys in these two lists are copied from the request; others are dropped.
    /// </summary>
    private static readonly string[] texts = ["campaign", "battle", "sc", "nodeName", "eventName"];

    private static readonly string[] numbers =
        ["difficultyFactor", "furyFactor", "storyFuryPercent", "storyFuryTimer", "isAdditionalContent", "contentType"];

    public override string Name => Mode;

    public override bool IsAsked(Call call) => call.Flag("isRaidbossDuel") && call.Flag("campaignParams");

    public override void Check(Call call, JObject wish)
    {
        // Only the host sends the campaign battle. Its entry in the wish also marks him for
        // FindHost. A helper may be a few levels below the host: with a restriction of 5 and an
        // invitation of level 20, level 15 may help and 14 may not.
        if (IsHost(call))
        {
            if (!Raids.IsFree(call, RaidCooldown.Help))
                throw new Refusal("cant_create");
            wish[Campaign] = ReadCampaign(call);
        }
        else if (call.Account.Level + call.Server.Rules["vars"].Int("storyBattleLevelRestriction", 5)
            < ReadInvitation(call.Server, call.Long("clanDuelId")).Int("level"))
            throw new Refusal("not_allowed");
        base.Check(call, wish);
    }

    /// <summary>Copies the description of the battle for the helper's game. The enemies are those of the campaign.</summary>
    private static JObject ReadCampaign(Call call)
    {
        var sent = call.Json<JObject>("campaignParams");
        var battle = new JObject();
        // A text that is too long refuses the request, while a missing text, or below a value that
        // isn't a number, is skipped.
        foreach (var key in texts)
            if (sent.String(key) is { } text)
                battle[key] = text.Length <= MaxTextLength ? text : throw new Refusal(Refusal.InvalidInput, detail: key);
        foreach (var key in numbers)
            if (sent.Value(key) is JNumber number)
                battle[key] = number;
        // The units come from the server's catalogue, not from the client. A battle that isn't
        // found there, or whose names are missing, is refused.
        battle["units"] = call.Server.Catalogue.FindCampaignArmy(battle.String("campaign") ?? "", battle.String("battle") ?? "")
            ?? throw new Refusal(Refusal.InvalidInput, detail: "campaignParams");
        return battle;
    }

    /// <summary>
    /// The complexity -1 is no index of a raid difficulty. The army holds only the ids of the
    /// units; the full units reach the clients with DescribeFor.
    /// </summary>
    protected override JObject Describe(Call call) => new()
    {
        ["isStoryBattle"] = true,
        ["complexity"] = -1,
        ["battleComplexity"] = -1,
        ["army"] = ReadCampaign(call).Array("units")!.Select(unit => unit.Value("id")).ToJArray(),
        ["level"] = call.Account.Level,
        ["pArmy"] = ReadFirst(Armies.Read(call)),
    };

    /// <summary>
    /// Only the host's wish has the campaign entry. The callers use the result without a check, so
    /// he must be among the seats.
    /// </summary>
    private static Seat? FindHost(List<Seat> seats) => seats.Find(seat => seat.Wish.ContainsKey(Campaign));

    /// <summary>
    /// Helping costs the mate no cooldown.
    /// </summary>
    protected override RaidCooldown? GetCooldown(bool isHost) => isHost ? RaidCooldown.Help : null;

    /// <summary>
    /// Both clients get the same battle, and the host flag tells each which side he has.
    /// </summary>
    protected override JObject DescribeFor(Call call, JObject invitation, List<Seat> people) => new()
    {
        ["campaignParams"] = FindHost(people)!.Wish.Value(Campaign),
        ["host"] = FindHost(people)!.Account == call.Account.Id,
    };

    /// <summary>The enemy of the campaign battle. Clients scale it by the difficulty of the map.</summary>
    protected override JObject MakeEnemy(GameServer server, JObject invitation, List<Seat> seats) => new()
    {
        ["version"] = Player.CompatibilityVersion,
        ["level"] = invitation.Int("level"),
        ["army"] = FindHost(seats)!.Wish.Object(Campaign).Value("units"),
    };
}
