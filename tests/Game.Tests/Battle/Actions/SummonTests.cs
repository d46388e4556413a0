/*
 * Checks actions that bring something new onto the field, such as summoned, raised or copied
 * stacks and chests, and at the end a shot that can be charged. Summoner builds the acting stack
 * on 0,1 with a known leadership, so the expected amounts can be worked out by hand, and Caller
 * adds the settings shared by the simpler targeted summons. After Use, NewStacks turns the living
 * summoned stacks of the scene into text, so one comparison covers tile, amount and kind. A second
 * owner is built only after Clear, as both would stand on 0,1.
 */
namespace Hexbanner.Tests;

public class SummonTests : ActionTest
{
    private static Creature Kind(string name) => CreatureMetadata.Find(name)!.creature;

    /// <summary>A summoner on 0,1 whose creatures have a leadership of 10. The summoned Thorn has 13.</summary>
    private T Summoner<T>(int startCount, int count, Action<T>? set = null) where T : CreatureAction, new()
    {
        // The callback runs inside Give, before the leadership and the counts below are set, so it
        // must not depend on them.
        var action = Give("0,1", set);
        action.owner!.creature.metadata.leadership = 10;
        (action.owner.startCount, action.owner.count) = (startCount, count);
        return action;
    }

    [Theory]
    // The four rules for the number: percent of the start count, percent of the current leadership, a fixed leadership, a fixed
    // number.
    [InlineData(7, 6, 50, 0, 0, 0, 3, 3)]
    [InlineData(7, 6, 10, 99, 0, 2, 2, 2)]
    [InlineData(7, 6, 0, 50, 0, 9, 2, 2)]
    [InlineData(7, 6, 0, 0, 30, 9, 2, 13)]
    [InlineData(7, 6, 0, 0, 0, 0, 0, 1)]
    public void TheFirstApplicableRuleSetsTheSummonedAmount(
        int startCount, int count, int percent, int leadershipPercent, int leadership, int number, int spawned, int summoned)
    {
        // Fractions are dropped: 50 percent of 7 gives 3. 10 percent of 7 is less than one, and
        // the fixed number 2 is used, not the 4 that 99 percent of the leadership 6 * 10 = 60
        // would give. 50 percent of 60 is 30, and 30 / 13 gives 2.
        var spawn = Summoner<ActionSpawn>(startCount, count, made =>
        {
            made.creature = Kind("Thorn");
            made.spawnCountPercent = percent;
            made.spawnLeadershipPercent = leadershipPercent;
            made.spawnLeadership = leadership;
            made.spawnCount = number;
        });
        Assert.Equal(spawned, spawn.GetCount());
        Assert.Equal(spawned > 0, spawn.IsAvailable());
        Clear();
        // The targeted form differs in two rows. A fixed leadership counts for each caster, so 6 *
        // 30 / 13 gives 13, and spawnMinCount lifts the last row from 0 to 1.
        var targeted = Summoner<ActionTargetedSpawn>(startCount, count, made =>
        {
            made.creature = Kind("Thorn");
            made.spawnCountPercent = percent;
            made.spawnMinCount = 1;
            made.spawnLeadershipPercent = leadershipPercent;
            made.spawnLeadership = leadership;
            made.spawnCount = number;
            made.targeting = made.gameObject.AddComponent<ActionTargetingPlaceCreature>();
        });
        Assert.Equal(summoned, targeted.GetCount(null));
    }

    /// <summary>
    /// Dead stacks and those that weren't summoned are left out, so the text is empty if no
    /// summoned stack is alive. The order is that of aliveCreatures.
    /// </summary>
    private string NewStacks()
    {
        var found = scene.aliveCreatures.Where(stack => stack.isSummoned)
            .Select(stack => $"{Name(stack.tile)} {stack.count} {stack.creature.metadata.className}");
        return string.Join("; ", found);
    }

    /// <summary>
    /// The callback comes last, so it can override the creature and the number. The fixed number 2
    /// isn't multiplied by the four casters.
    /// </summary>
    private ActionTargetedSpawn Caller<T>(Action<T>? set = null) where T : ActionTargetedSpawn, new() =>
        Summoner<T>(4, 4, made =>
        {
            made.creature = Kind("Thorn");
            made.spawnCount = 2;
            made.targeting = made.gameObject.AddComponent<ActionTargetingPlaceCreature>();
            set?.Invoke(made);
        });

    [Fact]
    public void ASummonedStackReplacesThePreviousOne()
    {
        var action = Caller<ActionTargetedSpawn>();
        Use(action, "2,1");
        Assert.Equal("2,1 2 Thorn", NewStacks());
        // The target is now taken, so the new stack appears on the free neighbour 4,1, and the one
        // on 2,1 disappears.
        PutEnemies("3,1");
        Use(action, "3,1");
        Assert.Equal("4,1 2 Thorn", NewStacks());
        // There is no free tile for a new one, so the previous one stays.
        PutEnemies("4,2 3,2 2,1 2,0 3,0");
        // The five enemies and the old summon on 4,1 fill the tiles around 3,1. The old stack
        // isn't removed first to make room for its successor.
        Use(action, "3,1");
        Assert.Equal("4,1 2 Thorn", NewStacks());
    }

    [Fact]
    public void ASummonedStoneGrowsWithTheNumberOfSummoners()
    {
        // Each of the four casters contributes the bonus: 4 * 22 = 88, in both current and maximum
        // hit points.
        Use(Caller<ActionTargetedSpawnDiggerStone>(
            made => (made.creature, made.spawnHitPointsBonus) = (Kind("DiggerStone"), 22)), "2,1");
        var stone = Tile(2, 1).creature!;
        Assert.Equal((88, 88, true), (stone.hitPoints, stone.GetEffectiveAttributes().maxHitPoints, stone.isFlyable));
        Clear();
        Use(Caller<ActionTargetedSpawnCyclopsStone>(made => made.creature = Kind("CyclopsStone")), "2,1");
        var fall = Tile(2, 1).creature!.creature.GetComponentInChildren<ActionWave>()!;
        // The damage of the prototype is the share of one caster. Without includeInactive, the
        // search would skip inactive objects.
        var one = Kind("CyclopsStone").gameObject.GetComponentInChildren<ActionWave>(includeInactive: true)!;
        Assert.Equal(4 * one.damage.maxValue, fall.damage.maxValue);
    }

    [Theory]
    [InlineData(0, "Thorn")]
    [InlineData(1, "Wulf")]
    [InlineData(3, "Wulf")]
    public void ARandomSummonIsChosenOncePerBattle(int drawn, string name)
    {
        // Set before the action is built. The creature and the targeting are checked without a
        // Use, so they must already follow from this draw.
        scene.random = new FixedRandom([drawn]);
        var action = Summoner<ActionTargetedSpawnDemonolog>(4, 4, made =>
        {
            made.targetingsRandom =
                [made.gameObject.AddComponent<ActionTargetingMove>(), made.gameObject.AddComponent<ActionTargetingPlaceItem>()];
            made.creatureRandom = [Kind("Thorn"), Kind("Wulf")];
            // The widths divide the numbers 0 to 3: 0 belongs to Thorn, 1 to 3 belong to Wulf. The
            // targeting goes with the creature at the same position, so the lists must keep the
            // same order.
            made.creatureRandomWidth = [1, 3];
        });
        Assert.Equal(name, action.creature!.metadata.className);
        Assert.Equal(name == "Thorn", action.targeting is ActionTargetingMove);
    }

    /// <summary>A stack of 10 has died on 2,1. Each of the 4 casters can raise a leadership of 20, or of 32 for wolves.</summary>
    [Theory]
    [InlineData("Footman", 5)]
    [InlineData("Wulf", 9)]
    public void RevivedCreaturesKeepTheirKind(string name, int count)
    {
        // The casters together raise 4 * 20 = 80 or 4 * 32 = 128. Both amounts stay below the ten
        // dead, so it is the leadership that limits them.
        var action = Summoner<ActionTargetedRaiseMajor>(4, 4, made =>
        {
            made.defaultSpawnLeadership = 20;
            made.specialSpawnLeadership = 32;
            made.targeting = made.gameObject.AddComponent<ActionTargetingRaiseMajor>();
        });
        var dead = scene.InstantiateCreature(Kind(name), theirs, Tile(2, 1), 10, null, false, false)!;
        dead.Die(null, null, null, null, ActionDamageFlags.None);
        Assert.True(action.CanTarget(Tile(2, 1), false));
        Use(action, "2,1");
        Assert.Equal($"2,1 {count} {name}", NewStacks());
        Assert.False(dead.creature.isVisible);
    }

    [Fact]
    public void APhantomIsRestrictedAndExpires()
    {
        var action = Summoner<ActionTargetedSpawnPhantom>(4, 4, made =>
            made.targeting = made.gameObject.AddComponent<ActionTargetingBuffPhantom>(
                one => one.targetType = ActionTargetType.Ally));
        scene.InstantiateCreature(Kind("Archer"), ours, Tile(2, 1), 10, null, false, false);
        Use(action, "2,1");
        var phantom = scene.aliveCreatures[^1];
        var weight = Kind("Archer").metadata.leadership;
        // Four casters at 45 each can copy a leadership of 180, but the copy can't outnumber the
        // ten archers.
        Assert.Equal((true, Math.Min(10, 4 * 45 / weight)), (phantom.isPhantom, phantom.count));
        Assert.Empty(phantom.creature.specialActions!);
        Assert.False(action.CanTarget(phantom.tile, false));
        for (var turn = 0; turn < 2; turn++)
        {
            Assert.False(phantom.isDead);
            // The effects are copied first, because an effect that ends can change the list during
            // the loop. The phantom must be alive before each of the two turns and dead after the
            // second.
            foreach (var effect in phantom.effects.ToArray())
                effect.OnBeforeNewTurn(null);
        }
        Assert.True(phantom.isDead);
        // All neighbouring tiles are occupied: there is no new copy, and the previous one stays.
        Use(action, "2,1");
        var last = scene.aliveCreatures[^1];
        // The last phantom already fills one neighbouring tile, so enemies go only to those still
        // free.
        PutEnemies(string.Join(' ', Neighbours("2,1")));
        Use(action, "2,1");
        Assert.False(last.isDead);
    }

    /// <summary>
    /// Enumerating a tile gives its neighbours. Only a creature makes one count as occupied here.
    /// </summary>
    private IEnumerable<string> Neighbours(string tile)
    {
        var free = new List<string>();
        foreach (var next in At(tile))
            if (next.creature == null)
                free.Add(Name(next));
        return free;
    }

    [Theory]
    // Ten rolls, and one for the other 15 creatures; a single roll; no coins.
    [InlineData(25, false, "3 3 3 3 3 1 1 1 1 1 2", 50)]
    [InlineData(25, true, "2", 2)]
    [InlineData(2, false, "1 2 9", 3)]
    [InlineData(1, false, "0 9", -1)]
    public void ChestGoldGrowsWithTheNumberOfCreatures(int startCount, bool coinsCountAbsolute, string draws, int gold)
    {
        // The start count decides, not the single creature left. For 25, the ten rolls add up to
        // 20 and the roll of 2 counts for the other 15, so 20 + 30 = 50. For 2, the rolls 1 and 2
        // give 3, and the 9 isn't drawn.
        var action = Summoner<ActionChest>(startCount, 1, made =>
        {
            made.coinsMin = 0;
            made.coinsMax = 9;
            made.coinsCountAbsolute = coinsCountAbsolute;
            made.chestPrototype = Templates.Of(() => new GameObject("Chest").AddComponent<FieldChest>());
        });
        scene.random = new FixedRandom(draws.Split(' ').Select(float.Parse));
        Use(action, "2,1");
        // -1 stands for no chest, and also for one that doesn't hold exactly one reward.
        Assert.Equal(gold, Tile(2, 1).GetActivatable() is FieldChest { rewards: [var reward] } ? reward.gold : -1);
    }

    [Fact]
    public void AStashIsOnlyOfferedWhereItsChestHasRoom()
    {
        var action = Give<ActionChestBandit>("0,1", made =>
        {
            made.targetType = ActionTargetType.FreeTile;
            made.chestPrototype = Templates.Of(() => new GameObject("Chest").AddComponent<FieldChest>());
        });
        Assert.True(scene.PlaceObject(new GameObject("Purse").AddComponent<Loot>(), Tile(2, 1)));
        // The purse doesn't stop a creature from standing here, so the refusal below comes from
        // the chest's own need for room.
        Assert.True(Tile(2, 1).IsFreeFor(action.owner));
        Assert.Equal((false, true), (action.CanTarget(Tile(2, 1), false), action.CanTarget(Tile(1, 1), false)));
    }

    [Fact]
    public void AChargedShotUsesUpTheCharge()
    {
        var shot = Give<ActionRangedCharged>("0,1", made => (made.damage, made.chargedDamage) = (Damage(1), Damage(3)));
        // The charge is added by hand to the same creature, so it needs SetOwner, and it is tied
        // to the shot that it loads.
        var action = shot.owner!.creature.gameObject.AddComponent<ActionCharge>(made => made.chargedAction = shot);
        action.SetOwner(shot.owner);
        PutEnemies("3,1");
        Assert.True(action.IsAvailable());
        Use(action, "0,1");
        Assert.False(action.IsAvailable());
        // The charged shot deals 3 * 10 = 30 once. It also frees the charge action again, and the
        // next shot is back to 10.
        Assert.Equal("3,1 -30", Use(shot, "3,1"));
        Assert.True(action.IsAvailable());
        Assert.Equal("3,1 -10", Use(shot, "3,1"));
    }
}
