using System.Collections;

namespace Hexbanner;

/// <summary>
/// A recording of all decisions in a battle, with the state hash after each of them. Together with the seed and the armies it
/// reproduces the whole battle.
/// </summary>
public sealed class BattleRecord
{
    /// <summary>A decision with the state hash after it, or a command that was executed while deciding.</summary>
    public readonly record struct Entry(BattleDecision decision, ulong stateHash, BattleImmediateCommand? command)
    {
        public int round { get; init; }

        /// <summary>The creature that acted.</summary>
        public string? creature { get; init; }

        /// <summary>For logs and the debugger: "Monk in round 2: SpecialAction 0 on (2, 3)".</summary>
        public override string ToString() => $"{creature} in round {round}: {decision}";
    }

    // Room for a usual battle.
    private readonly List<Entry> _entries = new(100);

    public IReadOnlyList<Entry> entries => _entries;

    /// <summary>
    /// The index of the first decision after which the state of the other battle differs, or -1 when both are equal as far as
    /// this one was recorded.
    /// </summary>
    public int FindDifference(BattleRecord other)
    {
        for (var i = 0; i < _entries.Count; i++)
            if (i >= other._entries.Count || _entries[i].stateHash != other._entries[i].stateHash)
                return i;
        return -1;
    }

    public void Add(BattleScene scene, BattleDecision decision) =>
        _entries.Add(new(decision, scene.GetStateHash(), null)
        {
            round = scene.currentRound,
            creature = scene.currentStack != null ? scene.currentStack.creature.metadata.className : null,
        });

    public void Add(BattleImmediateCommand command) => _entries.Add(new(BattleDecision.None, 0, command));
}

/// <summary>Replays the recorded decisions for all sides.</summary>
public sealed class BattleReplay(BattleRecord record) : BattleStateBase
{
    private int next;

    public override IEnumerator Logic(bool newCreature)
    {
        while (next < record.entries.Count && record.entries[next].command is { } command)
        {
            next++;
            yield return BattleImmediateCommand.BuyMana(command.intValue);
        }
        var decision = next < record.entries.Count ? record.entries[next++].decision : BattleDecision.EndBattle;
        if (!decision.IsPossible(scene))
        {
            Log.Error($"The recorded decision {next} can't be taken: this is another battle.");
            decision = BattleDecision.EndBattle;
        }
        scene.SetDecision(decision);
    }
}
