namespace Hexbanner;

/// <summary>A bar that a new player doesn't see yet. What stands in the row with it moves into the gap.</summary>
public abstract class HidingBar : Component
{
    public QvOpacityController opacityController;
    public QvTextMesh amountText;
    public Transform container;

    /// <summary>What stands at the right end of the row, and closes up when the bar hides.</summary>
    public Transform? last;

    private bool _shifted;

    /// <summary>How far the row moves when the bar hides.</summary>
    protected abstract float hiddenShift { get; }

    protected void SetVisible(bool isVisible)
    {
        opacityController.opacity = isVisible ? 1 : 0;
        if (_shifted != isVisible)
            return;
        _shifted = !isVisible;
        var shift = new Vector3(isVisible ? -hiddenShift : hiddenShift, 0, 0);
        container.localPosition += shift;
        if (last != null)
            last.localPosition -= 2 * shift;
    }
}
