/*
 * Checks the order in which actors take their turns, one rule per row, by calling the comparison
 * directly without a scene. Actor provides the values that are compared and leaves everything else
 * empty.
 */
namespace Hexbanner.Tests;

public class InitiativeTests
{
    /// <summary>
    /// Two actors with default values are equal, so a row names just the values that matter to its
    /// rule.
    /// </summary>
    private sealed record Actor(
        string name, int initiative = 5, int speedOrder = 3, int powerOrder = 100, int randomOrder = 0,
        bool isWaitingOrder = false, BattleSceneActorType type = BattleSceneActorType.Creature) : IBattleSceneActor
    {
        public BattlePlayerBase? startPlayer => null;
        public BattlePlayerBase? player => null;
        public bool expired => false;
        public bool isPhantom => false;
        public void StartTurn() { }
        public void FinishTurn() { }
    }

    /// <summary>
    /// The first actor has to act first, in some rows although a weaker rule favours the second:
    /// initiative 6 beats 5 despite a speed of 9. Among those who wait, initiative counts the other
    /// way round. For the draws, int.MaxValue - int.MinValue overflows to -1, so the largest value
    /// comes before the smallest.
    /// </summary>
    public static TheoryData<string, IBattleSceneActor, IBattleSceneActor> FirstAndSecond => new()
    {
        { "higher initiative", new Actor("a", 6), new Actor("b", 5, 9) },
        { "then higher speed", new Actor("a", speedOrder: 4), new Actor("b", powerOrder: 1) },
        { "then less power", new Actor("a", powerOrder: 99, randomOrder: 5), new Actor("b") },
        { "then the smaller draw", new Actor("a", randomOrder: -3), new Actor("b", randomOrder: 3) },
        { "draws wrap around", new Actor("a", randomOrder: int.MaxValue), new Actor("b", randomOrder: int.MinValue) },
        { "who doesn't wait", new Actor("a", 1), new Actor("b", 9, isWaitingOrder: true) },
        { "the slower of those who wait", new Actor("a", 4, isWaitingOrder: true), new Actor("b", isWaitingOrder: true) },
        { "extra turns", new Actor("a", 1, type: BattleSceneActorType.InstantCreature), new Actor("b", 9) },
    };

    [Theory]
    [MemberData(nameof(FirstAndSecond))]
    public void TheStackPreferredByTheRuleActsFirst(string rule, IBattleSceneActor first, IBattleSceneActor second)
    {
        // The comparison is made in both directions, because sorting needs opposite signs when the
        // arguments are swapped.
        Assert.True(BattleScene.CompareCreatureInitiative(first, second) < 0, rule);
        Assert.True(BattleScene.CompareCreatureInitiative(second, first) > 0, rule);
    }
}
