using System.Collections;
using System.Diagnostics;

namespace Hexbanner.Workbench;

/// <summary>The AI of the game, with measurement of its time.</summary>
internal sealed class TimedAi : AILogicState
{
    /// <summary>The duration of each decision in milliseconds.</summary>
    public List<double> times { get; } = [];

    public override IEnumerator Logic(bool newCreature)
    {
        var start = Stopwatch.GetTimestamp();
        var steps = base.Logic(newCreature);
        while (steps.MoveNext())
            yield return steps.Current;
        times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
    }
}
