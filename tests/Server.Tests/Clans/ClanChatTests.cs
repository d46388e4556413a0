/*
 * Checks the clan chat and the exchange of resources and creatures that runs through it. A member
 * posts a request, others answer with orders built by `Give`, and the author collects with `Take`.
 * An order is first reserved with `Order` and takes effect with the next `Save`; the tests use the
 * gap between the two to let members collide. `Request` and `Chat` read the state back as a given
 * player sees it. Some values in the orders are deliberately wrong, to show that the server
 * answers with its own.
 */
namespace Hexbanner.Server.Tests;

public class ClanChatTests : ServerTest
{
    /// <summary>
    /// Gives each order of `Give` its own rising timestamp, so that two gifts with the same content
    /// remain different orders.
    /// </summary>
    private int orders;

    private static int IdOf(TestPlayer player) => player.Document.Int("userId");

    private static JObject Chat(TestPlayer player) => player.Ask("getClanMessages", ("from", 0));

    /// <summary>
    /// Type 2 is a request for resources and type 5 one for creatures. Null means that this player
    /// sees no such request any more, for instance because it was fulfilled and collected.
    /// </summary>
    private static JObject? Request(TestPlayer player, int type = 2, bool isSelf = true) => (JObject?)Chat(player).Array("messages")!.FirstOrDefault(
        message => message.Int("type") == type && message.Bool("isSelf") == isSelf && message.Bool("isVisible"));

    /// <summary>
    /// The `goldReward` of 9999 is what the game claims. The server has to answer with the gold it
    /// calculates itself.
    /// </summary>
    private JObject Give(long request, int amount, string thing = "iron") => new()
    {
        ["type"] = 1,
        ["timestamp"] = ++orders,
        ["serverId"] = request,
        ["resourceId"] = thing,
        ["resourceAmount"] = amount,
        ["goldReward"] = 9999,
    };

    /// <summary>
    /// Asks for 99 pieces of another resource on purpose. What the author gets must follow from the
    /// request, as the answer `iron` and 10 shows.
    /// </summary>
    private static JObject Take(long request) => new() { ["type"] = 2, ["serverId"] = request, ["resourceId"] = "seal_2", ["resourceAmount"] = 99 };

    private static string RefusedOrder(TestPlayer player, JObject order) =>
        player.Refused("reserveExchangeOperation", ("exchangeOperation", player.Payload(order)));

    [Fact]
    public void OnlyFullMembersReadAndWriteTheClanChat()
    {
        var clan = JoinClan(3);
        // The outer spaces are cut off, and the line break and the direction mark each become a
        // space, hence the two spaces before "at". The tag stays as plain text.
        clan[0].Ask("postClanMessage", ("body", "  <b>The raid\nstarts\u202E at eight. "), ("from", 0));
        var message = (JObject)Chat(clan[1]).Array("messages")![^1]!;
        Assert.Equal((0, "<b>The raid starts  at eight.", false), (message.Int("type"), message.String("body"), message.Bool("isSelf")));
        Assert.Equal(Server.Db.Text("select name from account where id = ?1", IdOf(clan[0])), message.String("author"));
        Assert.Equal(message.Long("id"), clan[1].Status.Object("clans").Long("maxIdMessages"));
        // `from` excludes the message it names, so asking from the latest one returns nothing.
        // `extraIds` brings back older messages that the game still shows.
        Assert.Empty(clan[2].Ask("getClanMessages", ("from", message.Long("id"))).Array("messages")!);
        Assert.Single(clan[2].Ask("getClanMessages", ("from", message.Long("id")), ("extraIds", new JArray { message.Long("id") })).Array("messages")!);

        Assert.Equal("invalid_input", clan[0].Refused("postClanMessage", ("body", " \n"), ("from", 0)));
        Assert.Equal("invalid_input", clan[0].Refused("postClanMessage", ("body", new string('a', 141)), ("from", 0)));
        // With the first message these four make five, and the sixth is refused. The two invalid
        // ones in between didn't count.
        for (var i = 0; i < 4; i++)
            clan[0].Ask("postClanMessage", ("body", "again"), ("from", 0));
        Assert.Equal("too_often", clan[0].Refused("postClanMessage", ("body", "again"), ("from", 0)));

        var stranger = Join(10);
        Assert.Equal("not_allowed", stranger.Refused("getClanMessages", ("from", 0)));
        Assert.Equal("not_allowed", stranger.Refused("postClanMessage", ("body", "Let me in"), ("from", 0)));
        // Entry 1 means that joining is only an application, and a candidate may not read the chat
        // yet.
        Server.Db.Run("update clan set entry = 1");
        stranger.Ask("joinClan", ("id", clan[0].Status.Object("clans").Int("id")));
        Assert.Equal("not_allowed", stranger.Refused("getClanMessages", ("from", 0)));
    }

    [Fact]
    public void NeitherNoticesNorTextsPushOutWhatAClanStillNeeds()
    {
        var clan = JoinClan(2);
        var id = clan[0].Status.Object("clans").Int("id");
        clan[0].Ask("postClanMessage", ("body", "The raid starts at eight."), ("from", 0));
        clan[0].Ask("clanSendResourceRequest", ("itemId", "iron"), ("from", 0));
        // Kinds of messages are limited separately: 110 notices leave the older text in place.
        for (var i = 0; i < 110; i++)
            ClanNews.Post(Server, id, $"Berit {i}", "Join");
        Assert.Contains(Chat(clan[1]).Array("messages")!, message => message.String("body") == "The raid starts at eight.");
        // The 210 texts would push out the request, which is older than all of them, if it counted
        // as one of them. More than 320 messages were posted in total, and 300 to 310 may remain.
        for (var i = 0; i < 210; i++)
            ClanMessages.Post(Server, id, ClanMessageKind.Text, ClanMember.Find(Server, IdOf(clan[1])), "Hello!");
        Assert.NotNull(Request(clan[0]));
        Assert.InRange(Chat(clan[1]).Array("messages")!.Count, 300, 310);
    }

    [Fact]
    public void WhoComesAndGoesFillsNoChat()
    {
        var clan = JoinClan(2);
        var stranger = Join(10);
        // A notice is stored as parts joined by "#", with the name first and the kind second, so
        // "Berit#Join" gives "Join".
        string[] Notices() => [.. Chat(clan[0]).Array("messages")!.Select(message => message.String("body")!.Split('#')[1])];
        void Visit()
        {
            stranger.Ask("joinClan", ("id", clan[0].Status.Object("clans").Int("id")));
            stranger.Ask("memberClan", ("action", "kick"), ("player", IdOf(stranger)));
        }
        for (var i = 0; i < 10; i++)
            Visit();
        // The first "Join" is the second member's. Ten visits of the stranger add just one "Join"
        // and one "Leave".
        Assert.Equal(["Join", "Join", "Leave"], Notices());
        // Whoever withdraws his application was never a member.
        Server.Db.Run("update clan set entry = 1");
        Visit();
        Assert.Equal(["Join", "Join", "Leave"], Notices());
    }

    [Fact]
    public void TwoMembersWhoGiveAtOnceCreateAndLoseNoResources()
    {
        var clan = JoinClan(5);
        var asking = clan[0];
        asking.Ask("clanSendResourceRequest", ("itemId", "iron"), ("from", 0));
        Assert.Equal("too_often", asking.Refused("clanSendResourceRequest", ("itemId", "wood"), ("from", 0)));
        Assert.Equal("rating", clan[1].Refused("clanSendResourceRequest", ("itemId", "seal_2"), ("from", 0)));
        // The refusals that follow cover, in order: the author himself, an outsider, another
        // resource, a negative amount, more than the four pieces a member may give, and collecting
        // while nothing was given.
        var id = Request(asking)!.Long("id");
        Assert.Equal("not_found", RefusedOrder(asking, Give(id, 1)));
        Assert.Equal("not_allowed", RefusedOrder(Join(10), Give(id, 1)));
        Assert.Equal("invalid_input", RefusedOrder(clan[1], Give(id, 1, "wood")));
        Assert.Equal("invalid_input", RefusedOrder(clan[1], Give(id, -1)));
        Assert.Equal("max_donated", RefusedOrder(clan[1], Give(id, 5)));
        Assert.Equal("request_completed", RefusedOrder(asking, Take(id)));

        // Gold: 4 pieces, worth 3 diamonds each, at 25 gold per diamond.
        Assert.Equal(4 * 3 * 25, clan[1].Order(Give(id, 4)).Int("goldReward"));
        clan[1].Save();
        // Eight of the ten pieces are given after this, four from each of two members.
        clan[2].Buy(Give(id, 4));
        Assert.Equal("max_donated", RefusedOrder(clan[2], Give(id, 1)));
        // Both reserve the last two pieces, which is allowed because reserving gives nothing yet.
        // The first to save completes the request; the second would make it twelve, so his whole
        // save is refused and he loses nothing.
        clan[3].Order(Give(id, 2));
        clan[4].Order(Give(id, 2));
        clan[3].Save();
        Assert.Equal("exchange_failed", clan[4].Refused("save", ("data", clan[4].Payload(clan[4].Document)), ("packed", "0")));
        Assert.Equal(10, Request(asking)!.Int("currentAmount"));

        var taken = asking.Order(Take(id));
        Assert.Equal(("iron", 10), (taken.String("resourceId"), taken.Int("resourceAmount")));
        // The answer to the save names the givers with their amounts, in the order in which they
        // gave.
        var answer = (JObject)asking.Save().Array("exchangeOperations")![0]!;
        Assert.Equal([4, 4, 2], answer.Object("extra").Array("donaters")!.Select(giver => giver.Int("donated")));
        Assert.Null(Request(asking));
        Assert.Equal("already_done", RefusedOrder(asking, Take(id)));
        // The 300 gold from above, counted for the giver when he saved.
        Assert.Equal(300, clan[1].Ask("getAskResources").Int("donation"));
    }

    /// <summary>
    /// The author collects once. What was given while he did so, what is given later, and what is left when he leaves the clan, arrives
    /// as a parcel.
    /// </summary>
    [Fact]
    public void ResourcesGivenToARequestAlwaysReachItsAuthor()
    {
        var clan = JoinClan(5);
        clan[0].Ask("clanSendResourceRequest", ("itemId", "iron"), ("from", 0));
        clan[1].Ask("clanSendResourceRequest", ("itemId", "wood"), ("from", 0));
        var iron = Request(clan[0])!.Long("id");
        var wood = Request(clan[1])!.Long("id");
        clan[1].Buy(Give(iron, 1));
        // One piece is there when the author orders. The next gift comes between his order and his
        // save, so its three pieces are not part of the order and must come as a parcel.
        Assert.Equal(1, clan[0].Order(Take(iron)).Int("resourceAmount"));
        clan[2].Buy(Give(iron, 3));
        clan[0].Save();
        Assert.Equal(("iron", 3), Parcel(clan[0]));

        // The others still see the request, and its author gets the rest when it is full.
        Assert.Equal((true, 4), (Request(clan[0])!.Bool("isTaken"), Request(clan[3], isSelf: false)!.Int("currentAmount")));
        Assert.Equal("already_done", RefusedOrder(clan[0], Take(iron)));
        // Now 1 + 3 + 4 = 8 of 10 pieces are given. The request isn't full, so the tick sends
        // nothing and the parcel of 3 is still the only one.
        clan[3].Buy(Give(iron, 4));
        Server.Tick();
        Assert.Equal(("iron", 3), Parcel(clan[0]));
        // The last two pieces fill the request, and the second parcel holds 4 + 2 = 6. Ticking
        // three times shows that it is sent once.
        clan[4].Buy(Give(iron, 2));
        for (var i = 0; i < 3; i++)
            Server.Tick();
        Assert.Equal(("iron", 6), Parcel(clan[0], 2));
        Assert.Equal("request_completed", RefusedOrder(clan[1], Give(iron, 1)));
        Assert.Null(Request(clan[0]));

        clan[2].Buy(Give(wood, 2, "wood"));
        // Leaving the clan closes the request, so the two pieces are sent at once and can't be
        // collected a second time.
        clan[0].Ask("memberClan", ("action", "kick"), ("player", IdOf(clan[1])));
        Assert.Equal(("wood", 2), Parcel(clan[1]));
        Assert.Equal("request_completed", RefusedOrder(clan[1], Take(wood)));

        // The last player leaves, so nobody can read a notice about it.
        foreach (var member in (int[])[2, 3, 4, 0])
            clan[member].Ask("memberClan", ("action", "kick"), ("player", IdOf(clan[member])));

        static (string?, int) Parcel(TestPlayer player, int number = 1)
        {
            // Expects the exact number of resource parcels, which catches duplicates, and returns
            // the latest one.
            var parcels = player.Ask("getParcels").Array("items")!.Where(item => item.Int("type") == (int)ParcelItemType.ItemResources).ToList();
            Assert.Equal(number, parcels.Count);
            return (parcels[^1].String("itemId"), parcels[^1].Int("amount"));
        }
    }

    [Fact]
    public void AiMembersRequestResourcesAndGiveThemToASinglePlayer()
    {
        var player = JoinClan(1)[0];
        player.Document["unitsAvailable"] = new JArray { new JObject { ["id"] = "Footman", ["amount"] = 30 } };
        player.Save();
        // AI players join a clan over time, so the single player needs a day before somebody can
        // answer him.
        Clock.Skip(TimeSpan.FromDays(1));
        Server.Db.Run("update account set rating = 500 where id = ?1", IdOf(player));
        player.Ask("clanSendResourceRequest", ("itemId", "leather_2"), ("from", 0));
        Clock.Skip(TimeSpan.FromMinutes(15));
        var chat = Chat(player).Array("messages")!;
        Assert.Equal(4, Request(player)!.Int("currentAmount"));
        Assert.DoesNotContain(chat, message => message.Int("type") == 0);
        // Reading must not itself create messages: with the clock standing still, a second read
        // returns the same chat.
        Assert.Equal(chat.ToJson(), Chat(player).Array("messages")!.ToJson());
        var open = chat.Where(message => message.Int("type") is 2 or 5 && !message.Bool("isSelf") && message.Bool("isVisible")).ToList();
        Assert.Equal(3, open.Count);

        // Of the limit for four hours, a single piece is left. It can be reset for diamonds, twice a day.
        Server.Db.Run("insert into clan_donation (request, account, is_creature, amount, made) values (0, ?1, 0, 15, ?2)", IdOf(player), Server.Now);
        var wish = open.First(message => message.Int("type") == 2);
        // The 15 pieces entered above and the one that is left make a limit of 16, so a gift of
        // two goes beyond it.
        var gift = Give(wish.Long("id"), 2, wish.String("resourceId")!);
        Assert.Equal("limit_reached", RefusedOrder(player, gift));
        // The game offers a cost of 1, and the server answers with its own price of 24.
        var release = player.Order(new JObject { ["type"] = 19, ["timestamp"] = 1, ["serverId"] = 1, ["cost"] = 1 });
        Assert.Equal(24, release.Int("cost"));
        player.Save();
        // The same order that was refused above now passes, since the reset took effect with the
        // save.
        player.Buy(gift);
    }

    [Fact]
    public void RequestingCreaturesCostsPointsAndGivingThemEarnsPoints()
    {
        var clan = JoinClan(2);
        var asking = clan[0];
        var giving = clan[1];
        Server.Db.Run("update account set rating = 500");
        giving.Document["unitsAvailable"] = new JArray { new JObject { ["id"] = "Footman", ["amount"] = 30 } };
        giving.Save();
        Assert.Equal("not_enough", asking.Refused("clanSendCreatureRequest", ("itemId", "Footman"), ("cost", 1), ("from", 0)));
        // Without this record the first request was refused as `not_enough`.
        Server.Db.Run("insert into record (account, name, period, value) values (?1, 'clanPoints', 0, ?2)", IdOf(asking), new JObject { ["points"] = 1500 });
        Assert.Equal("not_found", asking.Refused("clanSendCreatureRequest", ("itemId", "Nobody"), ("cost", 1), ("from", 0)));
        asking.Ask("clanSendCreatureRequest", ("itemId", "Footman"), ("cost", 1), ("from", 0));
        var reply = asking.Ask("getAskCreaturesConfiguration");
        // From 1500 points 500 are left, so the server charged 1000 and not the `cost` of 1 in the
        // request.
        Assert.Equal((500, 4), (reply.Object("extra").Int("donation"), reply.Array("data")!.Count));

        var id = Request(asking, type: 5)!.Long("id");
        Assert.InRange(giving.Order(new JObject { ["type"] = 12, ["timestamp"] = 1, ["serverId"] = id, ["creature"] = "Footman", ["amount"] = 1 })
            .Int("goldReward"), 10, 1000);
        giving.Save();
        Assert.InRange(giving.Ask("getAskResources").Int("donation"), 50, 5000);
        Assert.EndsWith("#Footman", Chat(asking).Array("messages")![^1].String("body"));
        // Names another creature and amount on purpose. The author gets what was given, one
        // Footman.
        var taken = asking.Order(new JObject { ["type"] = 13, ["serverId"] = id, ["creature"] = "Ogre", ["amount"] = 50 });
        Assert.Equal(("Footman", 1), (taken.String("creature"), taken.Int("amount")));
    }
}
