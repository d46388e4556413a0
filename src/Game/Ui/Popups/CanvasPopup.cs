namespace Hexbanner;

/// <summary>A popup that consists of UI widgets.</summary>
public partial class CanvasPopup : Popup
{
    protected Canvas? _canvas;

    protected override void OnCreate()
    {
        base.OnCreate();
        _canvas = GetComponent<Canvas>();
    }
}
