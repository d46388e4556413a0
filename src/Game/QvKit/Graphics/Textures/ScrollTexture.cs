namespace Hexbanner;

/// <summary>Scrolls the texture of its object's renderer horizontally while it is visible.</summary>
public class ScrollTexture : Component, IQvOpacityControllable
{
    /// <summary>In texture widths per second.</summary>
    public float Speed = 0.2f;

    public QvOpacityController? OpacityController;

    /// <summary>Runs only while the node is not fully visible, instead of only while it is.</summary>
    public bool Invert;

    public float Shift;

    protected override void WhenStarted()
    {
        if (OpacityController != null)
            OpacityController.Register(this);
    }

    protected override void EachFrame()
    {
        Shift += Speed * Time.delta;
        Shift -= MathF.Floor(Shift);
        GetComponent<Renderer>()?.material?.SetFloat("Shift", Shift);
    }

    public virtual void ControllerOpacityChanged(float value)
    {
        if (this == null)
            return;
        var isVisible = Invert ? value < 1 : value > 0;
        if (isVisible == enabled)
            return;
        enabled = isVisible;
        if (GetComponent<Renderer>() is { } renderer)
            renderer.enabled = isVisible;
    }

    protected override void WhenDestroyed()
    {
        if (OpacityController != null)
            OpacityController.Unregister(this);
    }
}
