namespace Hexbanner;

/// <summary>Gives an object such as a popup its own input layer, so that nothing behind it receives touches.</summary>
public class TouchLayerArea : Component, IQvOpacityControllable, IQvOutlined
{
    /// <summary>In local units; touches outside are passed to the layers behind.</summary>
    public Rect TouchArea;

    /// <summary>Accepts all touches, at any position.</summary>
    public bool FullScreen;

    public bool IsEnabled = true;
    public bool ReceiveCancel = true;

    /// <summary>The area is active even while it is invisible.</summary>
    public bool IgnoreOpacityConroller;

    public QvOpacityController? OpacityController;

    private QvInputLayer? layer;
    private bool _parentEnabled = true;

    public QvInputLayer Layer => layer ??= CreateLayer();

    /// <summary>The nearest touch area on a component's object or its parents.</summary>
    public static TouchLayerArea? FindLayer(Component component) => component.GetComponentInParent<TouchLayerArea>();

    /// <summary>Call this after the object's z coordinate or render layer has changed.</summary>
    public void RefreshLayer()
    {
        if (layer is not null)
            QvInputManager.current.UpdateLayer(layer, transform.position.Z, QvGraphicsCore.FindCameraFor(gameObject));
    }

    public virtual void ControllerOpacityChanged(float value)
    {
        _parentEnabled = IgnoreOpacityConroller || value > 0;
        if (layer is null)
            return;
        layer.IsEnabled = _parentEnabled;
        RefreshLayer();
    }

    public void DrawOutline()
    {
        if (!FullScreen)
            QvGizmos.DrawBox(transform.AreaInWorld(TouchArea), Color.Hex("#FF2020"));
    }

    protected override void WhenStarted()
    {
        if (OpacityController != null)
            OpacityController.Register(this);
        layer ??= CreateLayer();
    }

    protected override void WhenDestroyed()
    {
        if (layer is not null)
            QvInputManager.ReleaseLayer(layer);
        layer = null;
        if (OpacityController != null)
            OpacityController.Unregister(this);
    }

    private QvInputLayer CreateLayer()
    {
        var created = QvInputManager.current.CreateLayer(transform.position.Z,
            QvGraphicsCore.FindCameraFor(gameObject), QvInputLayerMode.CancelAll, notify: false);
        created.AreaCheckDelegate = CheckArea;
        created.CheckBlocksInputDelegate = CheckBlocksInput;
        created.IsEnabled = _parentEnabled;
        created.ReceiveCancel = ReceiveCancel;
        QvInputManager.current.ReportLayersChanged();
        return created;
    }

    public bool CheckArea(Vector2 point)
    {
        if (!_parentEnabled || !IsEnabled)
            return false;
        if (FullScreen)
            return true;
        return transform.AreaInWorld(TouchArea).Contains(point);
    }

    public bool CheckBlocksInput() => FullScreen && _parentEnabled && IsEnabled;
}
