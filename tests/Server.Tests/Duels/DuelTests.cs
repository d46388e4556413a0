/*
 * Plays duels against a test server whose clock the tests move by hand, and checks opponents,
 * rating changes, season rewards, recorded attacks and ladders. Most tests let players join,
 * obtain an opponent with Match, skip some time and report the result with endDuel. Others
 * register and settle a duel directly through Duels, which leaves out the search. Ratings are
 * often set by SQL first, where the condition "rival is null" leaves the accounts of AI players
 * alone. The order of search, waiting and report matters, because a victory that is reported too
 * soon earns nothing.
 */
namespace Hexbanner.Server.Tests;

/// <summary>Matchmaking, ratings and defenses of duels.</summary>
public class DuelTests : MatchTest
{
    /// <summary>
    /// Adds up count times leadership times coolness over the stacks of an army. A stack whose id
    /// is missing or not in the catalogue counts as 0 instead of failing, so a low sum can also
    /// mean unknown creatures.
    /// </summary>
    private double Power(JObject record) => record.Array("army")!.Sum(unit =>
        Server.Catalogue.Creatures.GetValueOrDefault(unit.String("id") ?? "") is { } creature
            ? unit.Int("count") * creature.Leadership * creature.Coolness
            : 0);

    [Fact]
    public void AnOfflineDuelIsRatedOnceAndKeepsItsOpponent()
    {
        var player = Join(10);
        JObject match;
        // A reply with an endpoint is a live duel. It is reported without "win", which gives it
        // up, and the search starts again. The report sits in the loop condition, so an empty
        // answer to it would also end the loop.
        do
            match = Match(player, mode: 2);
        // Skips live duels.
        while (match.ContainsKey("endpoint")
            && player.Ask("endDuel", ("enemy", match.Object("enemy").Long("id")), ("enemyLossFactor", 0)).Count > 0);
        var enemy = match.Object("enemy")!;
        // A second search before the report must return the same opponent, so a player can't
        // search until a weak one turns up. Comparing the JSON covers the army as well as the id.
        Assert.Equal(enemy.ToJson(), Match(player, mode: 2).Object("enemy")!.ToJson());
        Assert.InRange(match.Double("wait"), 2, 5);
        Assert.StartsWith("[AI] ", enemy.String("name"));
        // The target strength also depends a little on the usual army of level 10.
        Assert.InRange(Power(enemy), 0.7 * Power(Army()), 3 * Power(Army()));
        // Without this pause the victory would come too early and its delta would be 0.
        Clock.Skip(TimeSpan.FromSeconds(5));
        var won = player.Ask("endDuel", ("enemy", enemy.Long("id")), ("win", ""), ("enemyLossFactor", 1));
        Assert.InRange(won.Int("delta"), 20, 36);
        // The first report has used up the duel, so an identical second one finds nothing to
        // settle.
        Assert.Equal("invalid_duel", player.Refused("endDuel", ("enemy", enemy.Long("id")), ("win", ""), ("enemyLossFactor", 1)));
        var status = player.Ask("getDuelStatus");
        // The rating equals the delta only because a new player starts at 0.
        Assert.Equal(won.Int("delta"), Assert.Single(status.Array("ladder")!, row => row.Bool("isSelf")).Int("rating"));
    }

    /// <summary>The search had also offered the friend's recorded army. The reply to the report is lost, so the device repeats it.</summary>
    [Fact]
    public void ALiveDuelWithAFriendCountsOnce()
    {
        var (player, friend) = (Join(10), Join(10));
        var (id, enemy) = (player.Document.Long("userId"), friend.Document.Long("userId"));
        // Recording the friend's army makes him available as an opponent, and the next search has
        // to return him.
        Match(friend, mode: 0, ("saveArmy", ""));
        Assert.Equal(enemy, Match(player, mode: 0).Object("enemy").Long("id"));
        // Gives both players something to lose. With a rating of 0, the range of 900 to 999 below
        // couldn't show a loss.
        Server.Db.Run("update account set rating = 1000 where rival is null");
        // Stands in for a live match without opening any connection: Register returns the duel
        // that Settle then closes as a rated defeat.
        var live = Duels.Register(Server, id, enemy, "duel", isLive: true);
        Clock.Skip(TimeSpan.FromMinutes(5));
        Duels.Settle(Server, live, won: false, isRated: true, kills: 0, new());
        var rating = Account.Find(Server, id)!.Rating;
        Assert.InRange(rating, 900, 999);
        // The repeated report must not be booked on the recorded-army duel with the same enemy,
        // which the search above had offered. The unchanged rating confirms that the defeat
        // counted once.
        Assert.Equal("invalid_duel", player.Refused("endDuel", ("enemy", enemy), ("online", ""), ("enemyLossFactor", 0.2)));
        Assert.Equal(rating, Account.Find(Server, id)!.Rating);
    }

    /// <summary>The player searches for all of his duels before the first result. They still can't have been fought at the same time.</summary>
    [Fact]
    public void VictoriesThatNobodyCanWinSoQuicklyDontCount()
    {
        var (defender, attacker) = (Join(10), Join(10));
        Match(defender, mode: 0, ("saveArmy", ""));
        Server.Db.Run("update account set rating = 500 where rival is null");
        // The armies differ by a factor of ten each, so that the searches aim at different
        // strengths and yield at least two opponents. ToList runs all the searches here, before
        // any result is reported.
        var enemies = new[] { 40, 400, 4000 }.Select(footmen => Match(
            attacker, mode: 2, ("army", attacker.Payload(Army(footmen)))).Object("enemy").Long("id")).Distinct().ToList();
        Assert.Equal(defender.Status.String("userId"), enemies[0].ToString());
        Assert.True(enemies.Count > 1);
        // No time has passed since the searches, so the victory earns 0, and the next line shows
        // that the defender loses nothing either.
        Assert.Equal(0, Report(enemies[0]));
        Assert.Equal(500, Account.Find(Server, enemies[0])!.Rating);
        // Another opponent doesn't help, because the clock still hasn't moved.
        Assert.Equal(0, Report(enemies[1]));
        // After a new search and five seconds, a victory over the same first enemy counts in full.
        Match(attacker, mode: 2);
        Clock.Skip(TimeSpan.FromSeconds(5));
        Assert.InRange(Report(enemies[0]), 20, 36);

        int Report(long enemy) => attacker.Ask("endDuel", ("enemy", enemy), ("win", ""), ("enemyLossFactor", 1)).Int("delta");
    }

    [Fact]
    public void WaitingPlayersAreMatchedAndOthersMeetAnAiPlayer()
    {
        var (first, second) = (Join(10), Join(30));
        // Register returns the list of messages that the player hears. It keeps growing during
        // Wait, which is why later checks read its last entry.
        var heard = Register(Match(first, mode: 0));
        Wait(10);
        // Ten seconds alone bring only the confirmation. The second player has just joined, and no
        // AI player steps in yet.
        Assert.Equal("registered", Assert.Single(heard).String("c"));
        var other = Register(Match(second, mode: 0));
        Wait(1);
        // The player who waited longer gets index 0. The default of -1 makes a message without an
        // index fail instead of passing as 0.
        Assert.Equal((0, 1), (heard[^1].Int("index", -1), other[^1].Int("index", -1)));
        Assert.Equal(first.Status.String("userId"), other[^1].Array("players")![0].Long("id").ToString());
        // The second player has level 30 against level 10, and his entry carries the flag that
        // trims his leadership.
        Assert.True(other[^1].Array("players")![1].Object("extra").Bool("trimLeadership"));

        // No other player has been active for a while.
        Clock.Skip(TimeSpan.FromHours(1));
        heard = Register(Match(first, mode: 0));
        // Six seconds now suffice for an AI opponent, whereas ten brought none while another
        // player had recently been active.
        Wait(6);
        var aiPlayer = heard[^1].Array("players")![1];
        Assert.True(aiPlayer.Bool("isBot"));
        Assert.Empty(aiPlayer.Object("spells")!);
    }

    [Fact]
    public void ATeamFightHasFourPlayersOnTwoSides()
    {
        // Nobody else is waiting, so the other three places have to be filled without real
        // players.
        var heard = Register(Match(Join(20), mode: 0, ("duelsBattleMode", 1), ("eventType", 0)));
        Wait(6);
        var session = heard[^1];
        Assert.Equal(4, session.Array("players")!.Select(player => player.Long("id")).Distinct().Count());
        Assert.Equal(0, session.Int("index", -1));
        // The caller has index 0, his ally 1 and the two enemies 2 and 3. Together these cover the
        // four places without overlap.
        Assert.Equal((1, 2, 3), (session.Int("allyIndex"), session.Int("enemyIndex0"), session.Int("enemyIndex1")));
    }

    /// <param name="days">How long the server was closed; the last time for several seasons.</param>
    [Theory]
    [InlineData(28)]
    [InlineData(100)]
    public void AFinishedSeasonIsRewardedOnceAndReducesHighRatings(int days)
    {
        // Only one of the two fights during the season. The idle one shows that a high rating
        // alone earns no reward.
        var (player, idle) = (Join(30), Join(30));
        Server.Tick();
        var id = long.Parse(player.Status.String("userId")!);
        // One unrated duel is enough to take part in the season. The rating itself is set by the
        // next statement.
        Duels.Settle(Server, Duels.Register(Server, id, 1, "duel", isLive: false), won: true, isRated: false, 0, new());
        Server.Db.Run("update account set rating = 2000 where rival is null");
        // While the season is still running, the request is refused with the same code as after a
        // collected reward.
        Assert.Equal("already_rewarded", player.Refused("getPvpSeasonReward"));
        Clock.Skip(TimeSpan.FromDays(days));
        Server.Tick();
        Assert.Equal("already_rewarded", idle.Refused("getPvpSeasonReward"));
        var reward = player.Ask("getPvpSeasonReward");
        var gold = reward.Int("gold");
        // The reward reports the rating of 2000 with which the season ended, while the status
        // already shows the reduced 1600. Both rows expect the same numbers, so 100 closed days
        // lower the rating no further than 28.
        Assert.Equal((22_350, 2000), (gold, reward.Int("rating")));
        Assert.Equal(1600, player.Status.Int("rating"));
        var order = new JObject { ["type"] = 18, ["timestamp"] = 5, ["serverId"] = 0 };
        // Asking for the reward only shows it. This order collects the same gold, and only then is
        // a further request refused.
        Assert.Equal(gold, player.Buy(order).Array("chestResult")![0].Int("gold"));
        Assert.Equal("already_rewarded", player.Refused("getPvpSeasonReward"));
    }

    [Fact]
    public void AiPlayersAttackWhileThePlayerIsAway()
    {
        TestPlayer[] players = [Join(10), Join(10), Join(10), Join(10)];
        // The first request finds no attacks, so whatever is listed later happened during the nine
        // days.
        foreach (var player in players)
            Assert.Empty(player.Ask("getDuelStatus").Array("defenses")!);
        Server.Db.Run("update account set rating = 500 where rival is null");
        Clock.Skip(TimeSpan.FromDays(9));
        foreach (var player in players)
        {
            var defenses = player.Ask("getDuelStatus").Array("defenses")!;
            // The list has five entries even after nine days. Their deltas must therefore carry
            // the whole change, for which the sum below is the check.
            Assert.Equal(5, defenses.Count);
            // The list accounts for the whole change, however long the player was away.
            Assert.Equal(500 + defenses.Sum(attack => attack.Int("delta")), player.Status.Int("rating"));
            // The clock stands still, so asking again must neither add attacks nor change the
            // listed ones.
            Assert.Equal(defenses.ToJson(), player.Ask("getDuelStatus").Array("defenses")!.ToJson());
        }
    }

    /// <summary>However often he comes home, the list still accounts for the whole change.</summary>
    [Fact]
    public void TheCityShowsTheRatingAfterTheLastAttacks()
    {
        var player = Join(10);
        player.Ask("getDuelStatus");
        Server.Db.Run("update account set rating = 500 where rival is null");
        Clock.Skip(TimeSpan.FromHours(8));
        // Opening the city already books the attacks of the eight hours. The rating has to differ
        // although the player hasn't looked at his duels.
        player.Ask("getParcels", ("openingCity", 1));
        Assert.NotEqual(500, player.Status.Int("rating"));
        Clock.Skip(TimeSpan.FromDays(9));
        player.Ask("getParcels", ("openingCity", 1));
        var rating = player.Status.Int("rating");
        var defenses = player.Ask("getDuelStatus").Array("defenses")!;
        // The rating is read before the list is requested and again afterwards. Both must equal
        // 500 plus all deltas of the two absences, so the request itself books nothing more.
        Assert.Equal((rating, rating), (500 + defenses.Sum(attack => attack.Int("delta")), player.Status.Int("rating")));
    }

    [Fact]
    public void ASavedArmyDefendsItsPlayer()
    {
        var (defender, attacker) = (Join(10), Join(11));
        Match(defender, mode: 0, ("saveArmy", ""));
        defender.Ask("getDuelStatus");
        var enemy = Match(attacker, mode: 2).Object("enemy")!;
        Assert.Equal(defender.Status.String("name"), enemy.String("name"));
        Assert.Equal(40, enemy.Array("army")![0].Int("count"));
        // Without "win" the attacker reports a defeat.
        attacker.Ask("endDuel", ("enemy", enemy.Long("id")), ("enemyLossFactor", 0.5));
        var defense = Assert.Single(defender.Ask("getDuelStatus").Array("defenses")!);
        // In the defender's list, "win" is the attacker's result: false together with a delta of 5
        // means that the defense held and earned 5 points.
        Assert.Equal((attacker.Status.String("name"), false, 5), (defense.String("name"), defense.Bool("win"), defense.Int("delta")));
    }

    /// <summary>The server can't check whether the attackers have really won, or whether they are several people.</summary>
    [Fact]
    public void AttacksCostADefenderRatingOnlyAFewTimesADay()
    {
        var (defender, attackers) = (Join(10), Enumerable.Range(0, 5).Select(_ => Join(11)).ToList());
        var owner = defender.Document.Long("userId");
        Server.Db.Run("update account set rating = 500 where id = ?1", owner);
        // Five attacks cost 15 points, not 25: three take 5 each and the other two nothing.
        Assert.Equal(485, Attack());
        Clock.Skip(TimeSpan.FromDays(1));
        Assert.Equal(470, Attack());
        // The newest attacks come first. The last two of the second day were free, and the one
        // before them still cost 5.
        Assert.Equal([0, 0, -5], defender.Ask("getDuelStatus").Array("defenses")!.Take(3).Select(attack => attack.Int("delta")));

        int Attack()
        {
            foreach (var attacker in attackers)
            {
                // Registering the duel directly makes sure that all attackers meet this defender,
                // whatever a search would offer them.
                Duels.Register(Server, attacker.Document.Long("userId"), owner, "duel", isLive: false);
                Clock.Skip(TimeSpan.FromSeconds(5));
                // The limit protects only the defender. Attackers earn their full delta even when
                // he loses nothing.
                Assert.InRange(attacker.Ask("endDuel", ("enemy", owner), ("win", ""), ("enemyLossFactor", 1)).Int("delta"), 20, 36);
            }
            return Account.Find(Server, owner)!.Rating;
        }
    }

    [Fact]
    public void LaddersContainAiPlayersInOrder()
    {
        var player = Join(20);
        Clock.Skip(TimeSpan.FromDays(9.5));
        var ladder = player.Ask("getLadder", ("cluster", ""));
        Assert.Equal(200, ladder.Array("ladder")!.Count);
        (string List, string Value)[] ladders =
            [("ladder", "rating"), ("army", "totalArmyStrength"), ("hunt", "points"), ("prestige", "prestige")];
        foreach (var (list, value) in ladders)
        {
            var values = ladder.Array(list)!.Select(row => row.Int(value)).ToList();
            // The order of an empty or tiny list would prove nothing, so a minimum length is
            // required first.
            Assert.True(values.Count > 50);
            // Each list is sorted by its own value, highest first. Equal values may follow each
            // other.
            Assert.Equal(values.OrderDescending(), values);
        }
        Assert.StartsWith("[AI] ", ladder.String("huntChampion"));
        Assert.InRange(player.Ask("getLadder").Array("ladder")!.Count, 50, 150);

        Server.Db.Run("update account set rating = 1000 where rival is null");
        var neighbours = player.Ask("getDuelStatus").Array("ladder")!.Select(row => row.Bool("isSelf"));
        // The player stands in the middle of seven rows, with three neighbours on each side.
        Assert.Equal([false, false, false, true, false, false, false], neighbours);
    }
}
