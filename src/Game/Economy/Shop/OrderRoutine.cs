using System.Collections;

namespace Hexbanner;

/// <summary>
/// Runs one routine at a time, and ignores further ones meanwhile, so that a double tap doesn't pay twice. The routine survives
/// the popup that has started it, because its order may be paid for already.
/// </summary>
internal sealed class OrderRoutine
{
    private Routine? _routine;

    public bool isRunning => _routine is { isDone: false };

    public void Start(IEnumerator steps)
    {
        if (!isRunning)
            _routine = Player.current.hostBehaviour.StartCoroutine(steps);
    }
}
