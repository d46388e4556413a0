/*
 * Drives node events through taps on a small map and checks the hero's position, the enabled nodes
 * and the saved record. Each test builds its map with Enter, which puts the event on node "b" and
 * attaches a TestStory whose routines are called by name. Arrive or RunSeconds must follow a tap,
 * because movement and events run over several frames. The shop tests read their results with
 * Offer from the event's record, so they cover what is stored and not just what the popup shows.
 */
using System.Collections;

namespace Hexbanner.Tests;

public class NodeEventTests : NodeEventTest
{
    [Fact]
    public void AMessageEnablesTheNextNodes()
    {
        // The leading null checks that an empty entry in enableNodes doesn't stop the entries
        // after it. Two parents up from the event is the container in which "c" is found.
        var message = Enter<MessageEvent>(it => (it.text, it.onComplete, it.enableNodes) =
            ("Mind the gap", "Tell", [null, it.gameObject.transform.parent!.parent!.Find("c")!.gameObject.GetComponent<Node>()]));
        Tap("b");
        var alert = Popup<AlertPopup>();
        // While the alert is open, "c" must still be disabled; closing the alert is what completes
        // the event.
        Assert.Equal(("Mind the gap", false), (alert.message, this["c"].isEnabled));
        alert.Close();
        RunSeconds(1);
        Assert.Equal((false, true, 1), (message.isEnabled, this["c"].isEnabled, calls.Count));
    }

    /// <summary>
    /// A completed event leaves the hero on "b" and is disabled. A cancelled one puts him back on
    /// "a" and stays enabled, so it can be entered again.
    /// </summary>
    [Theory]
    [InlineData(false, "b", false)]
    [InlineData(true, "a", true)]
    public void ARoutineCanCancelItsEvent(bool isCancelled, string hero, bool stays)
    {
        var custom = Enter<CustomEvent>(it => it.onFire = "Tell", Tell);
        Tap("b");
        RunSeconds(1);
        Arrive();
        Assert.Equal((hero, stays), (heroNode, custom.isEnabled));

        IEnumerator Tell(NodeEvent fired)
        {
            // Lets a frame pass first, so the cancellation comes while the event is already
            // running.
            yield return null;
            if (isCancelled)
                ((CustomEvent)fired).Cancel();
        }
    }

    [Fact]
    public void AnUnknownRoutineIsSkipped()
    {
        var custom = Enter<CustomEvent>(it => it.onFire = "Nowhere");
        Tap("b");
        RunSeconds(1);
        Arrive();
        Assert.False(custom.isEnabled);
        // A missing routine is logged as an error but doesn't keep the event from completing.
        Assert.Contains("Nowhere", TakeErrors());
    }

    [Fact]
    public void AnExceptionInAnEventUnlocksTheMapAgain()
    {
        // The event gets no challenge data, so the reported victory is consumed without being
        // counted, and entering the node logs an error. The walk back to "a" at the end proves
        // that the map accepts input again.
        var broken = Enter<ChallengeTreasureEvent>(it => it.isPassable = true);
        Report(true);
        HandOver();
        Assert.False(eventRecord.ContainsKey("notifications"));
        Tap("b");
        RunSeconds(1);
        Arrive();
        Assert.Equal(("b", 0), (heroNode, broken.numberBattle));
        Assert.Contains("No challenge data provided", TakeErrors());
        Tap("a");
        Arrive();
        Assert.Equal("a", heroNode);
    }

    [Fact]
    public void AForkDisablesTheRoadsThatWereNotChosen()
    {
        Enter("abc", "-xy", made =>
        {
            made.script = made.gameObject.AddComponent<TestStory>();
            var mark = new GameObject("Closed", NodeOf(made, "x").transform).AddComponent<VisualScript>(it => it.startEnabled = false);
            new GameObject("Fork", NodeOf(made, "b").transform).AddComponent<ForkEvent>(it => it.nodes =
            [
                new() { node = NodeOf(made, "c") },
                new() { node = NodeOf(made, "x"), visual = mark },
            ]);
        });
        Tap("b");
        // The fork stays the current event until a branch is chosen, so waiting for the hero alone
        // would not be enough.
        Assert.True(HeadlessHost.RunUntil(() => heroNode == "b" && NodeEvent.current != null, 500));
        Run(3);
        // This node is no branch of the fork.
        Tap("a");
        Run(5);
        Assert.NotNull(NodeEvent.current);
        Tap("c");
        RunSeconds(3);
        Arrive();
        // Choosing "c" disables the other branch "x" and turns on its visual, which started
        // disabled.
        Assert.Equal(("c", false, true), (heroNode, this["x"].isEnabled, this["x"].FindScript("Closed")!.isEnabled));
    }

    [Fact]
    public void AShopRemembersItsRemainingGoods()
    {
        player.AddGold(100_000);
        player.AddUnits(CreatureMetadata.Find("Footman")!, 3);
        Sell(out var shop);
        var popup = Popup<CreaturesShopPopup>();
        var owned = player.GetAvaliableUnit("Footman")!.amount;
        var slots = popup.refillSlots.gameObject.GetComponentsInChildren<CreaturesShopUnitSlot>();
        slots[0].button.DoTap();
        Assert.Equal(owned + 1, player.GetAvaliableUnit("Footman")!.amount);
        Assert.Equal(("Footman", 2, 1), Offer(0));
        slots[0].button.DoTap();
        // This third click finds nothing left: the stock was 2, so the player ends with two more
        // units, not three.
        slots[0].button.DoTap();
        Assert.Equal((owned + 2, true), (player.GetAvaliableUnit("Footman")!.amount, shop.isEmptyShop));
        popup.closeButton.DoTap();
        RunSeconds(1);
        Save(isLocalSave: true);
        Restart();
        player.isOnline = true;
        Sell(out shop);
        Popup<CreaturesShopPopup>();
        // The same shop is set up again with a startAmount of 2, but the saved amount of 0 wins,
        // so a restart doesn't refill it.
        Assert.Equal((("Footman", 2, 0), true), (Offer(0), shop.isEmptyShop));

        void Sell(out ShopEvent opened)
        {
            opened = Enter<ShopEvent>(it => (it.isPassable, it.creatures) = (true,
                [new() { faction = CreatureFaction.Knights, creature = [new() { creatureName = "Footman", startAmount = 2 }] }, new()]));
            Tap("b");
        }
    }

    [Fact]
    public void AShopOffersOnlyGoodsThePlayerCanUse()
    {
        var kinds = player.unitsAvailable.Select(unit => unit.name).ToList();
        var shop = Enter<ShopEventCustom>(it => it.leadership = 100);
        Tap("b");
        Popup<CreaturesShopPopup>();
        shop.RefreshState();
        // The amount is a whole-number division: a leadership of 30 would give 100 / 30 = 3 units.
        // Slots beyond the player's kinds must be stored as empty, with null and zeros.
        for (var i = 0; i < 5; i++)
            Assert.Equal(
                i < kinds.Count ? (kinds[i], 100 / CreatureMetadata.Find(kinds[i])!.leadership, 100 / CreatureMetadata.Find(kinds[i])!.leadership) : (null, 0, 0),
                Offer(i));
    }

    private (string?, int, int) Offer(int slot)
    {
        var offer = eventRecord.Object("creatureShopEvent").Array("array").Object(slot);
        return (offer.String("name"), offer.Int("startAmount"), offer.Int("amount"));
    }
}
