using System.Collections;

namespace Hexbanner;

/// <summary>
/// An animation that one routine drives. When the routine is cut off, by a fault or because its object is switched
/// off, the animation is over too: nobody waits for it for ever.
/// </summary>
public abstract class RoutineAnimation : AnimationBase
{
    private Routine? _animate;

    protected bool _isFinished;
    protected string? _currentEvent;

    /// <summary>From the start of the routine until it has finished or was stopped.</summary>
    protected bool _isPlaying;

    public override bool isFinished => _isFinished || isCutOff;
    public override string? currentEvent => _currentEvent;

    protected bool isCutOff => _isPlaying && _animate is { isDone: true };

    /// <summary>Starts the routine, in place of one that is still running. Its first step runs at once.</summary>
    protected void Run(IEnumerator steps)
    {
        Halt();
        _isFinished = false;
        _currentEvent = null;
        _isPlaying = true;
        _animate = StartCoroutine(steps);
    }

    protected void Halt()
    {
        _isPlaying = false;
        StopCoroutine(_animate);
        _animate = null;
    }

    /// <summary>The end of every routine. The event stays until the next <see cref="AnimationBase.Play"/>.</summary>
    protected void Finish(string? signal)
    {
        _currentEvent = string.IsNullOrEmpty(signal) ? null : signal;
        _isFinished = true;
        _isPlaying = false;
    }
}
