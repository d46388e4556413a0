/*
 * Follows the AI through the decisions of a single turn: moving and hitting, waiting, defending,
 * retreating and casting. BeginTurn fixes the random draws and Decide returns the decision as text
 * without carrying it out, so a test moves the stack itself before it asks for the next step. The
 * number of draws matters as much as their values, because it shows which choices the AI really
 * made. Tests that only need the options use Weigh, which replaces the fixed draws with a seeded
 * generator.
 */
namespace Hexbanner.Tests;

public class DecisionTests : AiTest
{
    [Fact]
    public void AnAttackConsistsOfAMoveAndAHit()
    {
        var mover = Put(ours, "Footman:10@0,0")[0];
        Put(theirs, "Footman:10@3,0");
        // Whether to wait, whom to attack, what to do.
        BeginTurn(mover, 0, 0, 0);
        Assert.Equal("Move 2,0", Decide());
        // Carries out the decided move by hand: two tiles, two action points.
        Tile(2, 0).AttachStack(mover);
        mover.actionPointsSpent = 2;
        // All three draws are used up, so this answer has to come from the plan made before the
        // move. A new plan would draw again and fail.
        Assert.Equal("DefaultAction 3,0", Decide(newCreature: false));
    }

    [Fact]
    public void ThePlanIsDiscardedWhenTheMovementWasStopped()
    {
        var mover = Put(ours, "Footman:10@0,0")[0];
        Put(theirs, "Footman:10@3,0");
        BeginTurn(mover, 0, 0, 0);
        Decide();
        // The stack gets only as far as 1,0 instead of 2,0. Raising the reset counter makes the AI
        // drop its plan, and new draws are supplied because it has to choose again.
        Tile(1, 0).AttachStack(mover);
        AILogicState.reset++;
        BeginTurn(mover, 0, 0, 0);
        Assert.Equal("Move 2,0", Decide(newCreature: false));
    }

    [Fact]
    public void AFrightenedStackDefendsOnce()
    {
        var mover = Put(ours, "Footman:10@0,0")[0];
        Put(theirs, "Footman:10@1,0");
        // The key alone matters, its value is null. The AI defends without a single draw and uses
        // up the key, so the second decision is a normal attack.
        mover.scriptData[AILogicState.DefendOnceKey] = null;
        BeginTurn(mover);
        Assert.Equal("Defend", Decide());
        BeginTurn(mover, 0, 0, 0);
        Assert.Equal("DefaultAction 1,0", Decide());
    }

    [Fact]
    public void AStrongArmyNeverWaits()
    {
        // Without the first draw: our side is much stronger.
        var mover = Put(ours, "Footman:100@0,0")[0];
        Put(theirs, "Footman:10@1,0");
        BeginTurn(mover, 0, 0);
        Assert.Equal("DefaultAction 1,0", Decide());
    }

    [Fact]
    public void ADefendingSideStillShoots()
    {
        // Our archers win without a walk: nobody has to go to the enemy, who can't reach them yet.
        var stacks = Put(ours, "Archer:100@0,0 Footman:1@1,2");
        Put(theirs, "Zombie:10@3,0");
        Assert.Contains("100 Attack on Zombie at (3, 0)", Weigh(stacks[0]));
        // The lone Footman has nothing else to weigh, not even waiting. Once it stands at 2,0,
        // next to the Zombies, the attack is an option again.
        Assert.Equal(["100 Defend"], Weigh(stacks[1]));
        Tile(2, 0).AttachStack(stacks[1]);
        Assert.Contains("100 Attack on Zombie at (3, 0)", Weigh(stacks[1]));
    }

    /// <summary>
    /// The drawn number runs through the weights in order. The friend at 1,0 covers 0 up to but not
    /// including 100, so 99 still selects it, while 100 is the first number for the enemy at 2,2,
    /// who is reached by way of 1,1.
    /// </summary>
    [Theory]
    [InlineData(0, "DefaultAction 1,0")]
    [InlineData(99, "DefaultAction 1,0")]
    [InlineData(100, "Move 1,1")]
    public void ABerserkStackAttacksFriendsAndEnemies(float drawn, string expected)
    {
        var stacks = Put(ours, "Footman:10@0,0 Footman:10@1,0");
        Put(theirs, "Footman:10@2,2");
        scene.AddEffect(new GameObject("Rage").AddComponent<BerserkEffect>(), theirs, stacks[0], 1, null);
        // Whom to attack, and the choice of the only thing that is left to do. The friend weighs 100.
        BeginTurn(stacks[0], 0, drawn, 0);
        Assert.Equal(expected, Decide());
    }

    [Fact]
    public void AnAdjacentEnemyMakesAShooterRetreatBeforeShooting()
    {
        var mover = Put(ours, "Archer:10@0,0")[0];
        Put(theirs, "Footman:10@1,0");
        // The retreat comes last in the list: 100 for the shot, 0 for waiting, 500 for it.
        BeginTurn(mover, 0, 0, 100, 0, 0, 0);
        var retreat = Decide();
        Assert.StartsWith("Move", retreat);
        // Which tile is chosen is left open; it only has to be out of the enemy's reach for a
        // direct blow. The shot at the same enemy then follows from there.
        var place = scene.decision.GetTarget(scene)!;
        Assert.False(place.IsNextTo(Tile(1, 0)));
        place.AttachStack(mover);
        mover.actionPointsSpent = 1;
        Assert.Equal("DefaultAction 1,0", Decide(newCreature: false));
    }

    [Fact]
    public void AnImmobileStackOnlyUsesActionsWithinReach()
    {
        var mover = Put(ours, "Footman:10@0,0")[0];
        Put(theirs, "Footman:10@3,0");
        mover.creature.attributes.AddFlag(CreatureAttributes.CantMove);
        // Effective attributes are kept until they are marked as outdated, so the flag would go
        // unnoticed without this call.
        mover.SetAttributesDirty();
        // Options name their target, so no line with "Footman" means that the enemy 3 tiles away
        // isn't considered at all.
        Assert.DoesNotContain(Weigh(mover), line => line.Contains("Footman"));
        Assert.Contains(scene.decision.type, new[] { BattleDecisionType.Wait, BattleDecisionType.Defend });
    }

    [Fact]
    public void AHeroCastsOnlyAffordableSpells()
    {
        var hero = new GameObject("Hero").AddComponent<BattleCpuPlayer>(made => made.location = PlayerLocation.Left);
        scene.players.Add(hero);
        // The hero takes the place of our usual side. It is set up before it gets stacks, and its
        // turn starts before the AI is asked.
        hero.Setup(new ArmyHero(CreatureFaction.Academy, 10), null);
        hero.Configure();
        hero.Initialize(null);
        var mover = Put(hero, "Footman:10@0,0")[0];
        Put(theirs, "Footman:100@3,0");
        hero.StartNewTurn();
        Assert.Contains(Weigh(mover), line => line.Contains("Spell"));
        // Nothing but the runes changes between the two checks, so their lack alone removes the
        // spells.
        hero.runes = 0;
        Assert.DoesNotContain(Weigh(mover), line => line.Contains("Spell"));
        Assert.False(hero.isSpecialButtonAvailable);
    }

    /// <summary>The smaller enemy could just reach the archer in the corner, who has already acted.</summary>
    [Fact]
    public void AHeroSlowsTheEnemyThatCanOnlyJustReachAStack()
    {
        var hero = new GameObject("Hero").AddComponent<BattleCpuPlayer>(made => made.location = PlayerLocation.Left);
        scene.players.Add(hero);
        hero.Setup(new SlowCaster(), null);
        hero.Configure();
        hero.Initialize(null);
        var mover = Put(hero, "Archer:10@0,0")[0];
        Put(hero, "Archer:10@5,3")[0].FinishTurn();
        // The 20 Footmen at 1,1 are 4 tiles from the corner at 5,3, the 10 at 2,0 only 3. Size
        // alone would favour the wrong target.
        Put(theirs, "Footman:20@1,1 Footman:10@2,0");
        hero.StartNewTurn();
        Assert.Contains(Weigh(mover), line => line.EndsWith("Spell Nature.Slow on Footman at (2, 0)"));
    }

    /// <summary>
    /// Offers a single spell, which leaves the AI only the question of whom to cast it on.
    /// </summary>
    private sealed class SlowCaster : IPlayerProvider, ISpellProvider
    {
        public CreatureFaction faction => CreatureFaction.Elves;
        public int level => 10;
        string IPlayerProvider.skinId => "ElvesCommon";
        public IEnumerable<IEnumerable<string>> GetSpellNames() => [["Nature.Slow"]];
        public IPlayerSpellData GetAvailableSpell(string name) => new SimpleSpellData(name, 0, 0);
    }
}
