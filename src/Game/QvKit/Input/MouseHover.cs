namespace Hexbanner;

/// <summary>Tells the layer under the mouse where it is, so that buttons light up and lists hear the wheel.</summary>
internal sealed class MouseHover : IQvInputPlugin
{
    private readonly QvTouchInfo mouse = QvTouchInfo.Init(QvInputManager.MOUSE_HOVER);

    public void Sync(QvInputManager manager)
    {
        // No mouse has moved yet while it is in the corner.
        var layer = Input.pointer == default ? null : manager.GetLayer(Input.pointer);
        var data = mouse.Data!;
        if (data.Layer is { } left && left != layer)
            left.Hover = null;
        data.Layer = layer;
        data.State = QvTouchState.Moved;
        data.MoveTo(Input.pointer);
        if (layer is not null)
            layer.Hover = mouse;
    }
}
