using System.Collections;

namespace Hexbanner;

/// <summary>Lets a person decide, by touching the field and the buttons.</summary>
public sealed partial class WaitingForPlayerActionState : BattleStateBase
{
    public static readonly WaitingForPlayerActionState instance = new();

    public override IEnumerator Logic(bool newCreature) => throw new NotImplementedException();

    /// <summary>Has a command carried out while the person goes on deciding.</summary>
    public void RunCommand(BattleImmediateCommand command) => throw new NotImplementedException();

    /// <summary>Takes no input as long as the popup is open.</summary>
    public void Wait(PopupBase? popup) => throw new NotImplementedException();

    public void ForceCancelBattle() => throw new NotImplementedException();
    public void OnPlayerSpellSelect(Spell? spell) => throw new NotImplementedException();
    public void OnEscapeResult(bool success) => throw new NotImplementedException();

    /// <summary>Draws the outline of the tiles within a range.</summary>
    public void BuildPerimeter(IntVector2 center, int range) => throw new NotImplementedException();
}
