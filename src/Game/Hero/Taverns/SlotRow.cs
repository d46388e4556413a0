namespace Hexbanner;

/// <summary>A horizontal list that shows a few slots at a time. Two arrows scroll it by one slot.</summary>
public sealed class SlotRow : Component
{
    /// <summary>Maximum number of visible slots.</summary>
    public int _slotCount;

    /// <summary>Distance between the centers of two slots, in units.</summary>
    public float _slotSpacing;

    public QvSpriteButton _leftButton, _rightButton;

    private IReadOnlyList<QvOpacityController> _slots = [];
    private int _scrollIndex = -1;
    private int _scrollIndexMax;

    /// <summary>Index of the first visible slot.</summary>
    public int scrollIndex
    {
        get => _scrollIndex;
        set
        {
            value = Math.Clamp(value, 0, _scrollIndexMax);
            if (value == _scrollIndex)
                return;
            _scrollIndex = value;
            Place();
        }
    }

    private int visible => Math.Min(_slotCount, _slots.Count);

    public static SlotRow Add(Transform parent, float y, int slotCount, float slotSpacing)
    {
        var row = Kit.Group(parent, "slots", 0, y);
        var edge = slotCount * slotSpacing / 2 + 34;
        var left = Kit.PictureButton(parent, "page_left", -edge, y, 64);
        var right = Kit.PictureButton(parent, "page_right", edge, y, 64);
        return row.gameObject.AddComponent<SlotRow>(it =>
        {
            it._slotCount = slotCount;
            it._slotSpacing = slotSpacing;
            it._leftButton = left;
            it._rightButton = right;
        });
    }

    /// <summary>Sets the slots, which must be children of this object, and scrolls to one of them.</summary>
    public void Fill(IReadOnlyList<QvOpacityController> slots, int first)
    {
        _slots = slots;
        _scrollIndex = -1;
        _scrollIndexMax = slots.Count - visible;
        scrollIndex = first;
        _leftButton.Tap = _ => scrollIndex--;
        _rightButton.Tap = _ => scrollIndex++;
    }

    private void Place()
    {
        var start = -_slotSpacing * (visible - 1) / 2;
        for (var i = 0; i < _slots.Count; i++)
        {
            var place = i - _scrollIndex;
            var isVisible = place >= 0 && place < visible;
            _slots[i].opacity = isVisible ? 1 : 0;
            if (isVisible)
                _slots[i].transform.localPosition = new Vector3(start + _slotSpacing * place, 0, 0);
        }
        _leftButton.IsEnabled = _scrollIndex > 0;
        _rightButton.IsEnabled = _scrollIndex < _scrollIndexMax;
    }
}
