/*
 * Wraps a stack so that it can act once more without losing the state of its regular turn.
 * StartTurn saves the spent action points and the finished flag and clears them; FinishTurn puts
 * them back. The two must be called as a pair, in this order.
 */
namespace Hexbanner;

/// <summary>An extra turn for a stack, outside the normal order.</summary>
public sealed class InstantCreatureActor(CreatureStack stack, IBattleSceneActor? donor) : IBattleSceneActor
{
    private int savedActionPointsSpent;
    private bool savedIsWaiting;
    private bool savedHasFinishedTurn;

    public CreatureStack stack { get; } = stack;

    public string name => ((IBattleSceneActor)stack).name;
    public BattlePlayerBase? startPlayer => stack.startPlayer;
    public BattlePlayerBase? player => stack.player;
    /// <summary>
    /// The sort keys are copied from the donor on creation, so later changes to it don't move this
    /// entry. Without a donor they are all 0.
    /// </summary>
    public int initiative { get; } = donor?.initiative ?? 0;
    public int speedOrder { get; } = donor?.speedOrder ?? 0;
    public int powerOrder { get; } = donor?.powerOrder ?? 0;
    public int randomOrder { get; } = donor?.randomOrder ?? 0;
    public bool isWaitingOrder => false;
    public BattleSceneActorType type => BattleSceneActorType.InstantCreature;
    /// <summary>
    /// If the stack dies, its extra turn expires with it.
    /// </summary>
    public bool expired => stack.isDead;
    public bool isPhantom => stack.isPhantom;

    public void StartTurn()
    {
        // Saved before the fields are cleared below; FinishTurn has no other source for them.
        savedActionPointsSpent = stack.actionPointsSpent;
        savedHasFinishedTurn = stack.hasFinishedTurn;
        savedIsWaiting = true;
        stack.actionPointsSpent = 0;
        stack.hasFinishedTurn = false;
    }

    /// <summary>Restores the action points. The stack is marked as waiting, whether or not it was before.</summary>
    public void FinishTurn()
    {
        stack.actionPointsSpent = savedActionPointsSpent;
        stack.hasFinishedTurn = savedHasFinishedTurn;
        stack.isWaiting = savedIsWaiting;
    }
}
