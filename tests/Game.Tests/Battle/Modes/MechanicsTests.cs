/*
 * Checks the battle scripts that add special rules to a fight: dragons, poisoned tiles, profession
 * bonuses and loot. A test places stacks with Unit, creates the script with Script, and then calls
 * by hand the hook under test, such as DoStart, DoStartRound or InitializeCreatureStack. Many of
 * these rules act through an effect that the hook leaves in the stack's effects, which the test
 * then triggers directly. Stacks that a script has to find on the field must stand there before
 * the hook is called.
 */
namespace Hexbanner.Tests;

public class MechanicsTests : BattleTest
{
    /// <summary>
    /// Places a stack in row 0 with an initiative of 5 and a melee attack as its default action, so
    /// that changes to either can be measured. The name and level are written to the metadata
    /// afterwards, before a script looks at them.
    /// </summary>
    private CreatureStack Unit(string name, int x, BattlePlayerBase side, int level = 1)
    {
        var stack = Stack(x, 0, side, set: creature =>
        {
            creature.attributes.initiative = 5;
            creature.defaultAction = creature.gameObject.AddComponent<ActionMelee>();
        });
        stack.creature.metadata.className = name;
        stack.creature.metadata.level = level;
        return stack;
    }

    /// <summary>
    /// The script gets a game object of its own, and set fills its fields while the component is
    /// added, before the caller can use it.
    /// </summary>
    private T Script<T>(Action<T>? set = null) where T : BattleSceneScript, new() =>
        new GameObject(typeof(T).Name).AddComponent<T>(made => set?.Invoke(made));

    [Fact]
    public void ADragonSlowsEnemiesOfSomeLevelsForTwoTurns()
    {
        var (ours, theirs) = (Side(PlayerSide.Player), Side(PlayerSide.Enemy));
        var dragon = Unit("DragonBlack", 0, ours, 2);
        var (low, high) = (Unit("Peasant", 1, theirs, 2), Unit("Titan", 2, theirs, 5));
        Script<BlackDragonMechanics>(made => (made.minLevel, made.maxLevel) = (1, 3)).DoStart();
        // Only low loses a point of initiative. The dragon's own level 2 lies within 1 to 3 too,
        // but it is not its own enemy, and level 5 is out of range.
        Assert.Equal([5, 4, 5], new[] { dragon, low, high }.Select(stack => stack.GetEffectiveAttributes().initiative));
        var cookies = new List<CreatureStackEffectCookie>();
        low.effects[0].FillCookies(cookies);
        // The effect lasts two turns: the first call leaves it active, the second ends it.
        cookies[0].OnNewTurn();
        Assert.False(cookies[0].IsOver());
        cookies[0].OnNewTurn();
        Assert.True(cookies[0].IsOver());
    }

    [Theory]
    [InlineData(MoveType.Walk, 7)]
    [InlineData(MoveType.HalfFly, 10)]
    public void PoisonedTilesDamageWalkingStacksOncePerTurn(MoveType moveType, int hitPoints)
    {
        var stack = Unit("Peasant", 1, Side(PlayerSide.Player));
        stack.creature.moveType = moveType;
        // Two poisons of 3 lie on the same tile, but only one counts: a walking stack falls from
        // 10 to 7, not to 4. HalfFly takes no damage.
        for (var i = 0; i < 2; i++)
            Put<PlaceablePoison>(1, 0, poison =>
                poison.damage = new ActionDamage { type = ActionDamageType.Raw, minValue = 3, maxValue = 3 });
        Script<DragonEmeraldMechanics>().InitializeCreatureStack(stack);
        stack.effects[0].OnBeforeNewTurn(null);
        Assert.Equal(hitPoints, stack.hitPoints);
    }

    [Theory]
    [InlineData(4, 1)]
    [InlineData(5, 0)]
    public void PoisonedTilesDisappearAfterSomeRounds(int round, int left)
    {
        // Laid in round 3 for 2 rounds, the poison is still there in round 4 and is removed when
        // round 5 starts, as 3 + 2 = 5.
        Put<PlaceablePoison>(1, 0, poison => (poison.startRound, poison.roundDuration) = (3, 2));
        scene.currentRound = round;
        Script<DragonEmeraldMechanics>().DoStartRound();
        Assert.Equal(left, Tile(1, 0).placeables.Count);
    }

    [Fact]
    public void EnemiesPreferTheBoneDragonAsTarget()
    {
        var (ours, theirs) = (Side(PlayerSide.Player), Side(PlayerSide.Enemy));
        var (dragon, friend, enemy) = (Unit("DragonBone", 0, ours), Unit("Bat", 1, ours), Unit("Bat", 2, theirs));
        var script = Script<DragonBoneMechanics>();
        // Both get the same call, but only the stack on the other side receives the dragon as its
        // initialEnemy; the dragon's friend keeps null.
        script.InitializeCreatureStack(friend);
        script.InitializeCreatureStack(enemy);
        Assert.Equal((null, dragon), (friend.initialEnemy, enemy.initialEnemy));
    }

    [Theory]
    [InlineData(CreatureProfession.Archer, CreatureProfession.Mage, 14)]
    [InlineData(CreatureProfession.Archer, CreatureProfession.Warrior, 10)]
    public void ProfessionsHaveDamageBonusesAgainstEachOther(CreatureProfession attacker, CreatureProfession target, int tenths)
    {
        var (archer, mage) = (Unit("Archer", 0, Side(PlayerSide.Player)), Unit("Mage", 1, Side(PlayerSide.Enemy)));
        archer.creature.metadata.profession = attacker;
        mage.creature.metadata.profession = target;
        Script<BattleSceneMechanicsScript>().InitializeCreatureStack(archer);
        var damage = new DamageInput { damageFactor = 1 };
        archer.effects[0].AffectDealtDamage(archer.creature.defaultAction, mage, ref damage);
        // Compared in whole tenths, since the factor is a fixed-point number: 1.4 gives 14, and 10
        // means no bonus. The flag must be set exactly when there is a bonus.
        Assert.Equal(tenths, (int)Fix64.Round(damage.damageFactor * 10));
        Assert.Equal(tenths > 10, damage.flags.HasFlag(ActionDamageFlags.ProfessionBonusFlag));
        var special = new DamageInput { damageFactor = 1 };
        // Damage without an action gets no bonus, so the factor stays at one even for an archer
        // against a mage.
        archer.effects[0].AffectDealtDamage(null, mage, ref special);
        Assert.Equal(Fix64.One, special.damageFactor);
    }

    [Fact]
    public void EachEnemyDropsAtMostOneResource()
    {
        var enemy = scene.cpuPlayer = Side(PlayerSide.Enemy);
        var stacks = Enumerable.Range(0, 3).Select(slot =>
        {
            var stack = Unit("Bat", slot, enemy);
            stack.originalIndex = slot;
            return stack;
        }).ToList();
        // Nine items are asked for but only three stacks can drop one, so the limit of one each
        // decides the result.
        var script = Script<ItemResourcesBattleScript>(made =>
            made.lootConfig = new ItemResourcesConfiguration([new(5, 1)]) { minItems = 9, maxItems = 9 });
        scene.scripts = [script];
        stacks.ForEach(script.InitializeCreatureStack);
        foreach (var stack in stacks)
            stack.Die(null, null, null, null, ActionDamageFlags.None);
        // The first stack comes back and dies a second time; its second death must not add a
        // fourth iron.
        Assert.True(stacks[0].Resurrect(1));
        stacks[0].Die(null, null, null, null, ActionDamageFlags.None);
        var loot = scene.GetRewardItemResources()!;
        Assert.Equal([("iron", 1), ("iron", 1), ("iron", 1)], loot.Select(found => (found.id!, found.amount)));
    }
}
