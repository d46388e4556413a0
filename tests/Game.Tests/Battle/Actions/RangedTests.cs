/*
 * Checks ranged attacks: which targets they accept, where the shooter has to walk, and what each
 * kind of shot does. Shooter builds a plain attack with chosen ranges, Make a specific one on 0,1,
 * and Use returns the changed hit points as text. Stacks are mostly placed before the action is
 * made, because it takes nearby enemies into account; after later changes UpdateState is called.
 * Where a FixedRandom is set, its numbers must be in the order in which the shot draws them.
 */
namespace Hexbanner.Tests;

public class RangedTests : ActionTest
{
    /// <summary>
    /// By default the range is unlimited (-1), there is no minimum, and 0 sets no accurate range.
    /// The full damage is 2 * 10 = 20, and the factor halves it to 10.
    /// </summary>
    private ActionRanged Shooter(
        string tile, ActionRangedProximity proximity, int range = -1, int rangeMin = 0, int rangeAccurate = 0) =>
        Give<ActionRanged>(tile, made =>
        {
            made.targetType = ActionTargetType.Enemy;
            made.proximity = proximity;
            made.range = range;
            made.rangeMin = rangeMin;
            made.rangeAccurate = rangeAccurate;
            made.damage = Damage(2);
            made.proximityDamageFactor = 0.5f;
        });

    /// <summary>The shooter at 1,1 has an enemy beside it at 1,0, unless it stands alone.</summary>
    [Theory]
    [InlineData(ActionRangedProximity.Allowed, false, "4,1", ActionTargetCheckInfo.ActionHalf, 10)]
    [InlineData(ActionRangedProximity.Allowed, false, "3,1", ActionTargetCheckInfo.Action, 20)]
    [InlineData(ActionRangedProximity.Allowed, true, "3,1", ActionTargetCheckInfo.Action, 10)]
    [InlineData(ActionRangedProximity.Melee, true, "3,1", ActionTargetCheckInfo.None, 10)]
    [InlineData(ActionRangedProximity.Melee, true, "1,0", ActionTargetCheckInfo.ActionHalf, 10)]
    [InlineData(ActionRangedProximity.Disallowed, false, "3,1", ActionTargetCheckInfo.Action, 20)]
    public void DistanceAndAdjacentEnemiesReduceRangedDamage(
        ActionRangedProximity proximity, bool hasNeighbour, string target, ActionTargetCheckInfo mark, int dealt)
    {
        if (hasNeighbour)
            PutEnemies("1,0");
        // When the target is the neighbour itself, it already stands on 1,0.
        if (target != "1,0")
            PutEnemies(target);
        // The accurate range is 2: 3,1 is two steps away and takes 20, 4,1 is three away and takes
        // 10. An adjacent enemy also halves the damage, but then the mark for a far target doesn't
        // show it.
        var action = Shooter("1,1", proximity, rangeAccurate: 2);
        Assert.Equal(mark, action.CheckTarget(At(target), false));
        var hint = action.GetDamageInput(At(target));
        // The hint is for one creature and leaves the factor separate, so both are multiplied here
        // to match what ten shooters deal.
        Assert.Equal(dealt, hint.maxValue * 10 * hint.damageFactor);
        // Use deals its damage even where the mark is None, so it can't serve as a check of the
        // target.
        Assert.Equal($"{target} -{dealt}", Use(action, target));
    }

    [Theory]
    [InlineData(ActionRangedProximity.Allowed, true, "1,0 3,1")]
    [InlineData(ActionRangedProximity.Melee, true, "1,0")]
    [InlineData(ActionRangedProximity.Disallowed, false, "")]
    public void AnAdjacentEnemyRestrictsTheTargetsOfAShooter(ActionRangedProximity proximity, bool isAvailable, string targets)
    {
        PutEnemies("1,0 3,1");
        var action = Shooter("1,1", proximity);
        Assert.Equal(isAvailable, action.IsAvailable());
        // A description is expected exactly when the action is not available, so the player learns
        // the reason.
        Assert.Equal(!isAvailable, action.HasAvailabilityDescription());
        Assert.Equal(targets, string.Join(' ', action.EnumerateCreatureTargets().Select(one => Name(one.stack.tile))));
    }

    /// <summary>From 0,1 to the enemy at 4,1. The other stacks may block the path or stand next to the shooter.</summary>
    [Theory]
    [InlineData(ActionRangedProximity.Allowed, -1, 0, "1,1", "0 0,1")]
    [InlineData(ActionRangedProximity.Allowed, 3, 0, "", "1 1,1")]
    [InlineData(ActionRangedProximity.Allowed, 3, 0, "1,1", "2 2,2")]
    [InlineData(ActionRangedProximity.Allowed, -1, 5, "", "2 1,3")]
    [InlineData(ActionRangedProximity.Allowed, -1, 6, "", "-1 -")]
    // A shooter next to an enemy can't shoot: it walks to the nearest tile without one.
    [InlineData(ActionRangedProximity.Melee, -1, 0, "0,0", "1 1,2")]
    [InlineData(ActionRangedProximity.Melee, 1, 0, "", "3 3,1")]
    [InlineData(ActionRangedProximity.Disallowed, 1, 0, "", "-1 -")]
    public void ShootersWalkToTheNearestSuitableTile(
        ActionRangedProximity proximity, int range, int rangeMin, string others, string way)
    {
        PutEnemies("4,1 " + others);
        var action = Shooter("0,1", proximity, range, rangeMin);
        // The distance is 4. Range 3 needs one step, or two if 1,1 is taken. A minimum of 5 makes
        // the shooter back away to 1,3, and 6 can't be reached on this field. With range 1 every
        // suitable tile is beside the enemy, which Melee accepts and Disallowed does not.
        var steps = action.GetDistanceToAct(Tile(4, 1), out var from);
        Assert.Equal(way, $"{steps} {Name(from)}");

        // Targeting components of abilities and spells must give the same result.
        var targeting = new GameObject("Targeting").AddComponent<ActionTargetingRanged>(made =>
        {
            made.targetType = ActionTargetType.Enemy;
            made.range = range;
            made.rangeMin = rangeMin;
            made.proximity = proximity;
        });
        // The component gets its owner through the action; UpdateState must follow before it is
        // asked for a distance.
        targeting.Initialize(action);
        targeting.UpdateState();
        Assert.Equal(steps, targeting.GetDistanceToAct(Tile(4, 1), out var same));
        Assert.Equal(from, same);
        Assert.Equal(action.CheckTarget(Tile(4, 1), false), targeting.CheckTarget(Tile(4, 1)));
    }

    [Fact]
    public void AnImmobileShooterActsFromItsOwnTile()
    {
        PutEnemies("1,0 4,1");
        var action = Shooter("1,1", ActionRangedProximity.Melee);
        action.owner!.creature.attributes.AddFlag(CreatureAttributes.CantMove);
        // Comes after the flag is added, so that the stack takes it into account from here on.
        action.owner.SetAttributesDirty();
        Assert.Equal(0, action.GetDistanceToAct(Tile(1, 0), out _));
        Assert.Equal(2, action.GetDistanceToAct(Tile(4, 1), out _));
    }

    [Fact]
    public void SomeCreaturesDoNotRestrictAdjacentShooters()
    {
        PutEnemies("1,0");
        // Set before the shooter is made, which therefore never counts this neighbour.
        Tile(1, 0).creature!.creature.metadata.allowIgnoreProximity = true;
        var action = Shooter("1,1", ActionRangedProximity.Disallowed);
        Assert.False(action.inProximity);
        PutFriends("2,1");
        var friend = Tile(2, 1).creature!;
        // A berserk friend restricts the shooter like an enemy. The neighbour on 1,0 is still
        // ignored, so the change can only come from this stack.
        friend.creature.attributes.AddFlag(CreatureAttributes.Berserk);
        friend.SetAttributesDirty();
        // inProximity is kept from the last update and would still be false without this call.
        action.UpdateState();
        Assert.True(action.inProximity);
    }

    /// <summary>
    /// Where no other value is given, ten shooters stand on 0,1. A hooked stack is reported on the
    /// tile it was pulled to, and the deadly hook takes only the 100 hit points that exist. The
    /// shot from nobody deals 5 once, not for each creature. In the vampiric case five shooters
    /// deal 15, and half of it, 7.5, is rounded up to 8.
    /// </summary>
    public static TheoryData<string, Func<RangedTests, ActionRanged>, string, string> shots => new()
    {
        { "two shots", test => test.Make<ActionRangedMultiply>(3), "4,1", "4,1 -30" },
        { "full force", test => test.Make<ActionRangedShotgun>(2), "2,1", "2,1 -20" },
        // 0.1 isn't exact in binary, and fractions of a hit point are dropped.
        { "two steps too far", test => test.Make<ActionRangedShotgun>(2), "4,1", "4,1 -15" },
        { "hook", test => test.Make<ActionRangedButcher>(1, made => made.maxLevel = 1), "4,1", "1,1 -10" },
        { "deadly hook", test => test.Make<ActionRangedButcher>(20, made => made.maxLevel = 1), "4,1", "1,1 -100" },
        { "hook across a row", test => test.Make<ActionRangedButcher>(1, made => made.maxLevel = 1), "2,3", "1,2 -10" },
        { "whip", test => test.Make<ActionRangedDemoness>(1), "4,1", "4,1 -10" },
        {
            "life drained, the fallen return",
            test => test.Make<ActionRangedVampiricHeal>(3, made => (made.factorVampiric, made.owner!.count) = (0.5f, 5)),
            "4,1", "4,1 -15; 0,1 +8"
        },
        { "nobody's shot", test => test.Make<ActionRangedOnDamageTaken>(5), "4,1", "4,1 -5" },
        { "always a miss", test => test.Make<ActionRangedMiss>(5, made => made.missChance = 1), "4,1", "" },
        {
            "near enough",
            test => test.Make<ActionRangedMissProximity>(1, made => (made.missChance, made.proximityAccurate) = (1, 4)),
            "4,1", "4,1 -10"
        },
        {
            "charged",
            test => test.Make<ActionRangedCharged>(1, made =>
            {
                made.chargedDamage = Damage(2);
                // While the charge effect is on the owner, the shot is applied three times with
                // the charged damage: 3 * 2 * 10 = 60.
                made.chargedApplyCount = 3;
                made.charge = test.Enchant<SpeedEffect>(made.owner!);
            }),
            "4,1", "4,1 -60"
        },
        { "splash on friends", test => test.Make<ActionWaveSplashImp>(3, made => made.splashDamage = Damage(1)), "3,1", "2,1 -10; 3,1 -30; 4,1 -10" },
        { "splash as strong", test => test.Make<ActionWaveSplashLeach>(2), "3,1", "2,1 -20; 3,1 -20; 4,1 -20" },
    };

    private T Make<T>(int damage, Action<T>? set = null) where T : ActionRanged, new()
    {
        var action = Give<T>("0,1", made =>
        {
            made.targetType = ActionTargetType.Enemy;
            made.allowMultipleApply = true;
            made.damage = Damage(damage);
        });
        // Invoked after Give because some setups need the owner, for example to give it an effect
        // or change its count.
        set?.Invoke(action);
        return action;
    }

    [Theory, MemberData(nameof(shots))]
    public void EachRangedAttackHasItsSpecificEffect(
        string kind, Func<RangedTests, ActionRanged> make, string target, string changes)
    {
        // The start of the case name chooses the field, so a new splash case must begin with
        // "splash" to get three enemies in a row.
        PutEnemies(kind.StartsWith("splash", StringComparison.Ordinal) ? "2,1 3,1 4,1" : target);
        // This friend stands near the targets and appears in none of the expected changes, so a
        // shot that hurt it would fail the test.
        PutFriends("3,0");
        var action = make(this);
        Assert.Equal((kind, changes), (kind, Use(action, target)));
    }

    [Theory]
    [InlineData("4,1", true)]
    // The hook can't pull neighbours, stacks off the six directions, behind another stack, or above the leadership limit.
    [InlineData("1,1", false)]
    [InlineData("3,2", false)]
    [InlineData("3,3", false)]
    [InlineData("2,1", false)]
    public void AHookNeedsAnUnobstructedLine(string target, bool canTarget)
    {
        PutEnemies(target);
        if (target == "3,3")
            PutFriends("2,3");
        // The limit is inclusive: level 3 equals maxLevel and can be pulled, while level 4 on 2,1
        // is the one refused for its level.
        At(target).creature!.creature.metadata.level = target == "2,1" ? 4 : 3;
        var action = Make<ActionRangedButcher>(1, made => made.maxLevel = 3);
        Assert.Equal(canTarget, action.CanTarget(At(target), false));
    }

    [Fact]
    public void AHookedStackTriggersTheObjectsOnItsNewTile()
    {
        PutEnemies("4,1");
        Put<Trap>(1, 1, made => made.damage = Damage(5));
        // The hook deals 10 and the trap another 5, after the victim has been pulled next to the
        // shooter. The trap must be in place before the shot.
        Assert.Equal("1,1 -15", Use(Make<ActionRangedButcher>(1, made => made.maxLevel = 1), "4,1"));
        var victim = Tile(1, 1).creature!;
        Assert.Equal(Tile(1, 1).transform.position.X, victim.transform.position.X);
    }

    /// <summary>Each stack is written as "class level".</summary>
    [Theory]
    [InlineData("Footman 2,Footman 1,Footman 1,Footman 3", 1f, "2,1 -10")]
    [InlineData("CyclopsStone 1,Footman 2", 0f, "1,1 -10")]
    [InlineData("CyclopsStone 1", null, "0,1 -10")]
    [InlineData("DiggerStone 1,Footman 2", 0f, "1,1 -10")]
    public void ASlingHitsARandomWeakEnemy(string enemies, float? draw, string changes)
    {
        var stacks = enemies.Split(',');
        for (var x = 0; x < stacks.Length; x++)
        {
            // The stacks stand side by side on row 1, so the position in the list is also the
            // column of the tile.
            PutEnemies($"{x},1");
            var (kind, parts) = (Tile(x, 1).creature!, stacks[x].Split(' '));
            kind.creature.metadata.className = parts[0];
            kind.creature.metadata.level = int.Parse(parts[1]);
        }
        // The sling is used on its own tile, 2,2, and finds its victim itself. It draws among the
        // lowest levels: of the Footmen on 1,1 and 2,1, a draw of 1 takes the last. Stones are
        // passed over in spite of their low level unless nothing else is left, and then no draw is
        // made for the choice.
        var action = Give<ActionRangedGoblinSling>("2,2", made => made.damage = Damage(1));
        Tile(0, 1).creature!.patron = action.owner;
        // A shot takes one random number for its damage.
        scene.random = new FixedRandom(draw is { } number ? [number, 0] : [0]);
        Assert.Equal(changes, Use(action, "2,2"));
    }

    [Fact]
    public void ASniperDealsMoreDamageToTheSameTarget()
    {
        PutEnemies("3,1 4,1");
        var action = Make<ActionRangedSniper>(1, made => made.damageBonus = 0.5f);
        // The bonus of one half needs the same target twice in a row. The shot at 4,1 breaks the
        // row, so the return to 3,1 starts again at 10. Join runs the shots in the order of the
        // array.
        Assert.Equal(
            "3,1 -10; 3,1 -15; 4,1 -10; 3,1 -10",
            string.Join("; ", new[] { "3,1", "3,1", "4,1", "3,1" }.Select(target => Use(action, target))));
    }

    /// <summary>A near target is always hit, but the random number is taken all the same.</summary>
    [Theory]
    [InlineData("4,1", 0.4f, "")]
    [InlineData("4,1", 0.5f, "4,1 -10")]
    [InlineData("3,1", 0.4f, "3,1 -10")]
    public void OnlyFarTargetsCanBeMissed(string target, float draw, string changes)
    {
        PutEnemies(target);
        var action = Make<ActionRangedMissProximity>(1, made => made.missChance = 0.5f);
        // The average is 10 * 0.5 for the near target as well, since the distance plays no part in
        // it.
        Assert.Equal(5, action.GetAverageDamage(At(target).creature!));
        // The first number decides about the miss and the second about the damage. A draw below
        // the chance of 0.5 misses, and 0.5 itself hits.
        scene.random = new FixedRandom([draw, 0]);
        Assert.Equal(changes, Use(action, target));
    }

    [Theory]
    [InlineData(0.5f, "curse")]
    [InlineData(0.6f, "blessing curse")]
    public void AShotMayRemovePositiveEffects(float draw, string left)
    {
        PutEnemies("4,1");
        var victim = Tile(4, 1).creature!;
        // The sign of the bonus makes the first effect positive and the second negative; only the
        // first may be removed.
        Enchant<SpeedEffect>(victim, made => made.bonus = 1);
        Enchant<AttackEffect>(victim, made => made.bonus = -1);
        var action = Make<ActionRangedHealer>(1);
        // The damage takes the first number and the removal the second: 0.5 still removes the
        // blessing, 0.6 leaves it.
        scene.random = new FixedRandom([0, draw]);
        Use(action, "4,1");
        Assert.Equal(left, string.Join(' ', victim.effects.Select(effect =>
            effect.GetIndication() == CreatureStackEffectIndication.Positive ? "blessing" : "curse")));
    }
}
