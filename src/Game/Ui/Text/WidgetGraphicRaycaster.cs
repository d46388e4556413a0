namespace Hexbanner;

/// <summary>Finds widgets only where no other input layer is in front of them.</summary>
public class WidgetGraphicRaycaster : GraphicRaycaster
{
    private QvInputLayer? _touchLayer;

    public QvInputLayer touchLayer
    {
        get => _touchLayer ??= TouchAreas.FindTouchLayer(this);
        set => _touchLayer = value;
    }

    public override Selectable? Raycast(Vector2 pixel)
    {
        var top = QvInputManager.current.GetLayer(pixel);
        return top is null || top == touchLayer ? base.Raycast(pixel) : null;
    }
}
