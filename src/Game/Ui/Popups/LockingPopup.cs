using System.Collections;

namespace Hexbanner;

/// <summary>A popup whose slots run one routine at a time, such as a question and the purchase that follows.</summary>
public abstract class LockingPopup : Popup
{
    /// <summary>While it is above 0, a routine is running and taps on the slots are ignored.</summary>
    public int lockCount { get; set; }

    /// <summary>Updates the slots. Called when a routine has ended.</summary>
    public abstract void Refresh();

    public void RunLocked(IEnumerator steps)
    {
        if (lockCount == 0)
            StartCoroutine(Lock(steps));
    }

    private IEnumerator Lock(IEnumerator steps)
    {
        lockCount++;
        try
        {
            yield return steps;
        }
        finally
        {
            lockCount--;
        }
        Refresh();
    }
}
