/*
 * Checks the life of a clan: founding and joining, roles, chests, advertisements and gifts, and
 * the AI players who fill it. `Found` creates a leader with his clan, `Manage` sends the actions
 * on members, and `Clan`, `Member` and `RoleOf` read the result back through `getClan`. Much of
 * this happens as time passes, so tests move the clock and then send a request before they look.
 * Purchases are orders like `Chest` and `Ad`, whose values the server compares with its own.
 */
namespace Hexbanner.Server.Tests;

public class ClanTests : ServerTest
{
    private static int IdOf(TestPlayer player) => player.Document.Int("userId");

    private static JObject Clan(TestPlayer player) => player.Ask("getClan");

    /// <summary>
    /// Candidates are found too, since `participants` lists them with their role. Null means that
    /// the number doesn't belong to the asking player's clan.
    /// </summary>
    private static JObject? Member(TestPlayer asking, int id) =>
        (JObject?)Clan(asking).Array("participants")!.FirstOrDefault(member => member.Int("id") == id);

    private static ClanRole RoleOf(TestPlayer player) => (ClanRole)Member(player, IdOf(player)).Int("role");

    /// <summary>
    /// Returns null on success and the error code otherwise. With the same player as officer and
    /// member, "kick" means that he leaves the clan.
    /// </summary>
    private static string? Manage(TestPlayer officer, string action, TestPlayer member) =>
        officer.TryAsk("memberClan", ("action", action), ("player", IdOf(member)));

    private (TestPlayer Leader, int Clan) Found(string name = "Night Larks")
    {
        var leader = Join(10);
        leader.Ask("createClan", ("name", name), ("language", "en"));
        return (leader, leader.Status.Object("clans").Int("id"));
    }

    [Fact]
    public void EachClanRoleMayOnlyDoWhatItsPermissionsAllow()
    {
        var (leader, clan) = Found();
        var second = Join(10);
        var third = Join(10);
        // Repeating the request with the same name returns the clan that already exists, so a lost
        // reply does no harm. A different name is refused below.
        leader.Ask("createClan", ("name", "Night Larks"));
        Assert.Equal(clan, leader.Status.Object("clans").Int("id"));
        // The search ignores case and finds part of a name, even if the clan was founded with
        // another language.
        Assert.Equal(clan, second.Ask("listClans", ("count", 6), ("name", "larks"), ("language", "ru")).Array("clans").Object(0).Int("id"));
        Assert.Equal("already_in_clan", leader.Refused("createClan", ("name", "Another one")));
        Assert.Equal("name_exists", second.Refused("createClan", ("name", "night LARKS")));
        // The names break one rule each: four characters are too few, 21 are too many, and a
        // semicolon and angle brackets aren't allowed.
        Assert.All(["four", "twenty one characters", "semi; colon", "<b>bold</b>"],
            name => Assert.Equal("invalid_name", second.Refused("createClan", ("name", name))));

        leader.Ask("editClan", ("id", clan), ("description", "We sing at night."), ("premoderate", 1));
        Assert.True(second.Ask("joinClan", ("id", clan)).Bool("isFirstClan"));
        // The reply was lost.
        Assert.True(second.Ask("joinClan", ("id", clan)).Bool("isFirstClan"));
        Assert.Equal("already_in_clan", second.Refused("joinClan", ("id", 1)));
        third.Ask("joinClan", ("id", clan));
        Assert.Equal(ClanRole.Candidate, RoleOf(second));
        Assert.Equal("not_allowed", second.Refused("editClan", ("id", clan), ("description", "Mine now.")));
        Assert.Equal("not_allowed", Manage(second, "promote", third));
        Assert.Equal("not_allowed", Manage(second, "promote", second));
        // The first promotion admits the candidate as a member, the second makes him an elder.
        Assert.Null(Manage(leader, "promote", second));
        Assert.Null(Manage(leader, "promote", second));
        Assert.Equal(ClanRole.Elder, RoleOf(second));

        // Elders can admit candidates but not promote members, and nobody can act on the leader.
        Assert.Null(Manage(second, "promote", third));
        Assert.Equal("not_allowed", Manage(second, "promote", third));
        Assert.Equal("not_allowed", Manage(second, "kick", leader));
        // From elder back to member. The next demotion is refused because there is no lower role
        // for somebody who has been admitted.
        Assert.Null(Manage(leader, "demote", second));
        Assert.Equal("not_allowed", Manage(leader, "demote", second));
        Assert.Null(Manage(leader, "kick", second));
        Assert.Equal("not_found", second.Refused("getClan"));
        Assert.Equal("not_found", Manage(leader, "kick", second));
        // The first-clan reply is given for the first clan only, and having been expelled doesn't
        // reset it.
        Assert.False(second.Ask("joinClan", ("id", clan)).Bool("isFirstClan"));

        // When the leader leaves, the longest member with the highest role follows him.
        Assert.Null(Manage(leader, "kick", leader));
        Assert.Equal(ClanRole.Leader, RoleOf(third));
        Assert.Equal("We sing at night.", Clan(third).String("info"));
    }

    [Theory]
    [InlineData(ClanRole.Member)]
    [InlineData(ClanRole.Elder)]
    [InlineData(ClanRole.ViceLeader)]
    public void NobodyCanPromoteDemoteOrExpelAnEqual(ClanRole role)
    {
        // The leader is `clan[0]`. The two others get the same role directly, so a refusal can
        // only come from their equality and not from a path that led to different roles.
        var clan = JoinClan(3);
        foreach (var equal in clan[1..])
            Clans.SetRole(Server, IdOf(equal), role);
        Assert.All(["promote", "demote", "kick"], action => Assert.Equal("not_allowed", Manage(clan[1], action, clan[2])));
    }

    /// <summary>Everybody reads in the chat who wants to join and who leads, and a refused request brings the player's new status.</summary>
    [Fact]
    public void MembersHearWhatOthersHaveDone()
    {
        var (leader, clan) = Found();
        leader.Ask("editClan", ("id", clan), ("premoderate", 1));
        var heir = Join(10);
        var guest = Join(10);
        heir.Ask("joinClan", ("id", clan));
        Manage(leader, "promote", heir);
        guest.Ask("joinClan", ("id", clan));
        Manage(leader, "kick", guest);
        // The guest isn't told that he was expelled and still shows the old clan. The refusal that
        // follows brings his status up to date.
        Assert.Equal(clan, guest.Status.Object("clans").Int("id"));
        Assert.Equal("not_allowed", guest.Refused("postClanMessage", ("body", "Hello?"), ("from", 0)));
        Assert.Equal(0, guest.Status.Object("clans").Int("id"));

        // The messages about a member get his new name.
        leader.Ask("changeNickname", ("nickname", "Мирелла"));
        ClanNews.TellGift(Server, clan, from: "Мирелла", to: "Berit", diamonds: 5);
        leader.Ask("changeNickname", ("nickname", "Mirelle"));
        var gift = heir.Ask("getClanMessages", ("from", 0)).Array("messages")!.Single(message => message.Int("type") == (int)ClanMessageKind.Gift);
        Assert.Contains("Mirelle", gift.String("body"), StringComparison.Ordinal);
        Manage(leader, "kick", leader);
        // The names are read before the comparison, because the expected texts contain them. The
        // heir is the last member left, so he ends the list as the new leader.
        var (second, third) = (heir.Status.String("name"), guest.Status.String("name"));
        Assert.Equal(
            [$"{second}#Apply", $"{second}#Promote#Mirelle#2", $"{third}#Apply", $"{third}#Kick#Mirelle", "Mirelle#Leave", $"{second}#Lead"],
            heir.Ask("getClanMessages", ("from", 0)).Array("messages")!.Where(message => message.Int("type") == 1).Select(message => message.String("body")));
    }

    [Fact]
    public void AClanLeaderIsReplacedByHandoverOrLongAbsence()
    {
        var (leader, clan) = Found();
        var heir = Join(10);
        var active = Join(10);
        heir.Ask("joinClan", ("id", clan));
        active.Ask("joinClan", ("id", clan));
        // Without applications the heir starts as a member: one step to elder, one to vice-leader,
        // and the third hands over the lead and makes the old leader his deputy.
        for (var i = 0; i < 3; i++)
            Assert.Null(Manage(leader, "promote", heir));
        Assert.Equal((ClanRole.Leader, ClanRole.ViceLeader), (RoleOf(heir), RoleOf(leader)));
        // Two steps bring the active member to vice-leader, the same role as the former leader,
        // who therefore can't expel him.
        for (var i = 0; i < 2; i++)
            Assert.Null(Manage(heir, "promote", active));
        Assert.Equal("not_allowed", Manage(leader, "kick", active));
        Clock.Skip(TimeSpan.FromDays(20));
        // This request marks the player as present. After 20 days the leader's absence is
        // reported, but he still leads.
        active.Ask("getClan");
        Assert.Equal(20, Clan(active).Int("leaderAbsenceInDays"));
        Clock.Skip(TimeSpan.FromDays(11));
        // Now 31 days have passed since the leader was last seen, and he is replaced. The former
        // leader stays in the clan as vice-leader.
        active.Ask("getClan");
        // The first leader has the same role and was a member for longer, but he is absent as well.
        Assert.Equal((ClanRole.Leader, ClanRole.ViceLeader), (RoleOf(active), (ClanRole)Member(active, IdOf(heir)).Int("role")));
    }

    [Fact]
    public void AiPlayersFillAPlayersClanAndLeaveWhenPeopleJoin()
    {
        var (leader, clan) = Found();
        leader.Ask("editClan", ("id", clan), ("premoderate", 1));
        Clock.Skip(TimeSpan.FromMinutes(3));
        // The first AI player applies within three minutes, and since the clan decides on
        // applications, he waits as a candidate.
        var first = Assert.Single(Clan(leader).Array("participants")!, member => member.Int("id") != IdOf(leader));
        Assert.Equal((int)ClanRole.Candidate, first.Int("role"));
        Clock.Skip(TimeSpan.FromDays(1));
        // Even after a whole day no more than two AI candidates are waiting, so they don't crowd
        // the list.
        Assert.Equal(2, Clan(leader).Array("participants")!.Count(member => member.Int("role") == (int)ClanRole.Candidate));
        leader.Ask("memberClan", ("action", "promote"), ("player", first.Int("id")));
        leader.Ask("editClan", ("id", clan), ("premoderate", 0));

        Clock.Skip(TimeSpan.FromDays(7));
        var page = Clan(leader);
        Assert.Equal(10, page.Array("participants")!.Count);
        var stars = page.Int("stars") + page.Int("prevStars") + page.Int("eventValue") + page.Int("prevEventValue");
        // The sum covers the running and the previous event of both kinds, because a week may end
        // between the joining and this read.
        Assert.InRange(stars, 100, 2000);
        // The second read must return the same members and values: looking at the clan doesn't
        // move it on.
        Assert.Equal(page.Array("participants")!.ToJson(), Clan(leader).Array("participants")!.ToJson());
        // From member to elder and to vice-leader. The third promotion would hand the clan to an
        // AI player, so it is refused.
        for (var i = 0; i < 2; i++)
            leader.Ask("memberClan", ("action", "promote"), ("player", first.Int("id")));
        Assert.Equal("bad_state", leader.Refused("memberClan", ("action", "promote"), ("player", first.Int("id"))));

        for (var i = 0; i < 15; i++)
        {
            var newcomer = Join(10);
            // Different addresses keep the limit for one household, tested below, from stopping
            // the newcomers.
            newcomer.Address = $"10.0.0.{i}";
            newcomer.Ask("joinClan", ("id", clan));
        }
        // Leader and newcomers make 16 people. With the nine AI players from before there would be
        // 25 members, so five of those have left to keep the clan at 20.
        Assert.Equal(20, Clan(leader).Array("participants")!.Count);
    }

    /// <summary>One player can create many accounts.</summary>
    [Fact]
    public void AHouseholdCannotFillAClan()
    {
        var (leader, clan) = Found();
        // All guests share the default address of a test player, so they count as one household.
        TestPlayer[] guests = [.. Enumerable.Range(0, 11).Select(_ => Join(10))];
        foreach (var guest in guests[..10])
            guest.Ask("joinClan", ("id", clan));
        // Whoever leaves or is expelled still counts, but may come back.
        leader.Ask("memberClan", ("action", "kick"), ("player", IdOf(guests[0])));
        // Ten have joined from this address within the hour, and expelling one doesn't free a
        // place for the eleventh.
        Assert.Equal("too_often", guests[10].Refused("joinClan", ("id", clan)));
        // Whoever is already counted may return without being counted again.
        guests[0].Ask("joinClan", ("id", clan));
        var friend = Join(10);
        friend.Address = "10.0.0.1";
        friend.Ask("joinClan", ("id", clan));
        Clock.Skip(TimeSpan.FromHours(1));
        // After an hour the limit starts afresh, and the guest refused above gets in.
        guests[10].Ask("joinClan", ("id", clan));
    }

    /// <summary>Anybody can found hundreds of clans and never come back.</summary>
    [Fact]
    public void AbandonedClansTakeNeitherTimeNorAiPlayersFromOthers()
    {
        // None of these founders sends another request, so the clans have no people who are
        // active.
        for (var i = 0; i < 60; i++)
            Found($"Empty House {i}");
        var friend = Join(10);
        for (var i = 0; i < 20; i++)
        {
            Clock.Skip(TimeSpan.FromMinutes(31));
            friend.Ask("listClans", ("count", 6));
            // Every round settles exactly 50 of the more than 60 clans and marks them with the
            // current time, so the work of one request has a limit however many clans there are.
            Assert.Equal(50, Server.Db.Number("select count(*) from clan where settled = ?1", Server.Now));
        }
        var (early, _) = Found("Early Larks");
        Clock.Skip(TimeSpan.FromHours(6));
        // While the founders of the empty clans still count as recent, this clan gets no AI
        // members in six hours.
        Assert.Single(Clan(early).Array("participants")!);
        Clock.Skip(TimeSpan.FromDays(7));
        var (late, _) = Found("Late Larks");
        Clock.Skip(TimeSpan.FromHours(6));
        // A week later the same six hours are enough for ten members, because the abandoned clans
        // no longer take AI players.
        Assert.Equal(10, Clan(late).Array("participants")!.Count);
    }

    [Fact]
    public void APlayerFindsAiClansAndIsAdmitted()
    {
        var player = Join(10);
        var list = player.Ask("listClans", ("count", 6), ("rating", 0)).Array("clans")!;
        // With a rating of 0 the list offers at least four clans that demand none and have more
        // than five members.
        Assert.True(list.Count >= 4 && list.All(clan => clan.Int("minRating") == 0 && clan.Int("size") > 5));
        Assert.Equal("rating", player.Refused("joinClan", ("id", Find("Quiet Thunder"))));
        Server.Db.Run("update clan set min_rating = 0 where id = ?1", Find("Owls at Noon"));
        player.Ask("joinClan", ("id", Find("Owls at Noon")));
        // The player has applied and has no permissions yet. Five minutes later the AI members
        // have admitted him.
        Assert.Equal(0, player.Status.Object("clans").Int("permissions"));
        Clock.Skip(TimeSpan.FromMinutes(5));
        Assert.Equal(ClanRole.Member, RoleOf(player));
        var ladder = player.Ask("getClansLadder", ("cluster", "")).Array("ladder")!;
        Assert.Equal(16, ladder.Count);

        // Takes the first hit, so the name has to be distinctive enough to find the right clan.
        int Find(string name) => player.Ask("listClans", ("count", 6), ("name", name)).Array("clans").Object(0).Int("id");
    }

    [Fact]
    public void NamesOfAiPlayersAndTheirClansAreInThePlayersLanguage()
    {
        var player = Join(10);
        var english = player.Ask("getLadder", ("cluster", "1")).Array("ladder")!.Select(row => row.String("name")).ToList();
        player.Save(("ingameLang", "ru"));
        var russian = player.Ask("getLadder", ("cluster", "1")).Array("ladder")!.Select(row => row.String("name")).ToList();
        Assert.True(english.Count(name => name!.StartsWith("[AI] ")) > 100);
        // Compares the two lists position by position, by whether a name has the AI mark of its
        // language. Changing the language must not change who stands where.
        Assert.Equal(english.Select(name => name!.StartsWith("[AI] ")), russian.Select(name => name!.StartsWith("[ИИ] ")));

        // The search works with the name in the player's language and ignores case there too.
        var clan = player.Ask("listClans", ("count", 6), ("name", "рыцари РЕПЫ")).Array("clans").Object(0);
        Assert.Equal("Рыцари репы", clan.String("name"));
        player.Save(("ingameLang", "en"));
        Assert.Equal("Turnip Knights", player.Ask("getClan", ("id", clan.Int("id"))).String("name"));
        // Friends can play in different languages.
        Assert.Equal("Turnip Knights", player.Ask("listClans", ("count", 6), ("name", "рыцари РЕПЫ")).Array("clans").Object(0).String("name"));
    }

    /// <summary>
    /// Moves on in whole weeks until an event of this type is running, and doesn't move at all if
    /// it already is. It would not end for a type that never comes up.
    /// </summary>
    private void SkipTo(ChestClanType type)
    {
        while (ClanEvents.TypeOf(Server, ClanEvents.Current(Server)) != type)
            Clock.Skip(TimeSpan.FromDays(7));
    }

    /// <summary>
    /// With 16 victories the event for wins gives 15 × 3 = 45 stars, so the sixteenth brings
    /// nothing. In the event for kills, 16 × 7 would be 112, but 60 is the most that counts.
    /// </summary>
    [Theory]
    [InlineData(ChestClanType.StarsOnlineWin, 15 * 3)]
    [InlineData(ChestClanType.StarsOnlineKills, 60)]
    public void OnlyTheFirstLiveVictoriesBringTheClanStars(ChestClanType type, int stars)
    {
        var (leader, _) = Found();
        var enemy = Join(10);
        SkipTo(type);
        for (var i = 0; i < 16; i++)
        {
            var duel = Duels.Register(Server, IdOf(leader), IdOf(enemy), "duel", isLive: true);
            Clock.Skip(TimeSpan.FromSeconds(5));
            Duels.Settle(Server, duel, won: true, isRated: true, kills: 7, new());
        }
        Assert.Equal(stars, Member(leader, IdOf(leader)).Int("stars"));
    }

    /// <summary>Earns nine stars in a clan event that counts them, and returns its number.</summary>
    private int EarnStars(TestPlayer member)
    {
        member.Document["factions"] = JValue.FromJson("""[{"id": "Knights", "isCurrent": true}]""");
        SkipTo(ChestClanType.Stars);
        // Has to be read before the clock moves again, so that the number belongs to the event in
        // which the stars are saved.
        var running = Clan(member).Object("currentEvent").Int("id");
        member.Document["starsEarned"] = 9;
        member.Save();
        return running;
    }

    /// <summary>The server generates the chest, once, for contributors only.</summary>
    [Fact]
    public void AClanChestOpensOnceForEachContributor()
    {
        var (leader, clan) = Found();
        var late = Join(20);
        var running = EarnStars(leader);
        // Saving the same nine stars twice must not count them twice.
        leader.Save();
        Assert.Equal(9, Member(leader, IdOf(leader)).Int("stars"));
        // While the event is still running, its chest can't be opened, not even by a contributor.
        Assert.Equal("not_available", leader.Refused("reserveExchangeOperation", ("exchangeOperation", leader.Payload(Chest(running, 1)))));
        late.Ask("joinClan", ("id", clan));

        Clock.Skip(TimeSpan.FromDays(7));
        Assert.InRange(Clan(leader).Int("prevStars"), 300, 699);
        // He joined before the event ended but earned nothing in it. The leader's next request is
        // refused for another reason: `running + 1` is the event that has just begun.
        Assert.Equal("not_available", late.Refused("reserveExchangeOperation", ("exchangeOperation", late.Payload(Chest(running, 1)))));
        Assert.Equal("not_available", leader.Refused("reserveExchangeOperation", ("exchangeOperation", leader.Payload(Chest(running + 1, 1)))));
        // Type and timestamp come from the game, but the contents come from the server's reply.
        var contents = leader.Buy(Chest(running, 2)).Array("chestResult")!;
        Assert.Contains("diamonds", contents.Select(reward => reward.String("type")));
        Assert.Contains("unit", contents.Select(reward => reward.String("type")));
        // The timestamp is new, so this isn't a repeated order: the chest is closed for this event
        // and player.
        Assert.Equal("already_done", leader.Refused("reserveExchangeOperation", ("exchangeOperation", leader.Payload(Chest(running, 3)))));
    }

    /// <summary>
    /// After 30 days the chest is sent without any action. After 7 it still waits to be opened, and
    /// leaving the clan is what sends it.
    /// </summary>
    [Theory]
    [InlineData(30, false)]
    [InlineData(7, true)]
    public void AnUnopenedClanChestIsSentOnce(int daysAway, bool leaves)
    {
        var (leader, _) = Found();
        var running = EarnStars(leader);
        Clock.Skip(TimeSpan.FromDays(daysAway));
        Clan(leader);
        if (leaves)
        {
            Assert.Empty(Sent());
            leader.Ask("memberClan", ("action", "kick"), ("player", IdOf(leader)));
        }
        else
        {
            // The second read must not send another chest, which `Assert.Single` below would
            // reveal.
            Clan(leader);
            Assert.Equal("already_done", leader.Refused("reserveExchangeOperation", ("exchangeOperation", leader.Payload(Chest(running, 1)))));
        }
        Assert.True(Assert.Single(Sent()).Object("extra").Array("chestResults")!.Count > 1);

        // Asks for the parcels anew on every call, so it shows the state before and after the
        // player leaves.
        IEnumerable<JValue?> Sent() => leader.Ask("getParcels").Array("items")!.Where(parcel => parcel.String("reason") == "ClanChest");
    }

    private static JObject Chest(int id, int time) => new() { ["type"] = 10, ["timestamp"] = time, ["serverId"] = id, ["chestType"] = 5 };

    [Fact]
    public void AnAdvertisedClanIsListedFirstAndGetsMoreAiMembers()
    {
        var (leader, clan) = Found();
        Clock.Skip(TimeSpan.FromDays(1));
        // Ten members is where AI players stop joining a clan without an advertisement.
        Assert.Equal(10, Clan(leader).Array("participants")!.Count);
        // The price must match the current offer, so the made-up 5 is refused and the next order
        // takes its price from `getClanAdOffer`.
        Assert.Equal("wrong_price", leader.Refused("reserveExchangeOperation", ("exchangeOperation", leader.Payload(Ad(1, 5)))));
        Assert.True(leader.Buy(Ad(2, leader.Ask("getClanAdOffer").Int("diamondsCost"))).Bool("success"));
        // A second advertisement is refused while the first is still running, whatever it costs.
        Assert.Equal("not_allowed", leader.Refused("reserveExchangeOperation", ("exchangeOperation", leader.Payload(Ad(3, 30)))));
        Assert.Equal((true, 50), (Clan(leader).Bool("clanAdActive"), Clan(leader).Int("clanAdViews")));
        var searching = Join(10);
        for (var i = 0; i < 60; i++)
            Assert.Equal(clan, searching.Ask("listClans", ("count", 6), ("ad", 1)).Array("clans").Object(0).Int("id"));
        // The 60 searches come from one player and use up a single view of the 50.
        Assert.Equal(49, Clan(leader).Int("clanAdViews"));
        Clock.Skip(TimeSpan.FromDays(3));
        Assert.InRange(Clan(leader).Array("participants")!.Count, 14, 15);
        // After three days the advertisement has ended, but the members it brought are still
        // there.
        Assert.False(Clan(leader).Bool("clanAdActive"));

        static JObject Ad(int time, int diamonds) => new()
        {
            ["type"] = 27,
            ["timestamp"] = time,
            ["serverId"] = 1,
            ["cost"] = new GameCost(GameCurrency.Diamonds, diamonds).ToJson(),
        };
    }

    /// <summary>The diamonds arrive once, and the chat notice has the values of the payment.</summary>
    [Fact]
    public void BoughtDiamondsCanBeGivenOnlyToPeopleOfTheOwnClan()
    {
        var (giver, clan) = Found();
        var mate = Join(10);
        var stranger = Join(10);
        mate.Ask("joinClan", ("id", clan));
        // The second offer is used, which belongs to the product "gift_2" delivered below.
        var offer = giver.Ask("getClanGiftOffer").Array("offerData").Object(1)!;
        Assert.Equal("not_available", giver.Refused("armOffer", ("offer", offer.Int("id")), ("receiver", IdOf(stranger))));
        // A gift without a receiver is refused as well, just like one for a stranger or for an AI
        // member.
        Assert.Equal("not_available", giver.Refused("armOffer", ("offer", offer.Int("id"))));
        Clock.Skip(TimeSpan.FromMinutes(3));
        var aiPlayer = Clan(giver).Array("participants")!.First(member => member.Bool("isBot"));
        Assert.Equal("not_available", giver.Refused("armOffer", ("offer", offer.Int("id")), ("receiver", aiPlayer.Int("id"))));
        giver.Ask("armOffer", ("offer", offer.Int("id")), ("receiver", IdOf(mate)));
        // Choosing the offer isn't enough: without a payment there is nothing to tell the clan.
        Assert.Equal("not_found", Tell());
        // Delivers the purchase directly, as if the store had confirmed it, in the name of the
        // giver. The receiver comes from the armed offer, since the call's form is empty.
        var call = new Call(Server, new Form(), Account.Find(Server, IdOf(giver)), "");
        Assert.NotNull(Payments.Deliver(call, Products.Find(call, "gift_2")!, "a token of the store"));
        var parcel = Assert.Single(mate.Ask("getParcels").Array("items")!, parcel => parcel.String("source") == "gift");
        Assert.Equal(33, parcel.Int("amount"));
        Assert.Null(Tell());
        // One payment allows one notice, so the second attempt finds nothing left to announce.
        Assert.Equal("not_found", Tell());
        // A game remembers the numbers of all its parcels.
        mate.Save(("consumedParcels", Enumerable.Range(1, 20_000).Select(id => (JValue)id).ToJArray()));
        // The list of 20,000 consumed numbers includes the gift's, and a list of that length must
        // still be accepted.
        Assert.Empty(mate.Ask("getParcels").Array("items")!);

        // The names and the amount of 999 are made up, to show that the notice doesn't depend on
        // what the game sends.
        string? Tell() => giver.TryAsk("postClanMessageGift", ("from", "Me"), ("to", "You"), ("amount", 999), ("clanId", clan));
    }

    [Fact]
    public void AnAdvertisementCanOnlyBeBoughtForOneself()
    {
        var clan = JoinClan(2);
        var ad = clan[0].Ask("getClanAdOffer").Array("offerData")![0].Int("id");
        // The opposite of the gift above: naming a receiver makes this offer unavailable, even if
        // he is in the same clan.
        Assert.Equal("not_available", clan[0].Refused("armOffer", ("offer", ad), ("receiver", IdOf(clan[1]))));
        clan[0].Ask("armOffer", ("offer", ad));
    }
}
