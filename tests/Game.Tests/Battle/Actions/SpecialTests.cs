/*
 * Runs single special actions on a small battlefield and compares what they change there. Make
 * puts a stack on a tile and gives it the action under test with a reach of one to four steps. The
 * test then places other stacks and objects, calls Use and compares the report it returns, a text
 * of tiles and hit point changes. Positions, effects and placed objects are read afterwards from
 * the same scene. Where chance matters, scene.random has to be replaced before Use, because the
 * prepared numbers are handed out in the order in which they are asked for.
 */
namespace Hexbanner.Tests;

public class SpecialTests : ActionTest
{
    /// <summary>
    /// The callback runs after the targeting is attached, so a test can replace it. Damage set on
    /// an action counts per creature: Damage(6) from a stack of ten shows up as 60.
    /// </summary>
    private T Make<T>(string tile, Action<T>? set = null) where T : TargetedCreatureAction, new() =>
        Give<T>(tile, made =>
        {
            made.targeting = made.gameObject.AddComponent<ActionTargetingBarbarian>(
                one => (one.minRange, one.maxRange) = (1, 4));
            set?.Invoke(made);
        });

    /// <summary>From 0,1 along the row: full damage, a half, a third. Friends aren't hit.</summary>
    [Theory]
    [InlineData("2,1", "2,1 3,1", "", "1,1", "2,1 -60; 3,1 -30")]
    [InlineData("2,1", "2,1 4,1", "3,1", "1,1", "2,1 -60; 4,1 -19")]
    [InlineData("2,1", "3,1", "", "2,1", "3,1 -60")]
    [InlineData("4,1", "4,1", "", "3,1", "4,1 -60")]
    public void ChargeDamageDecreasesWithDistance(string target, string enemies, string friends, string landing, string changes)
    {
        // Three tiles are struck, starting just past the landing tile, for 60, 30 and a third that
        // comes out as 19, not 20. A friend on 3,1 still uses up the half, so the enemy behind it
        // loses 19. If the target tile is empty, the runner stops on it and the next enemy takes
        // the full 60.
        var action = Make<ActionTargetedBarbarian>("0,1", made => (made.damage, made.count) = (Damage(6), 3));
        PutEnemies(enemies);
        PutFriends(friends);
        // Tuple items are evaluated from left to right, so the owner's tile is read after Use has
        // moved it.
        Assert.Equal((changes, landing), (Use(action, target), Name(action.owner!.tile)));
    }

    /// <summary>
    /// The damage grows by a quarter for each step after the first. A trap on the path ends the run and damages the runner.
    /// </summary>
    [Theory]
    [InlineData("2,1", "", "1,1", "2,1 -50")]
    [InlineData("4,1", "", "3,1", "4,1 -70")]
    [InlineData("4,1", "2,1", "2,1", "2,1 -5")]
    [InlineData("3,1", "", "3,1", "")]
    public void ChargeDamageIncreasesWithTheRunUntilAnObjectStopsIt(string target, string trap, string landing, string changes)
    {
        // Ten creatures with damage 4 hit for 40. An enemy two tiles away takes 40 * 1.25 = 50,
        // one four tiles away 40 * 1.75 = 70.
        var action = Make<ActionTargetedChampion>(
            "0,1", made =>
            {
                made.damage = Damage(4);
                made.count = 1;
                made.increasedDamage = 0.25f;
            });
        // For 3,1 the enemy stands one tile behind the target: the run ends on the empty tile and
        // the enemy stays unhurt.
        PutEnemies(target == "3,1" ? "4,1" : target);
        if (trap != "")
            Put<Trap>(At(trap).tileX, At(trap).tileY, made => made.damage = Damage(5));
        // This has to be asked before Use, while the owner is still at the start of its run.
        Assert.Equal(trap != "" ? trap : target, Name(action.TileCorrection(At(target))));
        Assert.Equal((changes, landing), (Use(action, target), Name(action.owner!.tile)));
    }

    /// <summary>The owner is on 1,1. The effect is added before the target is pushed, and only if it survives.</summary>
    [Theory]
    [InlineData("2,1", 1, "3,1 -10", 1)]
    [InlineData("3,2", 1, "4,2 -10", 1)]
    [InlineData("4,1", 1, "", 0)]
    [InlineData("2,1", 10, "2,1 -100", 0)]
    public void AThrownStackLandsOneTileAway(string target, int damage, string changes, int effects)
    {
        // Damage 1 from ten throwers costs 10, which the victim survives. Damage 10 costs 100 and
        // kills it, so the loss is reported on the old tile. On 4,1 nothing happens, not even
        // damage.
        var action = Make<ActionTargetedThrowEnemyBack>("1,1", made =>
        {
            made.damage = Damage(damage);
            made.effects = [new() { effect = new GameObject("Effect").AddComponent<SpeedEffect>() }];
        });
        PutEnemies(target);
        // Kept in a variable because the push takes the stack off the target tile.
        var victim = At(target).creature!;
        Assert.Equal((changes, effects), (Use(action, target), victim.effects.Count));
    }

    [Fact]
    public void ACalledStackIsUnfrozenAndGetsAnExtraTurn()
    {
        var action = Make<ActionTargetedCall>("0,1");
        PutFriends("2,1");
        var friend = At("2,1").creature!;
        Enchant<AttackEffect>(friend, made => made._className = "IceTrapFreeze");
        Enchant<AttackEffect>(friend, made => made._className = "Other");
        scene.currentStack = action.owner;
        scene.initiativeLine.Add(action.owner!);
        Use(action, "2,1");
        Assert.Equal("Other", Assert.Single(friend.effects).id);
        scene.UpdateInitiativeLine();
        // The cast gives null for another kind of actor, and then the comparison fails.
        Assert.Equal(friend, (scene.initiativeLine[0] as InstantCreatureActor)?.stack);
    }

    [Theory]
    [InlineData(10, "large")]
    [InlineData(5, "half")]
    [InlineData(2, "small")]
    public void AThrownHealingItemWorksOnceAndIsDestroyedByATrap(int count, string sprite)
    {
        var thrown = new GameObject("Projectile").AddComponent<Thrown>();
        // Healing is 1 per creature, so the item's value equals the count.
        var action = Make<ActionTargetedPlaceHealingItem>("0,1", made =>
        {
            made.healing = 1;
            made.variations = ["small", "half", "large"];
            made.spriteProjectile = thrown;
            made.itemPrototype = Templates.Of(() => new GameObject("Item").AddComponent<AnimatedActivatable>());
        });
        action.owner!.count = count;
        scene.random = new FixedRandom([0, 0]);
        Use(action, "2,1");
        Assert.Equal(sprite, thrown.sprite);
        Assert.Equal(count, Tile(2, 1).GetActivatable()!.GetComponent<HealingApplicator>()!.value);
        Put<Trap>(3, 1);
        Use(action, "3,1");
        // Neither the trap nor the thrown item is left.
        Assert.Empty(Tile(3, 1).placeables);
    }

    private sealed class Thrown : ProjectileBase
    {
        public string sprite = "";
        public override void SetAnimation(string name) => sprite = name;
    }

    [Theory]
    [InlineData(PlayerSide.Player, 1)]
    [InlineData(PlayerSide.Enemy, 0)]
    public void ATrapIsHiddenFromEnemiesAndReplacesThePreviousOne(PlayerSide user, float opacity)
    {
        scene.userPlayer = user == PlayerSide.Player ? ours : theirs;
        var action = Make<ActionTargetedSpawnTrap>("0,1", made => made.trapPrototype = Templates.Of(() =>
        {
            var body = new GameObject("Mine");
            body.AddComponent<QvOpacityController>();
            return body.AddComponent<Trap>(trap => trap.damage = Damage(3));
        }));
        Use(action, "2,1");
        var trap = Assert.IsType<Trap>(Tile(2, 1).GetActivatable());
        // The trap carries the damage of the whole stack that set it: 3 * 10 = 30.
        Assert.Equal((30, ours), (trap.damage.maxValue, trap.player));
        Assert.Equal(opacity, trap.GetComponent<QvOpacityController>()!.opacity);
        // The rock blocks the new trap, so the first one stays.
        Put<Obstacle>(3, 1);
        Use(action, "3,1");
        Assert.Equal(trap, Tile(2, 1).GetActivatable());
        Use(action, "4,1");
        Assert.Empty(Tile(2, 1).placeables);
        Assert.NotEmpty(Tile(4, 1).placeables);
    }

    /// <summary>The weights are 80 and 40. The chosen effect always succeeds, and the alchemist also heals the target.</summary>
    [Theory]
    [InlineData(80, "First")]
    [InlineData(81, "Second")]
    public void APotionHasOneOfSeveralRandomEffects(int draw, string effect)
    {
        // A weight is 100 minus failurePercent: 20 gives 80, 60 gives 40. The draws 80 and 81 lie
        // on either side of the border between the two potions.
        var action = Make<ActionRandomEffectAlchemist>("0,1", made =>
        {
            made.value = 2;
            made.items = [Potion("First", 20), Potion("Second", 60)];
        });
        PutFriends("2,1");
        var friend = At("2,1").creature!;
        // Lowered so that there is something to heal: +9 brings it from 1 to 10.
        friend.hitPoints = 1;
        scene.random = new FixedRandom([draw]);
        Assert.Equal("2,1 +9", Use(action, "2,1"));
        Assert.Equal(effect, Assert.Single(friend.effects).id);
    }

    private static ActionEffect Potion(string name, int failurePercent) => new()
    {
        effect = new GameObject(name).AddComponent<AttackEffect>(made => made._className = name),
        failurePercent = failurePercent,
    };

    /// <summary>Effects are rolled before the damage, so they take the first random number.</summary>
    [Fact]
    public void ASimpleHitRollsItsEffectsBeforeTheDamage()
    {
        var action = Make<ActionTargetedSimple>("0,1", made =>
        {
            made.damage = new() { minValue = 1, maxValue = 3 };
            made.effects = [new() { effect = new GameObject("Effect").AddComponent<AttackEffect>(), failurePercent = 50 }];
        });
        PutEnemies("2,1");
        // 0.9 makes the effect fail, and 0 gives the least damage, 1 * 10 = 10. In the other order
        // the damage would take 0.9 and come out higher.
        scene.random = new FixedRandom([0.9f, 0]);
        Assert.Equal("2,1 -10", Use(action, "2,1"));
        Assert.Empty(At("2,1").creature!.effects);
    }
}
