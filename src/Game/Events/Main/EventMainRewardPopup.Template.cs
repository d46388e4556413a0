/*
 * Lays out the chest popup and provides two examples, one with a super prize and one without. The
 * re-roll controls share one node, which starts hidden and appears after the slots were shown, if
 * a re-roll is possible.
 */
namespace Hexbanner;

public sealed partial class EventMainRewardPopup
{
    [Template("Popups/EventMainRewardPopup")]
    private static EventMainRewardPopup Template() => Kit.Popup<EventMainRewardPopup>((it, at) =>
    {
        // Fill comes first and supplies the common chest controls; the rest is added on top.
        Fill(it, at, slotsY: 160);
        it._superRewardLabel = Kit.Label(at, "", 0, 278, TextLook.Button, 25);
        var other = Kit.Group(at, "other");
        it._rerollOpacity = Kit.Node(other);
        it._rerollLabel = Kit.Label(other, "", 0, -272, TextLook.Button, 23);
        // Gold has its own node because a re-roll may cost diamonds only. ShowPrices then hides
        // this button alone.
        it.goldNode = Kit.Node(Kit.Group(other, "gold", -330, -336));
        it._buttonGold = Kit.PriceButton(it.goldNode.transform, "EventMainRewardPopup.Another", ButtonLook.Info);
        it._buttonDiamonds = Kit.PriceButton(other, "EventMainRewardPopup.Another", ButtonLook.Info).At(330, -336);
    });

    /// <summary>
    /// With 1 attempt the diamond price is 20 + 1 * 10 = 30.
    /// </summary>
    [Example("event-main-reward")]
    private static void Show() => Show("""
        {
            "eventId": 12, "totalStages": 4, "currentStage": 2, "type": 1, "creature": "ThiefKing", "creatureNum": 3, "creatureChance": 8,
            "attempts": 1, "guarantee": 6, "diamondsBase": 20, "diamondsStep": 10, "goldCoeff": 2
        }
        """);

    /// <summary>
    /// Attempts of -1 keep the re-roll hidden, so no prices are given.
    /// </summary>
    [Example("event-main-reward-plain")]
    private static void ShowPlain() => Show("""{"eventId": 12, "totalStages": 4, "currentStage": 2, "type": 0, "attempts": -1}""");

    private static void Show(string extra)
    {
        ExampleGround.Show();
        SampleGame.Open(player);
        var popup = Spawn(Prototype<EventMainRewardPopup>());
        SampleReplies.Give(popup, "getMainEventRewardSlots", new JObject
        {
            ["result"] = new JObject
            {
                ["slots"] = JValue.FromJson("""
                    [
                        {"type": "unit", "unit": {"id": "ThiefKing", "count": 3, "special": true}}, {"type": "gold", "gold": 4500},
                        {"type": "itemResource", "resource": {"id": "powder", "count": 3}}, {"type": "diamonds", "diamonds": 25}
                    ]
                    """),
                ["extra"] = JValue.FromJson(extra),
            },
        });
    }
}
