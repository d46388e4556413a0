namespace Hexbanner;

/// <summary>Anything that can fade.</summary>
public interface IQvOpaque
{
    float opacity { get; set; }
}

/// <summary>A member of the opacity tree: its node tells it the opacity that holds for everything below the node.</summary>
public interface IQvOpacityControllable
{
    void ControllerOpacityChanged(float value);
}

/// <summary>The base of everything drawn that has an opacity.</summary>
public abstract class VisualObject : Component, IQvOpaque
{
    public abstract float opacity { get; set; }
}
