namespace Hexbanner;

/// <summary>Anything with an opacity.</summary>
public interface IQvOpaque
{
    float opacity { get; set; }
}

/// <summary>A member of the opacity tree: its node sets the effective opacity of everything below the node.</summary>
public interface IQvOpacityControllable
{
    void ControllerOpacityChanged(float value);
}

/// <summary>The base of all rendered objects with an opacity.</summary>
public abstract class VisualObject : Component, IQvOpaque
{
    public abstract float opacity { get; set; }
}
