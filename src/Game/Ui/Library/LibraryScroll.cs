using System.Collections;

namespace Hexbanner;

/// <summary>A card in the spell library that sells a scroll. The order continues when the library is closed.</summary>
public abstract partial class LibraryScroll : Component
{
    public QvButtonBase applyButton;

    private readonly OrderRoutine _order = new();

    protected abstract void OnTap();

    protected override void WhenStarted() => applyButton.Tap = _ =>
    {
        if (!_order.isRunning)
            OnTap();
    };

    protected void Order(IEnumerator opening) => _order.Start(opening);
}
