/*
 * Checks where melee attacks can be made from and what each kind of blow does. The tests place
 * stacks by tile name, build the attack with Give or Make, and compare steps, target marks or the
 * changes that Use returns as text. Damage(n) is the value for one creature, so a stack of ten
 * deals ten times as much. Where chance is involved, a FixedRandom is set just before the use, and
 * an empty one states that no number may be drawn.
 */
namespace Hexbanner.Tests;

public class MeleeTests : ActionTest
{
    /// <summary>
    /// The attacker is on 0,1 with 3 action points, one of which the attack needs. The path is written as "steps from tile".
    /// </summary>
    [Theory]
    [InlineData("1,1", "", "0 0,1", ActionTargetCheckInfo.Action)]
    [InlineData("2,1", "", "1 1,1", ActionTargetCheckInfo.MoveAndAction)]
    [InlineData("3,1", "", "2 2,1", ActionTargetCheckInfo.MoveAndAction)]
    [InlineData("4,1", "", "3 3,1", ActionTargetCheckInfo.None)]
    // Of several neighbours at the same distance, the first one in the fixed order of directions is chosen.
    [InlineData("2,2", "", "1 1,1", ActionTargetCheckInfo.MoveAndAction)]
    [InlineData("2,2", "1,1", "1 1,2", ActionTargetCheckInfo.MoveAndAction)]
    // The attacker is surrounded.
    [InlineData("0,0", "1,1 1,0", "0 0,1", ActionTargetCheckInfo.Action)]
    [InlineData("3,0", "2,0 3,1 4,1", "-1 -", ActionTargetCheckInfo.None)]
    public void AMeleeAttackNeedsAFreeTileNextToItsTarget(string target, string others, string way, ActionTargetCheckInfo mark)
    {
        var action = Give<ActionMelee>("0,1");
        PutEnemies(target + " " + others);
        var steps = action.GetDistanceToAct(At(target), out var from);
        // Steps plus one point for the blow must not exceed 3: 3,1 takes 2 + 1 and is allowed, 4,1
        // takes 3 + 1 and is not, although its path is still returned. Without a free neighbouring
        // tile the result is -1 and no tile.
        Assert.Equal((way, mark), ($"{steps} {Name(from)}", action.CheckTarget(At(target), false)));
    }

    [Fact]
    public void FlyingStacksCanAttackFromBehindTheEnemyLine()
    {
        var action = Give<ActionMelee>("0,1", moveType: MoveType.Fly);
        PutEnemies("1,0 1,1 1,2 1,3 2,1");
        // The stacks must be marked as flyable after they are placed. The flyer then crosses the
        // line and lands on 2,2, a free tile beside the target.
        foreach (var wall in scene.aliveCreatures)
            wall.isFlyable = true;
        Assert.Equal(2, action.GetDistanceToAct(Tile(2, 1), out var from));
        Assert.Equal("2,2", Name(from));
    }

    [Theory]
    [InlineData(ActionTargetType.Enemy, "1,1", ActionTargetCheckInfo.None)]
    [InlineData(ActionTargetType.AnyCreature, "1,1", ActionTargetCheckInfo.Action)]
    [InlineData(ActionTargetType.Enemy, "0,0", ActionTargetCheckInfo.None)]
    [InlineData(ActionTargetType.FreeTile, "0,0", ActionTargetCheckInfo.Action)]
    public void AlliesAndEmptyTilesAreTargetsOnlyForCertainActionTypes(ActionTargetType type, string target, ActionTargetCheckInfo mark)
    {
        var action = Give<ActionMelee>("0,1", made => made.targetType = type);
        PutFriends("1,1");
        // 1,1 holds a friend and 0,0 is empty. Both are next to the attacker, so only the target
        // type decides.
        Assert.Equal(mark, action.CheckTarget(At(target), false));
    }

    /// <summary>
    /// All cases share the field set up in the test. A third of 30 comes to 9 per blow, hence 27.
    /// The hydra's side heads deal 0.7 * 5 = 3.5, rounded to 4 for each creature, hence 40. The
    /// friend on 4,1 is burnt by the dragon's breath and blocks the push of the knock-back. The
    /// vampire drains 0.3 * 20 = 6, but only 5 points are missing.
    /// </summary>
    public static TheoryData<string, Func<MeleeTests, ActionMelee>, string> strikes => new()
    {
        { "plain", test => test.Make<ActionMelee>(2), "3,1 -20" },
        { "nothing defined", test => test.Make<ActionMelee>(0), "" },
        { "three blows of a third", test => test.Make<ActionMeleeTriple>(3), "3,1 -27" },
        { "half of 100, and the blow", test => test.Make<ActionMeleeHalf>(1), "3,1 -60" },
        { "three heads in front", test => test.Make<ActionMeleeCerberus>(1), "3,1 -10; 3,2 -10; 2,0 -10" },
        { "six heads, 0.7 beside", test => test.Make<ActionMeleeHydra>(5), "3,1 -50; 3,2 -40; 2,0 -40; 2,2 -40" },
        { "breath for two tiles, on friends too", test => test.Make<ActionMeleeDragon>(1), "3,1 -10; 4,1 -10" },
        { "no place to be knocked to", test => test.Make<ActionMeleeHitBack>(1), "3,1 -10" },
        {
            "life drained, wounds closed first",
            test => test.Make<ActionMeleeVampiricAura>(2, made => (made.factorVampiric, made.owner!.hitPoints) = (0.3f, 5)),
            "2,1 +5; 3,1 -20"
        },
    };

    private T Make<T>(int damage, Action<T>? set = null) where T : ActionMelee, new()
    {
        var action = Give<T>("2,1", made => (made.damage, made.allowMultipleApply) = (Damage(damage), true));
        // Runs after Give and not within its callback, because some setups change the owner, which
        // has to exist first.
        set?.Invoke(action);
        return action;
    }

    /// <summary>Each case runs twice, without and with an animation: the result must be the same.</summary>
    [Theory, MemberData(nameof(strikes))]
    public void EachMeleeAttackHasItsSpecificEffect(string kind, Func<MeleeTests, ActionMelee> make, string changes)
    {
        foreach (var isAnimated in new[] { false, true })
        {
            // Built again for each run, since Clear at the end of the loop empties the field.
            var action = make(this);
            PutEnemies("3,1 3,2 2,0 2,2");
            PutFriends("4,1 1,1");
            if (isAnimated)
            {
                // With an animation each event applies one blow, so the clip needs as many events
                // as the attack has blows.
                var blows = action is ActionMeleeCerberus or ActionMeleeTriple ? 3 : action is ActionMeleeHydra ? 6 : 1;
                action.actionAnimation = Clip.Make([.. Enumerable.Repeat("hit", blows)]);
                action.actionAnimationEvent = "hit";
            }
            Assert.Equal((kind, changes), (kind, Use(action, "3,1")));
            Clear();
        }
    }

    [Fact]
    public void AHydraAttacksSummonedStonesLast()
    {
        var action = Make<ActionMeleeHydra>(1);
        PutEnemies("2,0 1,0");
        Tile(2, 0).creature!.creature.metadata.className = "CyclopsStone";
        action.allowMultipleApply = false;
        // The stone is the chosen target and is still hit last. Empty tiles take their turn as
        // well, so the order of all six directions can be seen.
        action.StartAction(Tile(2, 0));
        List<string> order = [];
        // TryApply moves on to the next tile and returns false after the last one. The limit of 10
        // keeps a failure from looping forever.
        while (order.Count < 10 && action.TryApply(null))
            order.Add(Name(action.targetTile));
        Assert.Equal("3,1 3,2 2,2 1,1 1,0 2,0", string.Join(' ', order));
    }

    [Theory]
    [InlineData(false, "3,1", "0 2,1")]
    [InlineData(true, "3,1", "3 4,1")]
    [InlineData(true, "1,1", "0 2,1")]
    public void ABackstabIsOnlyPossibleFromBehind(bool looksLeft, string target, string way)
    {
        var action = Make<ActionMeleeBackstab>(1);
        PutEnemies(target);
        // The tile behind the victim is the one it looks away from. A victim on 3,1 looking left
        // has its back to 4,1, so the attacker on 2,1 must walk three steps around it.
        At(target).creature!.creature.Look(looksLeft);
        var steps = action.GetDistanceToAct(At(target), out var from);
        Assert.Equal(way, $"{steps} {Name(from)}");
        // Blocks the only tile behind the victim, which must make the attack impossible (-1).
        // Where the attacker already stands behind, nothing is added and the distance stays 0.
        PutEnemies(way == "0 2,1" ? "" : "4,1");
        Assert.Equal(way == "0 2,1" ? 0 : -1, action.GetDistanceToAct(At(target), out _));
    }

    [Fact]
    public void EveryNthAttackIsABurst()
    {
        var action = Make<ActionMeleeBurst>(1, made => (made.hitsTilBurst, made.burstDamage) = (3, Damage(2)));
        PutEnemies("3,1");
        var (hits, hints) = ("", "");
        for (var i = 0; i < 6; i++)
        {
            // The preview is read before each blow: it must announce the burst and may not advance
            // the count itself. Every third blow deals 2 instead of 1.
            hints += action.GetDamageInput(Tile(3, 1)).maxValue;
            hits += Use(action, "3,1") == "3,1 -20" ? 2 : 1;
        }
        Assert.Equal(("112112", "112112"), (hints, hits));
    }

    [Theory]
    [InlineData(100, 2, 1, "XX.XX.")]
    [InlineData(0, 1, 2, "..X..X")]
    public void LimitedEffectsNeverComeOrFailTooOftenInARow(int percent, int successes, int fails, string expected)
    {
        // The counts override the percentage. At 100 percent two successes force a failure, giving
        // "XX."; at 0 percent two failures force a success, giving "..X". Zero damage keeps the
        // victim alive through all the blows.
        var action = Make<ActionMeleeLimitedEffects>(0, made =>
        {
            made.limitedSuccessPercent = percent;
            made.limitedSuccessCount = successes;
            made.limitedFailsCount = fails;
            made.limitedEffect.effect = new GameObject("Effect").AddComponent<SpeedEffect>();
        });
        PutEnemies("3,1");
        var victim = Tile(3, 1).creature!;
        var applied = "";
        foreach (var _ in expected)
        {
            Use(action, "3,1");
            applied += victim.hasEffects ? 'X' : '.';
            // Removes the effect so that the next check sees only what the next blow has applied.
            scene.RemoveEffectsForce(victim, _ => true);
        }
        Assert.Equal(expected, applied);
    }

    [Theory]
    [InlineData("3,1", "4,1")]
    [InlineData("3,2", "4,3")]
    [InlineData("1,1", "0,1")]
    public void APushedStackTriggersTheObjectsOnItsNewTile(string target, string landing)
    {
        var action = Make<ActionMeleeHitBack>(1);
        PutEnemies(target);
        var victim = At(target).creature!;
        Put<Trap>(At(landing).tileX, At(landing).tileY, made => made.damage = Damage(5));
        // The blow deals 10, and the trap adds its 5 once, not once per creature. The loss is
        // reported for the tile where the victim ends up.
        Assert.Equal($"{landing} -15", Use(action, target));
        Assert.Equal(At(landing).transform.position.X, victim.transform.position.X);
        Assert.False(victim.skipTurn);
        Assert.Null(At(target).creature);
    }

    /// <summary>The fear has a random number of its own. The victim neither retaliates nor flees twice.</summary>
    [Theory]
    [InlineData(2, 0.5f, true)]
    [InlineData(2, 0.4f, false)]
    [InlineData(3, null, false)]
    public void AFrightenedStackFleesAndDoesNotRetaliate(int level, float? draw, bool flees)
    {
        // Without damage, only the fear can change anything. A draw of 0.5 frightens and 0.4 does
        // not; level 3 is immune and takes no draw.
        var action = Make<ActionMeleeFear>(0);
        PutEnemies("3,1");
        var victim = Tile(3, 1).creature!;
        victim.creature.metadata.level = level;
        scene.random = new FixedRandom(draw is { } number ? [number] : []);
        scene.currentStack = action.owner;
        Use(action, "3,1");
        Assert.Equal(flees, victim.HasPerActionData(CreatureStack.DontRetaliateKey));
        Assert.Equal(flees ? "4,1" : "3,1", Name(victim.tile));
    }

    [Theory]
    [InlineData(1, 0.5f, true)]
    [InlineData(1, 0.6f, false)]
    [InlineData(2, null, false)]
    [InlineData(9, null, false)]
    public void TheChanceOfFearDependsOnTheCreatureLevel(int level, float? draw, bool isFeared)
    {
        // The entries are for levels 1, 2 and so on. The default entry has a chance of zero, and
        // level 9 lies past the end; neither takes a draw. Here a low draw succeeds, unlike in the
        // test above.
        var action = Make<ActionMeleeCustomFear>(0, made => made.fearProbs = [new() { prob = 0.5f }, default]);
        PutEnemies("3,1");
        var victim = Tile(3, 1).creature!;
        victim.creature.metadata.level = level;
        scene.random = new FixedRandom(draw is { } number ? [number] : []);
        Use(action, "3,1");
        Assert.Equal(isFeared, victim.HasPerActionData(ActionMeleeFear.FearedKey));
        // ApplyFear returns false for a stack that is already feared. On the others it succeeds
        // and changes them, so this check must come last.
        Assert.Equal(isFeared, !ActionMeleeFear.ApplyFear(victim, null));
    }

    [Fact]
    public void StacksAboveTheLeadershipLimitAreRefused()
    {
        var action = Make<ActionMeleeHalf>(0);
        PutEnemies("3,1");
        var victim = Tile(3, 1).creature!;
        action.owner!.creature.metadata.leadership = 3;
        victim.creature.metadata.leadership = 6;
        var accent = FieldTileAccent.None;
        Assert.Equal(ActionTargetCheckInfo.Action, action.CheckTarget(Tile(3, 1), false));
        Assert.False(action.ModifyTileAccent(Tile(3, 1), ActionTargetCheckInfo.None, ref accent));
        // With ten creatures the victim is just within the limit; one more puts it above. The
        // accent is then replaced and the method returns true, whereas before it left the accent
        // alone.
        victim.count++;
        Assert.Equal(ActionTargetCheckInfo.None, action.CheckTarget(Tile(3, 1), false));
        Assert.True(action.ModifyTileAccent(Tile(3, 1), ActionTargetCheckInfo.None, ref accent));
        Assert.Equal(FieldTileAccent.CantTarget, accent);
    }

    /// <summary>The owner faces right, so the stack at 1,1 attacks it from behind.</summary>
    [Theory]
    [InlineData("1,1", "1,1 -20")]
    [InlineData("3,1", "3,1 -10")]
    public void AttacksFromBehindGetASpecialRetaliation(string attacker, string changes)
    {
        var action = Make<ActionMeleeRetaliationAnimation>(1, made => made.retaliationDamageFactor = 2);
        PutEnemies(attacker);
        // Marks the blow as a retaliation; the factor of 2 then applies to the attacker behind the
        // owner, and the one in front gets the normal 10.
        scene.retaliation = action;
        Assert.Equal(changes, Use(action, attacker));
    }
}
