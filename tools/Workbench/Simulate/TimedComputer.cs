using System.Collections;
using System.Diagnostics;

namespace Hexbanner.Workbench;

/// <summary>The game's own computer, with a look at the clock.</summary>
internal sealed class TimedComputer : AILogicState
{
    /// <summary>How long each decision took, in milliseconds.</summary>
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
