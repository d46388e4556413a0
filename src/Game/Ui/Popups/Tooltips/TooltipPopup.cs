using System.Collections;

namespace Hexbanner;

/// <summary>A popup whose elements show tooltips when they are tapped. The next touch closes the tooltip.</summary>
public abstract class TooltipPopup : Popup
{
    public Tooltip _tooltipPrototype;

    private Tooltip? _tooltip;
    private Routine? _tooltips;

    protected override void OnOpen() => _tooltips = StartCoroutine(CheckTooltips());

    protected override void OnClose()
    {
        StopCoroutine(_tooltips);
        CloseTooltip();
        base.OnClose();
    }

    private IEnumerator CheckTooltips()
    {
        while (true)
        {
            if (touchLayer.Touches.Any(touch => touch.State == QvTouchState.Began))
                CloseTooltip();
            CheckTooltipsFire();
            yield return null;
        }
    }

    /// <summary>Shows a tooltip for what was tapped in this frame. True when there was one.</summary>
    protected abstract bool CheckTooltipsFire();

    protected void ShowTooltip(Vector3 position, string text)
    {
        CloseTooltip();
        _tooltip = Instantiate(_tooltipPrototype, position);
        _tooltip.text = text;
        _tooltip.gameObject.SetActive(true);
    }

    private void CloseTooltip()
    {
        if (_tooltip != null)
            _tooltip.Close();
        _tooltip = null;
    }
}
