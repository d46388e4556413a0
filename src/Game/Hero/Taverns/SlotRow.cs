namespace Hexbanner;

/// <summary>A horizontal list that shows a few slots at a time. Two arrows scroll it by one slot.</summary>
public sealed class SlotRow : Component
{
    /// <summary>Maximum number of visible slots.</summary>
    public int slotCount;

    /// <summary>Distance between the centers of two slots, in units.</summary>
    public float slotSpacing;

    public QvSpriteButton leftButton, rightButton;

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

    private int visible => Math.Min(slotCount, _slots.Count);

    public static SlotRow Add(Transform parent, float y, int slotCount, float slotSpacing)
    {
        var row = Kit.Group(parent, "slots", 0, y);
        var edge = slotCount * slotSpacing / 2 + 34;
        var left = Kit.PictureButton(parent, "page_left", -edge, y, 64);
        var right = Kit.PictureButton(parent, "page_right", edge, y, 64);
        return row.gameObject.AddComponent<SlotRow>(it =>
        {
            it.slotCount = slotCount;
            it.slotSpacing = slotSpacing;
            it.leftButton = left;
            it.rightButton = right;
        });
    }

    /// <summary>Sets the slots, which must be children of this object, and scrolls to one of them.</summary>
    public void Fill(IReadOnlyList<QvOpacityController> slots, int first)
    {
        _slots = slots;
        _scrollIndex = -1;
        _scrollIndexMax = slots.Count - visible;
        scrollIndex = first;
        leftButton.Tap = _ => scrollIndex--;
        rightButton.Tap = _ => scrollIndex++;
    }

    private void Place()
    {
        var start = -slotSpacing * (visible - 1) / 2;
        for (var i = 0; i < _slots.Count; i++)
        {
            var place = i - _scrollIndex;
            var isVisible = place >= 0 && place < visible;
            _slots[i].opacity = isVisible ? 1 : 0;
            if (isVisible)
                _slots[i].transform.localPosition = new Vector3(start + slotSpacing * place, 0, 0);
        }
        leftButton.IsEnabled = _scrollIndex > 0;
        rightButton.IsEnabled = _scrollIndex < _scrollIndexMax;
    }
}
