/*
 * Runs battle actions that hit several tiles (waves, splashes, patterns, lightning, flights) on
 * the small field and checks who loses how much. Most tests place stacks, build an action with
 * Make or Give, and compare the text from Use with lines such as "2,1 -10": the tile and the
 * change in hit points of the stack there. Since a stack is 10 creatures with 10 hit points each,
 * Damage(1) costs its victim 10 and no loss exceeds 100. Random numbers are fixed where a choice
 * matters, so the order in which an action draws them is part of what is tested.
 */
namespace Hexbanner.Tests;

public class WaveTests : ActionTest
{
    private const string Everywhere = "1,0 2,0 0,1 3,1 4,1 1,2 2,2 3,2";

    private T Make<T>(Action<T> set) where T : CreatureAction, new() => Give("1,1", set);

    /// <summary>
    /// The data is static, but an action needs the scene of the running test. Each row therefore
    /// holds a function that receives the test instance and builds the action only then. Expected
    /// changes are listed row by row of the field, and an empty text means that nobody was hurt.
    /// </summary>
    public static TheoryData<string, Func<WaveTests, CreatureAction>, string, string> waves => new()
    {
        {
            "everybody next to the owner",
            test => test.Make<ActionWave>(made => made.damage = Damage(1)),
            "1,1", "1,0 -10; 0,1 -10; 1,2 -10; 2,2 -10"
        },
        {
            "two rings around an empty tile",
            test => test.Make<ActionWave>(made => (made.damage, made.radius) = (Damage(1), 2)),
            "2,1", "1,0 -10; 2,0 -10; 0,1 -10; 3,1 -10; 4,1 -10; 1,2 -10; 2,2 -10; 3,2 -10"
        },
        { "nothing defined", test => test.Make<ActionWave>(made => made.radius = 2), "2,1", "" },
        {
            "splash",
            test => test.Make<ActionWaveSplash>(made => (made.damage, made.splashDamage) = (Damage(2), Damage(1))),
            "3,1", "2,0 -10; 3,1 -20; 4,1 -10; 3,2 -10"
        },
        {
            "no target, no splash",
            test => test.Make<ActionWaveSplash>(made => (made.damage, made.splashDamage) = (Damage(2), Damage(1))),
            "2,1", ""
        },
        {
            "a pattern over the edge",
            test => test.Make<ActionArea>(made =>
            {
                // Tiles are offsets from the target, so at 4,1 they mean 4,1 itself, 5,1 beyond
                // the right edge, and 3,1. The missing tile is skipped without spoiling the other
                // two hits.
                made.tiles = [new(), new() { x = 1 }, new() { x = -1 }];
                made.damage = Damage(1);
                made.affectedTargets = ActionTargetType.Enemy;
            }),
            "4,1", "3,1 -10; 4,1 -10"
        },
        {
            "a pattern for nobody",
            test => test.Make<ActionArea>(made => (made.tiles, made.damage) = ([new()], Damage(1))), "4,1", ""
        },
        {
            "landing among enemies",
            test => test.Make<ActionTeleportWave>(made =>
            {
                // The wave spreads from the landing tile 2,1, not from the start at 1,1. The
                // enemies at 0,1 and 1,2 are next to the start only and stay unhurt.
                made.damage = Damage(1);
                made.targeting = made.gameObject.AddComponent<ActionTargetingRanged>();
            }),
            "2,1", "1,0 -10; 2,0 -10; 3,1 -10; 2,2 -10; 3,2 -10"
        },
        {
            "no place to land",
            test => test.Make<ActionTeleportWave>(made =>
            {
                // An enemy occupies 2,2, so the owner can't land there, and without a landing
                // there is no wave either.
                made.damage = Damage(1);
                made.targeting = made.gameObject.AddComponent<ActionTargetingRanged>();
            }),
            "2,2", ""
        },
    };

    [Theory, MemberData(nameof(waves))]
    public void EachAreaActionHitsItsSpecificTargets(
        string kind, Func<WaveTests, CreatureAction> make, string target, string changes)
    {
        PutEnemies(Everywhere);
        // The kind is compared with itself only to make a failure show which row it belongs to.
        Assert.Equal((kind, changes), (kind, Use(make(this), target)));
    }

    [Fact]
    public void AWaveHitsNearerTilesFirst()
    {
        // Six tiles at distance 1 would surround the centre, but 1,0 lies on the upper edge, so
        // four remain before the second ring starts with 3,0. The centre is not in the list, which
        // is why radius 0 gives an empty one.
        var tiles = Wave.Around(Tile(1, 0), 2).Select(Name);
        Assert.Equal("2,0 2,1 1,1 0,0 3,0 3,1 3,2 2,2 1,2 0,1", string.Join(' ', tiles));
        Assert.Empty(Wave.Around(Tile(1, 0), 0));
    }

    [Fact]
    public void ASummonedStackIsHitLikeItsSummoner()
    {
        PutEnemies("3,3");
        PutFriends("2,1 0,1");
        // The stack at 2,1 stands on the friendly side, but its patron is the enemy at 3,3. The
        // wave hits it for that reason, while the ordinary friend at 0,1 is spared; the patron
        // itself is out of reach.
        Tile(2, 1).creature!.patron = Tile(3, 3).creature;
        Assert.Equal("2,1 -10", Use(Make<ActionWave>(made => made.damage = Damage(1)), "1,1"));
    }

    [Theory]
    [InlineData(2, true)]
    [InlineData(3, false)]
    public void AFearWaveFrightensLowLevelEnemies(int level, bool isFeared)
    {
        PutEnemies("2,1");
        var victim = Tile(2, 1).creature!;
        victim.creature.metadata.level = level;
        scene.currentStack = victim;
        Use(Make<ActionWaveFear>(made => (made.damage, made.maxFearLevel) = (Damage(1), 2)), "1,1");
        // The limit of 2 is inclusive: a victim of level 2 flees from the owner at 1,1 to 3,1, one
        // of level 3 stays.
        Assert.Equal(isFeared ? "3,1" : "2,1", Name(victim.tile));
    }

    /// <summary>
    /// A tile is hit when its own animation or the main one fires the event, at the latest when both have finished.
    /// </summary>
    [Theory]
    [InlineData("x,x,hit", "", 2)]
    [InlineData("start,x,x,hit", "x,hit", 1)]
    [InlineData("start,x,hit", "x,x,x,hit", 2)]
    [InlineData("start", "x,x,x", 3)]
    public void EachTileOfAnAreaIsHitAtItsOwnAnimationEvent(string mainEvents, string ownEvents, int frames)
    {
        PutEnemies("4,1");
        // Creates the sound manager before the frames are counted.
        _ = QvSoundManager.current;
        Run(1);
        var action = Make<ActionArea>(made =>
        {
            (made.tiles, made.damage, made.affectedTargets) = ([new()], Damage(1), ActionTargetType.Enemy);
            // With "start,x,x,hit" and "x,hit", the tile's animation starts in the first frame and
            // fires one frame later, before the main one. With "start,x,hit" and "x,x,x,hit", the
            // main one is first, after two frames.
            made.actionAnimationEvent = "hit";
            made.perTargetAnimationTrigger = "start";
            made.actionAnimation = Clip.Make(mainEvents.Split(','));
            made.perTargetAnimation = Clip.Make(ownEvents.Split(','));
        });
        action.StartCoroutine(action.Logic(Tile(4, 1)));
        // The loop counts frames until the stack has lost a creature. The limit of 10 ends it if
        // the hit never comes.
        var passed = 0;
        for (; Tile(4, 1).creature!.count == 10 && passed < 10; passed++)
            Run(1);
        Assert.Equal(frames, passed);
    }

    /// <summary>Two friends are within range of the first jump; the random number selects the second one.</summary>
    [Theory]
    [InlineData(false, 3, "3,1 -30; 4,1 -10; 4,3 -20")]
    [InlineData(false, 30, "3,1 -100; 4,1 -10; 4,3 -20")]
    [InlineData(true, 30, "3,1 -100")]
    public void LightningJumpsBetweenStacksOfOneSide(bool stopOnKill, int first, string changes)
    {
        PutEnemies("3,1 4,1 4,3");
        PutFriends("3,2");
        var action = Make<ActionLightningBolt>(made =>
            (made.stopOnKill, made.damage) = (stopOnKill, [Damage(first), Damage(2), Damage(1)]));
        // Each hit also takes a random number for its damage.
        scene.random = new FixedRandom([0, 1, 0, 0, 0]);
        // The draws alternate between damage and choice: 0 for the hit on 3,1, 1 for the second
        // candidate 4,3, 0 for its damage, 0 for the remaining 4,1, 0 for its damage. The stack at
        // 3,2 belongs to the other side and is passed over. With stopOnKill, a deadly first hit
        // ends the chain.
        Assert.Equal(changes, Use(action, "3,1"));
    }

    /// <summary>The stack returns to its own side when it falls, but the lightning doesn't.</summary>
    [Fact]
    public void LightningThatKillsAControlledStackSparesItsOwnSide()
    {
        PutFriends("3,1 3,2");
        PutEnemies("4,1");
        var controlled = At("3,1").creature!;
        scene.AddEffect(new GameObject("Control").AddComponent<ControlEffect>(), theirs, controlled, 1, null);
        var action = Make<ActionLightningBolt>(made => made.damage = [Damage(30), Damage(2)]);
        scene.random = new FixedRandom([0, 0, 0]);
        // While controlled, 3,1 counts as one of theirs, so the next jump goes to 4,1. If the side
        // were read after the death, 3,2 would be hit instead.
        Assert.Equal("3,1 -100; 4,1 -20", Use(action, "3,1"));
    }

    /// <summary>The victims depend on the tiles, not on where the figure is when the animation fires its events.</summary>
    [Fact]
    public void AFlyingDragonHitsTheEnemiesBelowIt()
    {
        PutEnemies("2,1 4,1 2,2");
        PutFriends("3,2");
        var action = Give<ActionTeleportDragonBlack>("0,1", made =>
        {
            made.damage = Damage(1);
            made.targeting = made.gameObject.AddComponent<ActionTargetingRanged>();
        });
        // Only 2,1 lies between 0,1 and 3,1. The enemy at 4,1 is beyond the landing tile and 2,2
        // is beside the path.
        Assert.Equal("2,1 -10", Use(action, "3,1"));
        Assert.Equal("3,1", Name(action.owner!.tile));

        action.actionAnimation = Clip.Make("hit", "hit", "hit");
        action.actionAnimationEvent = "hit";
        action.allowMultipleApply = true;
        // The flight back crosses 2,1 again. Three events with allowMultipleApply still cost the
        // victim only 10.
        Assert.Equal("2,1 -10", Use(action, "1,1"));
        Assert.Equal("1,1", Name(action.owner.tile));
    }

    [Fact]
    public void AnImmobileStackCannotTeleport()
    {
        var action = Make<ActionTeleport>(made =>
            made.targeting = made.gameObject.AddComponent<ActionTargetingRanged>());
        // Shows that the action is available at first, so that the later refusal can only come
        // from the flag.
        Assert.True(action.IsAvailable());
        action.owner!.creature.attributes.AddFlag(CreatureAttributes.CantMove);
        action.owner.SetAttributesDirty();
        Assert.False(action.IsAvailable());
    }
}
