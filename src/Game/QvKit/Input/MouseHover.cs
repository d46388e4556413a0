namespace Hexbanner;

/// <summary>Reports the position of the mouse to the layer below it, for hover effects and the mouse wheel.</summary>
internal sealed class MouseHover : IQvInputPlugin
{
    private readonly QvTouchInfo mouse = QvTouchInfo.Init(QvInputManager.MOUSE_HOVER);

    public void Sync(QvInputManager manager)
    {
        // The mouse position is (0, 0) until the mouse was moved.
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
