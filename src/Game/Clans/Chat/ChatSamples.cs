/*
 * Opens the clan chat and its two request popups with made-up data, one example for each state
 * worth seeing. Each example first prepares the clan and player through Begin, then spawns a popup
 * and gives it a canned reply under the name of a remote request. The replies must keep the field
 * names and the order of entries that the popups read.
 */
namespace Hexbanner;

/// <summary>Sample messages and requests for the examples of the clan chat.</summary>
internal static class ChatSamples
{
    /// <summary>
    /// Also the author of some samples, so that these carry the name under which the player is
    /// registered.
    /// </summary>
    private const string OwnName = "Faelar";

    private static void Begin()
    {
        ClanSamples.Begin(ClanRole.Member, ClanPermissions.Gameplay);
        SampleGame.Register(Player.current, OwnName, 500);
        Player.current.AddItemResource("iron", 12);
    }

    public static ClansPopupChat Open(JArray messages)
    {
        Begin();
        var popup = Popup.Spawn(Popup.Prototype<ClansPopupChat>());
        // Requests are allowed only with fewer than five messages: the empty chat and the one with
        // a single message allow them, the two long ones don't.
        SampleReplies.Give(popup, "getClanMessages", new JObject
        {
            ["now"] = Clock.utcNow,
            ["messages"] = messages,
            ["onlinePlayers"] = 4,
            ["canStartRaidbossBattle"] = false,
            ["canAskResources"] = messages.Count < 5,
            ["timeToAskResource"] = 14390,
        });
        return popup;
    }

    /// <param name="details">More fields of the message: the inside of a JSON object, without its braces.</param>
    private static JObject Make(int id, int type, string author, string body, string details = "") => new JObject
    {
        ["id"] = id,
        ["type"] = type,
        ["author"] = author,
        ["body"] = body,
        ["role"] = id % 5,
        ["timestamp"] = Clock.utcNow.AddMinutes(-7 * (20 - id)),
        ["expireTime"] = Clock.utcNow.AddHours(3),
    }.AppendExtra(JValue.FromJson("{" + details + "}") as JObject)!;

    /// <summary>
    /// The second argument is the number of a ClanMessageKind, and the form of the body depends on
    /// it: names separated by "#", JSON or plain text. Ids also set the age, 7 minutes for each
    /// step below 20: id 5 is 105 minutes old, id 12 is 56. Keep ids below 20, or the messages lie
    /// in the future.
    /// </summary>
    [Example("clan-chat")]
    private static void ShowChat() => Open(
    [
        Make(5, 6, "", "Mirelle#Gruk#Footman"),
        Make(6, 3, "Sanna", "", "\"isOver\": true, \"win\": true, \"enemy\": \"Gruk\""),
        Make(7, 7, "", "{\"from\": \"Mirelle\", \"to\": \"Gruk\", \"amount\": 33}"),
        Make(8, 4, "Borgan", "", "\"isOver\": true, \"battleWin\": true, \"startingPlayer\": \"Borgan the Unwashed\", \"connectingPlayer\": \"Sanna\""),
        Make(9, 1, "", "Gruk#Promote#Mirelle#3"),
        Make(10, 0, "Mirelle", "The raid starts at eight. Bring everyone who can hold a shield, and somebody who can hold two.", "\"skin\": \"KnightsAdept\""),
        Make(11, 0, "Gruk", "Gruk can hold <b>two</b>.", "\"skin\": \"OrcsCommon\""),
        Make(12, 0, OwnName, "Then we are already one ahead.", "\"skin\": \"ElvesCommon\""),
    ]);

    /// <summary>
    /// Covers creature requests, duels, resource requests and raids, with entries from others as
    /// well as ones marked "isSelf".
    /// </summary>
    [Example("clan-chat-requests")]
    private static void ShowRequests() => Open(
    [
        Make(13, 5, "Yara", "", "\"resourceId\": \"Footman\", \"totalAmount\": 8, \"currentAmount\": 3"),
        Make(14, 3, "Sanna", "", "\"authorRank\": 640, \"mode\": 0"),
        Make(15, 2, "Borgan the Unwashed", "", "\"resourceId\": \"iron\", \"totalAmount\": 10, \"currentAmount\": 6, \"limit\": 4"),
        Make(16, 4, "Osric", "", "\"level\": 21, \"complexity\": 1, \"army\": [\"Ogre\", \"Goblin\"]"),
        Make(17, 2, "", "", "\"resourceId\": \"wood\", \"totalAmount\": 10, \"currentAmount\": 7, \"isSelf\": true"),
        Make(18, 5, "", "", "\"resourceId\": \"Wulf\", \"totalAmount\": 8, \"currentAmount\": 2, \"isSelf\": true, \"isTaken\": true"),
        Make(19, 3, OwnName, "", "\"mode\": 1, \"isSelf\": true"),
    ]);

    [Example("clan-chat-empty")]
    private static void ShowEmpty() => Open([]);

    [Example("clan-chat-write")]
    private static void ShowWriting()
    {
        var popup = Open([Make(10, 0, "Mirelle", "Anybody here?")]);
        // Set only after Open has returned, so it takes effect only on code that reads it later.
        popup.opensInput = true;
    }

    [Example("clan-ask")]
    private static void ShowAsk()
    {
        Begin();
        var items = new JArray();
        string[] ids = ["iron", "leather", "thread", "wood", "cloth", "powder", "paint", "seal", "creature_request", "powder_2", "leather_2", "thread_2",
            "wood_2", "iron_2", "crystal_2", "cloth_2", "paint_2", "seal_2"];
        // Built from last to first, because ClansAskResourcesPopup reverses the list; the tiles
        // then appear in the order of ids.
        for (var i = ids.Length - 1; i >= 0; i--)
        {
            // Indices 0 to 4 go to row 0, 5 to 8 to row 1, 9 to 13 to row 2 and 14 to 17 to row 3.
            // An id inserted in the middle shifts the later ones.
            var row = i < 5 ? 0 : i < 9 ? 1 : i < 14 ? 2 : 3;
            // From row 0 to row 3 the amounts are 10, 8, 6, 4 and the needed ratings 0, 400, 800,
            // 1200.
            items.Add(new JObject { ["id"] = ids[i], ["resId"] = ids[i], ["amount"] = 10 - 2 * row, ["rating"] = 400 * row, ["row"] = row });
        }
        SampleReplies.Give(
            Popup.Spawn(Popup.Prototype<ClansAskResourcesPopup>()), "getAskResources", new JObject { ["items"] = items, ["donation"] = 1250 });
    }

    [Example("clan-ask-creatures")]
    private static void ShowAskCreatures()
    {
        Begin();
        // Changed before the reply is given, since the tiles compare the owned amounts with the
        // player's limit when they are filled. The first unit keeps its amount.
        foreach (var unit in Player.current.unitsAvailable.Skip(1))
            unit.amount /= 2;
        // Here the points stand under "extra", unlike in the reply for resources. With these
        // numbers a common creature that costs 80 needs 1000 points, the minimum, and one that
        // costs 150 needs 1500.
        SampleReplies.Give(Popup.Spawn(Popup.Prototype<ClansAskCreaturesPopup>()), "getAskCreaturesConfiguration", (JObject)JValue.FromJson(
            """
            {
                "extra": {"donation": 1250},
                "data": [
                    {"rareness": "Common", "requestFactor": 10, "minimalPoints": 1000, "totalAmount": 8},
                    {"rareness": "Rare", "requestFactor": 5, "minimalPoints": 500, "totalAmount": 4},
                    {"rareness": "Elite", "requestFactor": 2.5, "minimalPoints": 250, "totalAmount": 2}
                ]
            }
            """)!);
    }
}
