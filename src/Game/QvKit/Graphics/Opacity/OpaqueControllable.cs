namespace Hexbanner;

/// <summary>Includes any object with an opacity in the opacity tree.</summary>
public class OpaqueControllable : ControllableVisualObject
{
    public IQvOpaque? opaque;

    protected override void SetOpacity(float value)
    {
        if (opaque is not null)
            opaque.opacity = value;
    }
}
