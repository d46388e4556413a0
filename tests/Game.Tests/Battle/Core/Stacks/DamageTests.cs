/*
 * Follows damage and healing from the input to the hit points of a stack. The first tests only
 * calculate a range, the next ones apply hits with prepared random numbers, and the later ones
 * check how losses, healing and the log are derived. Stacks have 10 creatures with 10 hit points
 * unless a test changes that. The hit points of a stack belong to its top creature; the others are
 * complete.
 */
namespace Hexbanner.Tests;

public class DamageTests : BattleTest
{
    private static ActionDamage Damage(
        int min, int max, ActionDamageType type = ActionDamageType.Physical, int critical = 0,
        ActionDamageFlags flags = ActionDamageFlags.None) =>
        new() { type = type, minValue = min, maxValue = max, criticalPercent = critical, flags = flags };

    /// <summary>
    /// A defence of 20 leaves 80 % of 100 to 200. A piercing of 0.5 halves a defence of 40 to the
    /// same 20. At 100 the limit applies and 25 % remain, and a negative defence doesn't increase
    /// the damage.
    /// </summary>
    [Theory]
    // Ten attackers with a damage of 10 to 20 each. Each point of defence reduces it by 1 %, at most by 75 %.
    [InlineData(0, 0, 100, 200)]
    [InlineData(20, 0, 80, 160)]
    [InlineData(100, 0, 25, 50)]
    [InlineData(40, 0.5, 80, 160)]
    [InlineData(-10, 0, 100, 200)]
    public void DefenceReducesDamage(int defense, double piercing, int min, int max)
    {
        var defender = Stack(0, 0, set: creature => creature.attributes.physicalDefense = defense);
        var input = Damage(10, 20).CreateDamageInput(1);
        input.defensePiercing = Utilities.ToFix64((float)piercing);
        var data = CreatureStack.CalculateDamageDataWithEffects(defender, Stack(1, 0), 10, null, input);
        // 0.01 isn't exact in binary.
        Assert.Equal((min, max), ((int)Fix64.Round(data.minValue), (int)Fix64.Round(data.maxValue)));
    }

    /// <summary>
    /// Ten attackers with 2 damage and a factor of 3 deal 2 × 10 × 3 = 60. Ignoring the count gives
    /// 2 × 3 = 6, and raw damage ignores the factor: 2 × 10 = 20.
    /// </summary>
    [Theory]
    [InlineData(ActionDamageType.Magical, ActionDamageFlags.None, 60)]
    [InlineData(ActionDamageType.Physical, ActionDamageFlags.IgnoreStackCount, 6)]
    [InlineData(ActionDamageType.Raw, ActionDamageFlags.None, 20)]
    public void AttackMultipliesAllButRawDamage(ActionDamageType type, ActionDamageFlags flags, int expected)
    {
        var attacker = Stack(1, 0, set: creature => creature.attributes.damageFactor = 3);
        var input = Damage(2, 2, type, flags: flags).CreateDamageInput(1);
        var data = CreatureStack.CalculateDamageDataWithEffects(Stack(0, 0), attacker, 10, null, input);
        Assert.Equal(expected, data.average);
    }

    /// <summary>
    /// The range is 20 to 40, so a draw of 0.5 gives 30, and a critical hit makes it 45. A chance
    /// of 30 % is met by 0.2 but not by 0.3, as the draw must be lower. With 0.123 the result is
    /// 22.46, of which 22 are dealt.
    /// </summary>
    [Theory]
    // The critical hit is rolled first, and only when its chance is neither 0 nor 1.
    [InlineData(0, "0.5", 30)]
    [InlineData(100, "0.5", 45)]
    [InlineData(30, "0.2 0.5", 45)]
    [InlineData(30, "0.3 0.5", 30)]
    // The random part is rounded to three decimals, and fractions of a hit point are dropped.
    [InlineData(0, "0.12345", 22)]
    public void AHitRollsForCriticalBeforeDamage(int critical, string draws, int dealt)
    {
        // The draws are used in this order, so a roll too many or too few would shift the damage
        // to another number.
        scene.random = new FixedRandom(draws.Split(' ').Select(float.Parse));
        var victim = Stack(0, 0);
        Assert.Equal(dealt, victim.TakeActionDamage(Stack(1, 0), null, Damage(2, 4, critical: critical), 1, null));
        Assert.Equal(100 - dealt, victim.totalHitPoints);
        Assert.Equal(dealt, victim.totalDamaged);
    }

    [Fact]
    public void EveryHitDealsAtLeastOneDamage()
    {
        var victim = Stack(0, 0, set: creature => creature.attributes.physicalDefense = 100);
        // The strongest defence leaves 0.25 of 1 damage, which is raised to 1 and not dropped.
        Assert.Equal(1, victim.TakeActionDamage(null, null, Damage(1, 1), 1, null));
    }

    /// <summary>
    /// The stack has 4 × 10 + 4 = 44 hit points. After 15 damage 29 are left, which are two
    /// complete creatures and a top one with 9.
    /// </summary>
    [Theory]
    // Five creatures with 10 hit points each; the top one has 4.
    [InlineData(3, 5, 1)]
    [InlineData(4, 4, 10)]
    [InlineData(15, 3, 9)]
    [InlineData(43, 1, 1)]
    [InlineData(44, 0, 0)]
    [InlineData(500, 0, 0)]
    public void DamageKillsCreaturesOneAfterTheOther(int damage, int count, int hitPoints)
    {
        // Both ways of taking damage must lead to the same losses. Each gets its own victim on its
        // own tile.
        foreach (var isRaw in new[] { false, true })
        {
            var victim = Stack(isRaw ? 1 : 0, 0);
            victim.count = 5;
            victim.hitPoints = 4;
            if (isRaw)
                victim.TakeRawDamage(null, null, damage, false, false, null);
            else
                Assert.Equal(Math.Min(damage, 44), victim.TakeActionDamage(null, null, Damage(damage, damage), 1, null));
            Assert.Equal((count, hitPoints, count == 0), (victim.count, victim.hitPoints, victim.isDead));
        }
    }

    [Fact]
    public void HitsInConsecutiveRoundsAreCountedTogether()
    {
        var (victim, attacker) = (Stack(0, 0), Stack(1, 0));
        var counts = "";
        // Hits in the same or the next round continue the count: 1, 2, 3. Round 3 passes without a
        // hit, so the count starts again at 1 in round 4.
        foreach (var round in new[] { 1, 1, 2, 4, 5 })
        {
            scene.currentRound = round;
            victim.TakeRawDamage(attacker, null, 1, false, false, null);
            counts += victim.consequentDamagesTaken;
        }
        Assert.Equal("12312", counts);
    }

    /// <summary>
    /// With a top creature at 4 the stack has 24 hit points. Healing 25 makes 49, which is five
    /// creatures with 9 at the top. Without resurrection only the missing 6 are healed.
    /// Resurrection ends at the 50 of the starting count, so 26 of 100 are used, while spawning
    /// makes 124, or 13 creatures. A top creature at 15 keeps its surplus, and only two creatures
    /// of 10 return.
    /// </summary>
    [Theory]
    // Three of five creatures are left. Each has up to 10 hit points, and the top one has 4, or 5 more than usual.
    [InlineData(4, CreatureStackHealing.HitPointsOnly, 25, 3, 10, 6)]
    [InlineData(4, CreatureStackHealing.Resurrect, 25, 5, 9, 25)]
    [InlineData(4, CreatureStackHealing.Resurrect, 100, 5, 10, 26)]
    [InlineData(15, CreatureStackHealing.Resurrect, 100, 5, 15, 20)]
    [InlineData(4, CreatureStackHealing.SpawnMore, 100, 13, 4, 100)]
    [InlineData(4, CreatureStackHealing.Resurrect, -5, 3, 4, 0)]
    public void TheKindOfHealingLimitsResurrection(
        int top, CreatureStackHealing mode, int value, int count, int hitPoints, int healed)
    {
        var stack = Stack(0, 0);
        stack.startCount = 5;
        stack.count = 3;
        stack.hitPoints = top;
        // Calculated before the healing, because the result depends on the hit points that are
        // still missing.
        var expected = stack.CalculateHealingValue(null, null, new HealingInput { mode = mode, value = value });
        stack.TakeHealing(null, null, value, mode, null);
        Assert.Equal((count, hitPoints, healed), (stack.count, stack.hitPoints, stack.totalHealed));
        // A negative value is passed through by the calculation, but it heals nothing and does no
        // damage.
        Assert.Equal(value < 0 ? value : healed, expected);
    }

    private sealed class Lines : BattleLog
    {
        public List<string> written = [];
        /// <summary>
        /// Single quotes keep the expected lines readable as C# strings.
        /// </summary>
        public override void Log(JObject entry) => written.Add(entry.ToJson().Replace('"', '\''));
    }

    [Fact]
    public void TheLogExplainsTheDamageCalculation()
    {
        var lines = new Lines();
        scene.log = lines;
        // One draw is enough, because a critical chance of 0 needs no roll.
        scene.random = new FixedRandom([0.5f]);
        var side = Side(PlayerSide.Player);
        var (victim, attacker) = (Stack(0, 0, side, set: c => c.attributes.physicalDefense = 50), Stack(1, 0, side));
        // Ten creatures deal 20 to 40, a defence of 50 halves this to 10 to 20, and the draw of
        // 0.5 gives 15. The victim falls from 100 to 85 hit points, which are 9 creatures.
        victim.TakeActionDamage(attacker, 10, null, Damage(2, 4, flags: ActionDamageFlags.Burning), 1, null);
        // From 85 to 73 hit points the count falls from 9 to 8, so the log reports one killed
        // creature.
        victim.TakeRawDamage(null, null, 12, false, false, null);
        // The ten healers turn 2 into 20. This raises 73 to 93 hit points and the count from 8 to
        // 10, so "healed" is 2: it counts creatures, not hit points.
        victim.TakeHealing(attacker, null, 2, CreatureStackHealing.Resurrect, null);
        const string range =
            "'min':20,'max':40,'critical':0,'damageFactor':'1','defencePiercing':'0','flags':'Burning'";
        Assert.Equal(
            [
                "{'t':'damage','player':'Left','target':'Footman','from':'Footman',"
                + "'initial':{'type':'Physical','minSingle':2,'maxSingle':4,'count':10," + range + "},"
                + "'effected':{'type':'Physical'," + range + "},'attack':'1','defense':'2','defenseValue':50,"
                + "'intermediate':{'type':'Physical','min':'10','max':'20','critical':0,'flags':'Burning'},"
                + "'preprocessed':15,'value':15}",
                "{'t':'damageRaw','player':'Left','target':'Footman','value':12,'killed':1}",
                "{'t':'healing','player':'Left','target':'Footman','from':'Footman','initialValue':20,'value':20,'healed':2}",
            ],
            lines.written);
    }
}
