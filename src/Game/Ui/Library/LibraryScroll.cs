using System.Collections;

namespace Hexbanner;

/// <summary>
/// An offer in the spell library. An order continues when the library is closed; further taps are ignored meanwhile.
/// </summary>
public abstract partial class LibraryScroll : Component
{
    public QvButtonBase applyButton;

    private Routine? _order;

    protected abstract void OnTap();

    protected override void WhenStarted() => applyButton.Tap = _ =>
    {
        if (_order is null or { isDone: true })
            OnTap();
    };

    protected void Order(IEnumerator opening)
    {
        if (_order is null or { isDone: true })
            _order = Player.current.hostBehaviour.StartCoroutine(opening);
    }
}
