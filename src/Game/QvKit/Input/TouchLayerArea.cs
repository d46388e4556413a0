namespace Hexbanner;

/// <summary>Gives an object such as a popup its own input layer, so that nothing beneath it is touched.</summary>
public class TouchLayerArea : Component, IQvOpacityControllable
{
    public Rect TouchArea;
    public bool FullScreen;
    public bool IsEnabled = true;
    public bool ReceiveCancel = true;
    public bool IgnoreOpacityConroller;
    public QvOpacityController? OpacityController;

    public QvInputLayer Layer => throw new NotImplementedException();

    /// <summary>The nearest area on a component's object or above it.</summary>
    public static TouchLayerArea? FindLayer(Component component) => component.GetComponentInParent<TouchLayerArea>();

    /// <summary>To be called after the object has moved in depth or changed its render layer.</summary>
    public void RefreshLayer() => throw new NotImplementedException();

    public virtual void ControllerOpacityChanged(float value) => throw new NotImplementedException();
}
