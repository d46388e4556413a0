/*
 * Checks the main events, which follow one another in a calendar of seven entries, with their
 * stages, chests, requirements and patrol teams. Tests call MoveTo first, because the event a
 * player gets depends on the clock. Fight then reports battles through mainevent of the document,
 * Stage and Event read the progress from the server, and ClaimOf builds the order for the chest of
 * the current stage. The helpers share the field time for the timestamps of orders, and the
 * server's clock, which the tests only move forward.
 */
using System.Text;

namespace Hexbanner.Server.Tests;

public sealed class MainEventTests : MatchTest
{
    // Indexes in the calendar of events.json.
    private const int Hunt = 0, Points = 1, TeamFight = 3, Patrol = 5;

    /// <summary>
    /// Raised for each order, so that no order of a test passes for a repeat of another. It starts
    /// at 0 in each test, as xUnit creates a new instance of the class for each.
    /// </summary>
    private int time;

    private void MoveTo(int entry)
    {
        // The period with id 1 belongs to entry 0, id 7 to entry 6 and id 8 to entry 0 again.
        // Steps of one day are shorter than a period, so none is jumped over. If the entry is
        // already running, the clock stays as it is.
        while ((EventState.CurrentPeriod(Server).Id - 1) % 7 != entry)
            Clock.Skip(TimeSpan.FromDays(1));
    }

    private TestPlayer JoinKnight(int level = 20)
    {
        var player = Join(level);
        player.Document["factions"] = JValue.FromJson("""[{"id": "Knights", "isCurrent": true}]""");
        player.Save();
        return player;
    }

    /// <summary>
    /// Each call is a request of its own. An assertion that uses Event or Stage twice asks the
    /// server twice and sees the state of that moment.
    /// </summary>
    private static JObject Event(TestPlayer player) => player.Ask("getMainEvent").Object("data")!;

    private static JObject Stage(TestPlayer player) => Event(player).Object("stage")!;

    /// <summary>Reports a battle twice, as after a lost reply.</summary>
    private static void Fight(TestPlayer player, string key, params string[] values)
    {
        // A record left from another event is replaced by a new one with the current id, and its
        // counter starts over.
        var id = player.Status.Int("eventmainId");
        var record = player.Document.Object("mainevent");
        if (record.Int("id") != id)
            player.Document["mainevent"] = record = new JObject { ["id"] = id };
        // The raised counter tells the server that the report is new. The second Save sends the
        // same counter and must not count again. Several values become one text with commas, so
        // "1" and "100" are encoded as "1,100".
        record!["counter"] = record.Int("counter") + 1;
        record["items"] = new JArray { new JObject { [key] = Convert.ToBase64String(Encoding.UTF8.GetBytes(string.Join(',', values))) } };
        player.Save();
        player.Save();
    }

    /// <summary>
    /// Event and stage are read when the order is built, not when it is sent. A test can therefore
    /// keep a claim until its event is over.
    /// </summary>
    private JObject ClaimOf(TestPlayer player) => new()
    {
        ["type"] = 15,
        ["timestamp"] = ++time,
        ["serverId"] = 0,
        ["eventId"] = player.Status.Int("eventmainId"),
        ["stage"] = Stage(player).Int("currentStage"),
    };

    /// <summary>
    /// Goes no further than the reservation, where the refusal is expected, and returns its error
    /// code.
    /// </summary>
    private static string Refused(TestPlayer player, JObject order) =>
        player.Refused("reserveExchangeOperation", ("exchangeOperation", player.Payload(order)));

    /// <summary>
    /// The founder's status holds the id of the new clan, which the tests of patrol teams read from
    /// there.
    /// </summary>
    private TestPlayer Found()
    {
        var leader = JoinKnight(30);
        leader.Ask("createClan", ("name", "Night Larks"), ("language", "en"));
        return leader;
    }

    /// <summary>
    /// Starts a patrol team in the clan of the given player, who needn't be the head of the clan.
    /// The first team of a clan is free in these tests and the second costs 100 diamonds, so the
    /// caller has to pass the right price.
    /// </summary>
    private JObject Gather(int diamonds, TestPlayer leader) => leader.Buy(new()
    {
        ["type"] = 25,
        ["timestamp"] = ++time,
        ["serverId"] = 2,
        ["eventId"] = leader.Status.Int("eventmainId"),
        ["cost"] = new GameCost(GameCurrency.Diamonds, diamonds).ToJson(),
    });

    [Fact]
    public void EachStagePaysItsPreviewedChest()
    {
        MoveTo(Hunt);
        var player = JoinKnight();
        // Three of these four names count for the stage, which needs five. Until it is complete,
        // its chest can be neither seen nor claimed.
        Fight(player, "val", "Bandit", "Footman", "Wulf", "Bandit");
        Assert.Equal((3, 5), (Stage(player).Int("amount"), Stage(player).Int("num")));
        Assert.Equal("not_available", player.Refused("getMainEventRewardSlots"));
        Assert.Equal("not_available", Refused(player, ClaimOf(player)));
        Fight(player, "val", "Peon", "ArcherVagabond", "Peon");
        Assert.True(player.Ask("getMainEventRewardStatus").Bool("hasReward"));

        var shown = player.Ask("getMainEventRewardSlots").Object("result").Array("slots")!;
        // The level rises between the preview and the claim. A chest drawn again at the claim
        // could then differ from the one shown.
        player.Document["level"] = 21;
        Assert.Equal(shown.ToJson(), player.Buy(ClaimOf(player)).Array("chestResult")!.ToJson());
        Assert.Equal((2, 0), (Stage(player).Int("currentStage"), Stage(player).Int("amount")));

        // Only victories over players count here, with the creatures of the winner.
        Fight(player, "val3", "");
        // Two equal battles are two reports here, because each call of Fight raises the counter.
        Fight(player, "val3", "Footman");
        Fight(player, "val3", "Footman");
        player.Buy(ClaimOf(player));
        // A claim leads to the next stage, which counts battles under another key. The fourth
        // claim is the last: the event is then rewarded and has nothing left to take.
        Fight(player, "val", "Archer", "Scout", "Shipboy", "ArcherBandit");
        player.Buy(ClaimOf(player));
        Fight(player, "val2", "5");
        player.Buy(ClaimOf(player));
        Assert.True(Stage(player).Bool("isRewarded"));
        Assert.False(player.Ask("getMainEventRewardStatus").Bool("hasReward"));
    }

    [Fact]
    public void UnclaimedRewardsAreSentOnceAfterTheEvent()
    {
        MoveTo(Hunt);
        var player = JoinKnight();
        Fight(player, "val", "Bandit", "Bandit", "Bandit", "Bandit", "Bandit");
        // Built while the event runs, so it names that event and its stage. It is sent after the
        // end, when the reward has already gone out in the parcel, and must be refused.
        var late = ClaimOf(player);
        Clock.Skip(TimeSpan.FromDays(30));
        // Both requests come after the end of the event, and together they may cause only one
        // parcel.
        player.Ask("getMainEventRewardStatus");
        player.Ask("getMainEvent");
        var parcel = Assert.Single(player.Ask("getParcels").Array("items")!, parcel => parcel.Int("type") == 15);
        // The name says how many rewards the player will find.
        var rewards = parcel.Object("extra").Array("chestResults")!;
        // One reward gives index 0 and "Tiny", five give "Huge". With no reward or more than five
        // the index would be out of range and the test would fail.
        Assert.Equal(new[] { "Tiny", "Small", "Average", "Large", "Huge" }[rewards.Count - 1], parcel.String("itemId"));
        Assert.Equal("not_available", Refused(player, late));
        Assert.Equal(0, Stage(player).Int("amount"));
    }

    [Fact]
    public void RerollsGetMoreExpensiveAndGuaranteeTheTopPrize()
    {
        MoveTo(Hunt);
        var player = JoinKnight();
        Fight(player, "val", "Bandit", "Bandit", "Bandit", "Bandit", "Bandit");
        for (var attempt = 0; attempt < 6; attempt++)
        {
            var order = player.Order(new()
            {
                ["type"] = 14,
                ["timestamp"] = ++time,
                ["serverId"] = 1,
                ["cost"] = new GameCost(GameCurrency.Diamonds, 1).ToJson(),
            });
            // The client offers 1 diamond, but the reserved order carries the server's price: 20
            // for the first reroll and 10 more for each that follows, so 70 for the sixth.
            Assert.Equal(20 + 10 * attempt, order.Object("cost").Int("value"));
            Assert.Equal(-1, player.Save().Array("exchangeOperations")![0].Int("attempts"));
        }
        var chest = player.Ask("getMainEventRewardSlots").Object("result")!;
        // The chest has counted all six rerolls, and its first slot now holds the top prize.
        Assert.Equal(6, chest.Object("extra").Int("attempts"));
        Assert.Equal(50, chest.Array("slots")![0].Int("diamonds"));
    }

    [Fact]
    public void EachFactionFightsOncePerCooldown()
    {
        MoveTo(TeamFight);
        var player = JoinKnight();
        var need = Stage(player).Int("num");
        // The first value is the faction, the second its points. The second battle of faction 1
        // falls into its cooldown and adds nothing, so 100 + 50 = 150 points remain, with two
        // factions cooling down.
        Fight(player, "val4", "1", "100");
        Fight(player, "val4", "1", "100");
        Fight(player, "val4", "3", "50");
        Assert.Equal((150, 2), (Stage(player).Int("amount"), Stage(player).Int("factions")));
        Clock.Skip(TimeSpan.FromHours(8));
        // After eight hours both factions are free again, so only faction 1 is counted after this
        // battle. Its points complete the stage.
        Fight(player, "val4", "1", need.ToString());
        Assert.Equal((150 + need, 1), (Stage(player).Int("amount"), Stage(player).Int("factions")));
        Assert.Equal(5, player.Buy(ClaimOf(player)).Array("chestResult")!.Count);
        // Battles still count after the chest is claimed: 150 + need + 70 is 220 + need. The
        // pattern with var always matches and only keeps the stage, so that both conditions look
        // at the same reply.
        Fight(player, "val4", "3", "70");
        Assert.True(Stage(player) is var stage && stage.Bool("freeSparring") && stage.Int("amount") == 220 + need);
    }

    [Fact]
    public void SomeAiPlayersHaveTheCreaturesOfTheStage()
    {
        MoveTo(Hunt);
        // The names are compared with the armies of twelve opponents, each found for a new player.
        // At least two must have a wanted creature, but not all twelve, or the opponents would
        // look alike.
        var wanted = Stage(JoinKnight()).Array("creature")!.Select(name => name.String()).ToHashSet();
        var fielding = Enumerable.Range(0, 12).Count(_ => Match(JoinKnight(), 0).Object("enemy").Array("army")!
            .Any(unit => wanted.Contains(unit.String("id"))));
        Assert.InRange(fielding, 2, 11);
    }

    [Fact]
    public void TheTournamentIsFoughtWithOneFactionWhoseHeroThePlayerHas()
    {
        MoveTo(Hunt);
        var player = JoinKnight();
        // With nine of each creature, a lack of creatures can't decide about the faction. Only the
        // heroes can.
        player.Document["unitsAvailable"] = Server.Catalogue.Creatures.Keys
            .Select(name => (JValue)new JObject { ["id"] = name, ["amount"] = 9 }).ToJArray();
        // Set before the tournament is first asked for, when Dwarf is the only faction with a
        // hero. Later all have one, and the choice must still stay the same through the three
        // stages.
        SetHeroes(faction => faction == CreatureFaction.Dwarf);
        MoveTo(Points);
        Assert.Equal(CreatureFaction.Dwarf, FactionOf(player));
        SetHeroes(_ => true);
        for (var stage = 0; stage < 3; stage++)
        {
            Assert.Equal(CreatureFaction.Dwarf, FactionOf(player));
            Fight(player, "val5", Stage(player).Int("num").ToString());
            player.Buy(ClaimOf(player));
        }
        Assert.True(Stage(player).Bool("isRewarded"));

        static CreatureFaction FactionOf(TestPlayer player) => (CreatureFaction)Stage(player).Int("faction");

        void SetHeroes(Predicate<CreatureFaction> has)
        {
            // Builds the list anew without the first entry of the table and saves it. Dwarf is the
            // current faction in each case, so two calls differ only in isAvailable.
            player.Document["factions"] = Tables.Factions.Skip(1).Select(faction => (JValue)new JObject
            {
                ["id"] = faction.Id.ToString(),
                ["isAvailable"] = has(faction.Id),
                ["isCurrent"] = faction.Id == CreatureFaction.Dwarf,
            }).ToJArray();
            player.Save();
        }
    }

    /// <summary>
    /// In the first case one battle fills stage 1, and the 7 points after it are found in stage 2.
    /// In the second case nine battles leave a large surplus, which is cut to one point less than
    /// stage 2 needs; the negative number is added to that need.
    /// </summary>
    [Theory]
    [InlineData(1, 7, 7)]
    [InlineData(9, 0, -1)]   // A surplus never completes the next stage.
    public void PointsBeyondAStageOfTheTournamentCountForTheNext(int wins, int more, int expected)
    {
        MoveTo(Points);
        var player = JoinKnight();
        // The stage stays the first until its chest is claimed, so each round reports the same
        // number of points again.
        for (var i = 0; i < wins; i++)
            Fight(player, "val5", Stage(player).Int("num").ToString());
        Fight(player, "val5", more.ToString());
        player.Buy(ClaimOf(player));
        var next = Stage(player);
        Assert.Equal((2, expected < 0 ? next.Int("num") + expected : expected), (next.Int("currentStage"), next.Int("amount")));
        Assert.False(player.Ask("getMainEventRewardStatus").Bool("hasReward"));
    }

    [Fact]
    public void PlayersWithoutTheRequiredLevelOrClanGetAnotherEvent()
    {
        MoveTo(Points);
        // Type 0 marks the event that players get in place of one they can't enter, here for their
        // level and below for the missing clan.
        Assert.Equal(0, Event(Join(10)).Object("base").Int("type"));
        var child = Join(3);
        child.Ask("getParcels");
        // Level 3 is too low for any main event, not just for this one.
        Assert.False(child.Status.Bool("eventMainAvailable"));
        MoveTo(Patrol);
        var loner = Join(30);
        Assert.Equal(0, Event(loner).Object("base").Int("type"));
        // Joining a clan during the event keeps its rewards.
        Fight(loner, "val", "Bandit", "Bandit", "Bandit", "Bandit", "Bandit");
        loner.Ask("createClan", ("name", "Night Larks"), ("language", "en"));
        Assert.True(loner.Ask("getMainEventRewardStatus").Bool("hasReward"));
    }

    /// <summary>Three of seven events begin at level 15.</summary>
    [Fact]
    public void PlayersOfLowerLevelsMeetAllEventsThatAreOpenForThem()
    {
        MoveTo(Hunt);
        var player = Join(10);
        var met = new List<int>();
        // Each step of four days leads to the next period. Eight periods go once through the
        // calendar and one further.
        for (var period = 0; period < 8; period++, Clock.Skip(TimeSpan.FromDays(4)))
            met.Add(Event(player).Object("event").Int("caption"));
        // Each event is paired with the one after it, so none may come twice in a row. Four events
        // are open at level 10. With at most two turns each in seven periods, three of them must
        // come twice and one once.
        Assert.DoesNotContain(met.Zip(met.Skip(1)), pair => pair.First == pair.Second);
        Assert.Equal([1, 3, 5, 7], met.Distinct().Order());
        Assert.All(met.Take(7).CountBy(caption => caption), entry => Assert.InRange(entry.Value, 1, 2));
    }

    [Fact]
    public void AnEventThatHasBegunStaysWhenOthersBecomeAvailable()
    {
        MoveTo(TeamFight);
        var player = Join(8);
        var caption = Event(player).Object("event").Int("caption");
        // Uses a creature that the stage asks for, whichever event it is, so the battle counts and
        // the event has begun for this player.
        Fight(player, "val", Stage(player).Array("creature")![0].String()!);
        player.Document["level"] = 10;
        player.Save();
        Assert.Equal((caption, 1), (Event(player).Object("event").Int("caption"), Stage(player).Int("amount")));
        // A newcomer of level 10 gets a different event at the same moment. The first player thus
        // kept his because he had begun it, not because the level makes no difference.
        Assert.NotEqual(caption, Event(Join(10)).Object("event").Int("caption"));
    }

    [Fact]
    public void APatrolTeamIsAssembledAndEarnsItsChest()
    {
        MoveTo(Patrol);
        var leader = Found();
        var clan = leader.Status.Object("clans").Int("id");
        // AI players join a new clan gradually.
        Clock.Skip(TimeSpan.FromHours(12));
        leader.Ask("getClan");
        Gather(0, leader);
        var id = leader.Status.Int("eventmainId");
        Assert.Equal(3, Stage(leader).Int("clanteamStatus"));
        // The count is the number of members, here the leader alone, and that is too few to close
        // a team.
        Assert.Equal("not_available", leader.Refused("closeAssembleClanTeam", ("eventId", id), ("clanId", clan), ("count", 1)));

        var mate = JoinKnight(30);
        mate.Ask("joinClan", ("id", clan));
        mate.Ask("joinClanTeam", ("eventId", id), ("clanId", clan));
        // Whoever leaves a team can't return at once, but after a minute he can.
        mate.Ask("leaveClanTeam", ("eventId", id), ("clanId", clan), ("id", mate.Document.Int("userId")));
        Assert.Equal("not_allowed", mate.Refused("joinClanTeam", ("eventId", id), ("clanId", clan)));
        Clock.Skip(TimeSpan.FromMinutes(1));
        mate.Ask("joinClanTeam", ("eventId", id), ("clanId", clan));
        // The clan has only two persons, so the other two of the four members are AI players.
        var team = leader.Ask("getClanTeam", ("id", id), ("clanId", clan)).Object("data")!;
        Assert.Equal((2, 4), (team.Int("playerRole"), team.Array("team")!.Count));
        Chat();
        Assert.Contains(mate.Ask("getClanMessages", ("from", 0)).Array("messages")!, message => message.Int("type") == (int)ClanMessageKind.Gathering);
        leader.Ask("closeAssembleClanTeam", ("eventId", id), ("clanId", clan), ("count", 4));
        Chat();

        var need = Stage(mate).Int("num");
        // The mate earns half of what the stage needs, rounded down, and the leader earns nothing.
        // The rest has to come from the AI players within the hour.
        Fight(mate, "val6", "1", (need / 2).ToString());
        Clock.Skip(TimeSpan.FromHours(1));
        Assert.True(Stage(mate).Int("amount") >= need);
        Assert.True(mate.Ask("getMainEventRewardStatus").Bool("hasReward"));
        // Members without points get no reward.
        Assert.False(leader.Ask("getMainEventRewardStatus").Bool("hasReward"));
        Assert.Equal(4, leader.Ask("getPatrolTeam", ("id", id), ("clanId", clan)).Object("data").Array("team")!.Count);
        var top = leader.Ask("getPatrolTop", ("id", id)).Object("data")!;
        Assert.True(top.Bool("hasTeam"));
        Assert.True(top.Array("top")!.Count > 3);
        // The clan is deleted with its last person, and the account of the leader some days after he has asked for it.
        foreach (var person in (TestPlayer[])[leader, mate])
            person.Ask("memberClan", ("action", "kick"), ("player", person.Document.Int("userId")));
        // With the clan and the leader's account gone, the list must keep its length, and the mate
        // must still be able to claim his chest.
        Server.Db.Run("delete from account where id = ?1", leader.Document.Int("userId"));
        Assert.Equal(top.Array("top")!.Count, mate.Ask("getPatrolTop", ("id", id)).Object("data").Array("top")!.Count);
        mate.Buy(ClaimOf(mate));
        Assert.True(Stage(mate).Bool("isRewarded"));

        // Floods the chat of the clan with 250 messages. The call for members must still be found
        // after them, and the patrol must go on when they come after the start.
        void Chat()
        {
            for (var i = 0; i < 250; i++)
                ClanNews.Post(Server, clan, "Berit", "Join");
        }
    }

    [Fact]
    public void ExpelledStrangersDoNotUseUpTheTeamsOfAClan()
    {
        MoveTo(Patrol);
        var leader = Found();
        var (id, clan) = (leader.Status.Int("eventmainId"), leader.Status.Object("clans").Int("id"));
        TestPlayer[] strangers = [.. Enumerable.Range(0, 4).Select(_ => Join(30))];
        foreach (var stranger in strangers)
            stranger.Ask("joinClan", ("id", clan));
        // Makes two closed teams of two: strangers 0 and 1 for free, then strangers 2 and 3 for
        // 100 diamonds.
        for (var i = 0; i < 4; i += 2)
        {
            Gather(i == 0 ? 0 : 100, strangers[i]);
            strangers[i + 1].Ask("joinClanTeam", ("eventId", id), ("clanId", clan));
            strangers[i].Ask("closeAssembleClanTeam", ("eventId", id), ("clanId", clan), ("count", 2));
        }
        // Two teams are all that the clan may have, so its leader can't start another. Expelling
        // the stranger who started the first one frees its place.
        Assert.Equal((int)EventMainPopup.ClanteamStatus.Finished, Stage(leader).Int("clanteamStatus"));
        leader.Ask("memberClan", ("action", "kick"), ("player", strangers[0].Document.Int("userId")));
        Assert.Equal((int)EventMainPopup.ClanteamStatus.CanStart, Stage(leader).Int("clanteamStatus"));
    }

    [Fact]
    public void ATeamThatExpiresIsRefunded()
    {
        MoveTo(Patrol);
        var leader = Found();
        Clock.Skip(TimeSpan.FromHours(12));
        leader.Ask("getClan");
        // This team takes the free start, so the next one costs diamonds and there is something to
        // refund. It is closed below, as the clan can't gather a second team beside an open one.
        Gather(0, leader);
        Clock.Skip(TimeSpan.FromMinutes(1));
        var (id, clan) = (leader.Status.Int("eventmainId"), leader.Status.Object("clans").Int("id"));
        leader.Ask("getClanTeam", ("id", id), ("clanId", clan));
        leader.Ask("closeAssembleClanTeam", ("eventId", id), ("clanId", clan), ("count", 4));

        var other = Join(30);
        other.Ask("joinClan", ("id", clan));
        Assert.Equal(1, Stage(other).Int("clanteamStatus"));
        Gather(100, other);
        // Nobody closes the second team in time. The tick must dissolve it, after which the status
        // is the same as before the gathering, and the 100 diamonds come back in a parcel.
        Clock.Skip(TimeSpan.FromMinutes(11));
        Server.Tick();
        Assert.Equal(1, Stage(other).Int("clanteamStatus"));
        Assert.Single(other.Ask("getParcels").Array("items")!, parcel => parcel.Int("type") == 1 && parcel.Int("amount") == 100);
    }
}
