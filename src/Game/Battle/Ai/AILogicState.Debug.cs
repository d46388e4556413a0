/*
 * Wraps DecideQuietly in a state hash before and after, then logs the round, the mover, the
 * options in _possibleActions and the choice as one message; the choice is returned unchanged.
 */
using System.Text;

namespace Hexbanner;

// Logs the AI's decisions for developers.
public partial class AILogicState
{
    /// <summary>Logs each decision with all its options, and checks that evaluating them doesn't change the battle.</summary>
    public static bool debugAI;

    private PossibleAction DecideAloud()
    {
        var before = scene.GetStateHash();
        var chosen = DecideQuietly();
        // Evaluating options must leave the battle as it was; a mismatch is only logged, and the
        // choice still stands.
        if (scene.GetStateHash() != before)
            Log.Error($"{Name(_mover)} changed the battle while it was deciding.");
        var text = new StringBuilder($"{scene.currentRound}: {_mover.count} {Name(_mover)} at {_mover.tile.index}");
        foreach (var possible in _possibleActions)
            text.Append("\n   ").Append(Describe(possible));
        Log.Info(text.Append("\n   => ").Append(Describe(chosen)).ToString());
        return chosen;
    }

    /// <summary>
    /// With priority 2000, target tile 40 and moveTo tile 39, this gives "2000 Attack on nobody at
    /// 40 from 39" if the target tile is empty.
    /// </summary>
    private static string Describe(in PossibleAction possible)
    {
        var text = new StringBuilder(possible.priority.ToString()).Append(' ').Append(NameDeed(possible));
        if (possible.target != null)
            text.Append(" on ").Append(Name(possible.target.creature)).Append(" at ").Append(possible.target.index);
        if (possible.moveTo != null)
            text.Append(" from ").Append(possible.moveTo.index);
        return possible.debug is null ? text.ToString() : text.Append(" (").Append(possible.debug).Append(')').ToString();
    }

    /// <summary>
    /// AddAttack leaves the action null, hence "Attack"; berserk attacks name theirs. The None
    /// cases must come first, or "None" would be printed.
    /// </summary>
    private static string NameDeed(in PossibleAction possible) => possible switch
    {
        { special: PossibleActionSpecial.None, action: null } => "Attack",
        { special: PossibleActionSpecial.None } => possible.action.className,
        { action: null } => possible.special.ToString(),
        _ => $"{possible.special} {possible.action.className}",
    };

    private static string Name(CreatureStack? stack) => stack != null ? stack.creature.metadata.className : "nobody";
}
