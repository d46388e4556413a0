/*
 * Lets a stack take its place in the initiative line and keeps its state for each turn. The sort
 * keys are read from the stack on demand, so they follow its changes. InitializeTurn renews the
 * retaliations, while ResetTurn clears waiting, skipping and spent action points and leaves the
 * retaliations alone.
 */
namespace Hexbanner;

public sealed partial class CreatureStack
{
    string IBattleSceneActor.name => creature.metadata.className;
    BattlePlayerBase? IBattleSceneActor.startPlayer => startPlayer;
    int IBattleSceneActor.initiative => GetEffectiveAttributes().initiative;

    int IBattleSceneActor.speedOrder => knownAttributes.speed;
    /// <summary>
    /// Power reads the creature's metadata, so a stack without it sorts as 0 instead of failing.
    /// </summary>
    int IBattleSceneActor.powerOrder => creature != null && creature.metadata != null ? power : 0;
    int IBattleSceneActor.randomOrder => randomSort;
    bool IBattleSceneActor.isWaitingOrder => isWaiting;
    BattleSceneActorType IBattleSceneActor.type => BattleSceneActorType.Creature;
    bool IBattleSceneActor.expired => isDead;
    bool IBattleSceneActor.isPhantom => isPhantom;

    public void StartTurn() { }

    /// <summary>
    /// Only sets a flag; ResetTurn clears it.
    /// </summary>
    public void FinishTurn() => hasFinishedTurn = true;

    /// <summary>Called when a round begins.</summary>
    public void NewTurn() { }

    /// <summary>Called when the stack's turn begins for the first time in the round.</summary>
    public void InitializeTurn()
    {
        // Retaliations count from here, so those made before the stack's turn no longer block one
        // after it.
        retaliated = 0;
        creature.InitializeTurn();
    }

    public void ResetTurn()
    {
        ignoreSkipTurn = false;
        skipTurn = false;
        hasFinishedTurn = false;
        isWaiting = false;
        actionPointsSpent = 0;
    }

    /// <summary>Called when the turn of any stack begins.</summary>
    public void NextCreatureTurn(CreatureStack stack) => creature.RunNextCreatureTurnScripts(stack);
}
