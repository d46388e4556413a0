namespace Hexbanner;

/// <summary>A bar that is hidden for new players. The rest of its row moves into the gap.</summary>
public abstract class HidingBar : Component
{
    public QvOpacityController opacityController;
    public QvTextMesh amountText;
    public Transform container;

    /// <summary>The end of the row, which moves when the bar is hidden.</summary>
    public Transform? last;

    private bool _shifted;

    /// <summary>The distance by which the row moves when the bar is hidden.</summary>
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
