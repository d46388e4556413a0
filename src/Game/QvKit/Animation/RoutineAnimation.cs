using System.Collections;

namespace Hexbanner;

/// <summary>
/// An animation implemented by one coroutine. When the coroutine is aborted by an exception or because its object was
/// deactivated, the animation counts as finished, so that nothing waits for it forever.
/// </summary>
public abstract class RoutineAnimation : AnimationBase
{
    private Routine? _animate;

    protected bool _isFinished;
    protected string? _currentEvent;

    /// <summary>True from the start of the coroutine until it has finished or was stopped.</summary>
    protected bool _isPlaying;

    public override bool isFinished => _isFinished || isCutOff;
    public override string? currentEvent => _currentEvent;

    protected bool isCutOff => _isPlaying && _animate is { isDone: true };

    /// <summary>Starts the coroutine and replaces a running one. Its first step is executed immediately.</summary>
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

    /// <summary>
    /// Called at the end of every coroutine. The event stays set until the next <see cref="AnimationBase.Play"/>.
    /// </summary>
    protected void Finish(string? signal)
    {
        _currentEvent = string.IsNullOrEmpty(signal) ? null : signal;
        _isFinished = true;
        _isPlaying = false;
    }
}
