/*
 * Sends unsuitable values to each action and each exchange operation that Features.All knows, so
 * that new ones are tested as soon as they are registered there. Both theories build a form and
 * pass it to Check, which accepts any reply or error code but "server_error", and then searches
 * the log for failures.
 */
namespace Hexbanner.Server.Tests;

/// <summary>Whatever a client sends, it gets an error code or a reply, and never an exception of the server.</summary>
public class BadInputTests : ServerTest
{
    /// <summary>
    /// Names of form fields, sent all at once to each action; one that an action reads but that is
    /// missing here is tested only as absent.
    /// </summary>
    private static readonly string[] fields =
    [
        "id", "type", "level", "item", "offer", "receiver", "random", "cluster", "army", "mode", "eventId", "clanId", "clanDuelId", "enemy",
        "enemyLossFactor", "kills", "onlineLoss", "arena", "hunt", "complexity", "count", "name", "rating", "language", "ad", "description",
        "premoderate", "action", "player", "from", "to", "extraIds", "body", "amount", "itemId", "cost", "ids", "email", "password",
        "nickname", "regType", "token", "oldSession", "faction", "data", "packed", "extra", "consumedParcels", "offersAccepted",
        "offersRejected", "ingameLang", "exchangeOperation", "openingCity", "locale", "shows", "campaignParams", "raidbossArmy", "eventType",
        "duelsBattleMode", "duelsBattleSide", "userId", "i", "VKtoken", "FBtoken", "authToken", "googleToken",
    ];

    /// <summary>
    /// Among them are numbers just above 32 bits, above 64 bits and above the range of a double,
    /// JSON of the wrong kind, and half of a surrogate pair.
    /// </summary>
    private static readonly string[] values =
        ["", " ", "-1", "0", "1", "99999999999999999999", "2147483648", "1e999", "abc", "null", "[]", "{}", "[null]", "'; drop table account", "\0\uD800"];

    public static TheoryData<string> actions => [.. Features.All.Actions.Keys];

    public static TheoryData<int> operations => [.. Features.All.Operations.Keys];

    [Theory]
    [MemberData(nameof(actions))]
    public void NoActionThrowsForInvalidInput(string action)
    {
        foreach (var value in values)
        {
            // A new player for each value, since the previous form may have changed the account.
            var player = Join(30);
            Check(player, action, [.. fields.Select(field => (field, (object)value))]);
            // The same action without any field.
            Check(player, action, []);
        }
    }

    [Theory]
    [MemberData(nameof(operations))]
    public void NoOperationThrowsForInvalidOrders(int type)
    {
        var player = Join(30);
        string[] keys = ["timestamp", "serverId", "item", "unitId", "cost", "chestType", "results", "offerId", "count", "level"];
        JValue?[] bad = [null, "", "x", -1, long.MaxValue, 1.5, new JArray { null! }, new JObject(), JValue.FromJson("""[{"type": "unit"}]""")];
        // A handler may stop at the first bad key, which would hide the later ones. So each key is
        // spared once: "timestamp" and "serverId" then keep their valid numbers, and another key,
        // such as "item", is absent. The type stays valid, or the order wouldn't reach its
        // operation. That makes 9 * 10 = 90 orders for each type.
        foreach (var value in bad)
            foreach (var spared in keys)
            {
                var order = new JObject { ["type"] = type, ["timestamp"] = 5, ["serverId"] = 1 };
                foreach (var key in keys.Where(key => key != spared))
                    order[key] = value;
                // An order can arrive by itself or within a saved document, so both ways are
                // tried.
                Check(player, "reserveExchangeOperation", [("exchangeOperation", player.Payload(order))]);
                player.Document["exchangeOperations"] = new JArray { order };
                Check(player, "save", [("data", player.Payload(player.Document))]);
            }
    }

    private void Check(TestPlayer player, string action, (string, object)[] form)
    {
        Assert.NotEqual("server_error", player.TryAsk(action, form));
        // A value of a wrong type is the client's fault, and only noted.
        Assert.DoesNotContain("failed", TakeErrors(), StringComparison.Ordinal);
    }
}
