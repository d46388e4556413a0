using System.Collections;

namespace Hexbanner;

// What follows from a decision happens one after the other. Only while a decision is carried out may
// anything be added; the next decision begins with an empty queue.
public sealed partial class BattleScene
{
    /// <summary>Runs the queue until it is empty.</summary>
    public IEnumerator ProcessActionQueue() => throw new NotImplementedException();

    /// <summary>Adds any routine.</summary>
    public void AddAction(IEnumerator logic) => throw new NotImplementedException();

    public void AddMoveStackAction(CreatureStack stack, FieldTile target, bool useAP, bool checkCanMove) =>
        throw new NotImplementedException();

    public void AddDefenseStanceAction(CreatureStack stack, bool force) => throw new NotImplementedException();

    /// <summary>The stack strikes back at the acting one.</summary>
    public void AddRetaliateAction(CreatureStack stack, bool checkConsumed) => throw new NotImplementedException();

    /// <summary>The decided action, once more.</summary>
    public void AddCreatureAction() => throw new NotImplementedException();

    /// <summary>The objects on the stack's tile act on it.</summary>
    public void AddAnimateTileActionsAction(CreatureStack stack) => throw new NotImplementedException();

    /// <summary>An action aimed at the stack's tile.</summary>
    public void AddOnDamageTakenAction(CreatureStack stack, ActionBase action) => throw new NotImplementedException();
}
