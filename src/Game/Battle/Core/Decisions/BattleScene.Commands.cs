using System.Collections;

namespace Hexbanner;

public sealed partial class BattleScene
{
    /// <summary>Executes a command of the acting side. Returns what has to be waited for, or null.</summary>
    public IEnumerator? ProcessCommand(BattleImmediateCommand command)
    {
        if (command.type != BattleImmediateCommandType.BuyMana)
            return null;
        // The amount may come from another device and can't be trusted.
        if (command.intValue < 1)
        {
            command.Complete(false);
            return null;
        }
        var sequence = AnimationSequence.Acquire();
        actingSide.AddRunes(command.intValue, true, sequence);
        command.Complete(true);
        record?.Add(command);
        return Utilities.WaitForAnimationAndRelease(sequence);
    }
}
