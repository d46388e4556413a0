/*
 * Runs methods of the map script one at a time and checks what they do to the player and the
 * events. A test first prepares the player, because Enter loads the scene from that state, then
 * starts a conversation or action and lets StoryWalker click through it until it ends. Events are
 * looked up only after Enter, since they belong to the loaded scene.
 */
namespace Hexbanner.Tests;

/// <summary>Tests single scenes of the campaign. The hero starts at the node of the scene.</summary>
public class StorySceneTests : SessionTest
{
    private static WorldMap map => WorldMap.current!;

    private static AdventureWorldMapScript Enter()
    {
        Scenes.Load("adventure");
        new StoryWalker().Stay(() => WorldMap.current is { mapControlsEnabled: true } && PopupBase.popupsCount == 0);
        return (AdventureWorldMapScript)map.script!;
    }

    /// <summary>
    /// Fails unless the node has exactly one event of this type.
    /// </summary>
    private static T EventAt<T>(string node) where T : NodeEvent => map.FindNode(node)!.events.Values.OfType<T>().Single();

    /// <summary>
    /// Mana is filled up to its maximum, but here by no more than 15: 3 missing bring 3, while 20
    /// missing bring 15.
    /// </summary>
    [Theory]
    [InlineData(3, 3)]
    [InlineData(20, 15)]
    public void FishingGivesGoodsAndRestoresMana(int missing, int brought)
    {
        player.level = 30;
        player.runes = player.GetMaxRunes() - missing;
        var (script, water) = (Enter(), EventAt<FishEvent>("1_5_s1"));
        script.FishConfigure(water);
        // A fixed catch makes the gold predictable: this one fish brings 170.
        water.fishData!.items = [new("fish", 1, 0)];
        var (gold, runes) = (player.gold, player.runes);
        var fishing = script.StartCoroutine(script.FishAction(water));
        new StoryWalker().Stay(() => fishing.isDone);
        Assert.Equal((gold + 170, runes + brought, false), (player.gold, player.runes, water.isUnlocked));
        Assert.Equal(6, (water.unlockTimeUtc - Clock.utcNow).TotalHours, 0.1);
    }

    [Fact]
    public void DecliningToFishChangesNothing()
    {
        var (script, water) = (Enter(), EventAt<FishEvent>("1_5_s1"));
        script.FishConfigure(water);
        var before = (player.gold, player.runes);
        var fishing = script.StartCoroutine(script.FishAction(water));
        Prompts.Answer(yes: false);
        Assert.Equal((before, true, true), ((player.gold, player.runes), water.isUnlocked, fishing.isDone));
    }

    /// <summary>
    /// The price is 200: exactly that leaves 0, while 199 is one short and stays untouched.
    /// </summary>
    [Theory]
    [InlineData(200, 0, true)]
    [InlineData(199, 199, false)]
    public void PayingThePrisonersDebtsFreesHim(int gold, int left, bool isFreed)
    {
        player.SpendGold(player.gold);
        player.AddGold(gold);
        var (script, prison) = (Enter(), EventAt<PrisonEvent>("1_4_s1"));
        var talk = script.StartCoroutine(script.ChatC1M4Prison(prison));
        new StoryWalker().Stay(() => talk.isDone);
        Assert.Equal((left, isFreed), (player.gold, !player.chestPrison.isAvailable));
    }

    [Fact]
    public void TheHarbourIsClosedWhileNoIslandIsAvailable()
    {
        // The hero stands at 1_1 and came from 1, so being sent back ends at 1.
        player.worldMapData = (JObject)JValue.FromJson("""
            {"heroNode":"1_1","heroNodePrev":"1","nodes":{"1":{"enabled":true},"1_1":{"enabled":true}}}
            """)!;
        var script = Enter();
        var talk = script.StartCoroutine(script.ChatComingSoonFinal());
        new StoryWalker().Stay(() => talk.isDone && !map.isMoving);
        Assert.Equal("1", map.hero.node.name);
    }

    [Fact]
    public void AChallengeHeroHasThePlayersSpellsAndThoseOfTheChallenge()
    {
        player.level = 23;
        player.AddSpellNew("Fire.Arrow", 1, SpellSource.Local);
        var (script, challenge) = (Enter(), new GameObject("Challenge").AddComponent<ChallengeHeroEvent>(it => it.node = map.hero.node));
        script.ChallengeHeroAcademy(challenge);
        var spells = challenge.challengeHeroData!.spell!;
        // The hero must get the player's own spell object, not an equal one, and no second spell
        // of that name.
        Assert.Same(player.GetAvailableSpellNew("Fire.Arrow"), spells.Single(spell => spell.name == "Fire.Arrow"));
        Assert.Equal(6, spells.DistinctBy(spell => spell.name).Count());
        // The second challenge is set up on the same event, and Single fails if Poison is then
        // listed twice.
        script.ChallengeHeroRogues(challenge);
        Assert.Equal(2, challenge.challengeHeroData.spell!.Single(spell => spell.name == "Mystics.Poison").level);
    }

    [Fact]
    public void TheRegionTitleIsShownOnceAndNotAfterBattles()
    {
        // ToArray makes the three visits run in this order. The second visit to 1_1 shows no title
        // because the first already did; 2_5 lies in another region.
        var entered = ((string[])["1_1", "1_1", "2_5"]).Select(FindTitleShownAt).ToArray();
        string?[] expected = [Localization.GetMessage("WorldMap.Region.vale"), null, Localization.GetMessage("WorldMap.Region.inkwell")];
        Assert.Equal((IEnumerable<string?>)expected, entered);
    }

    /// <summary>Enters the map with the hero on the given node, and returns the region title shown within some seconds.</summary>
    private static string? FindTitleShownAt(string node)
    {
        player.worldMapData["heroNode"] = node;
        player.worldMapData.EnsureObject("nodes").EnsureObject(node)!["enabled"] = true;
        Scenes.Load("adventure");
        var (end, shown) = (Time.now + 8, (string?)null);
        new StoryWalker().Stay(() =>
        {
            // A title that is still fully transparent doesn't count. The last one seen is kept
            // until the eight seconds are over.
            if (EngineObject.FindObjectOfType<RegionTitle>() is { opacityController.opacity: > 0 } title)
                shown = title.label.text;
            return Time.now > end;
        });
        return shown;
    }
}
