namespace Hexbanner;

/// <summary>Shows an object only while the mouse is over the button on the same object.</summary>
public class QvSpriteButtonHoverOpacity : Component
{
    public QvOpacityController opacityController;
    public float hoverOpacity = 1;
    public float normalOpacity;

    private void OnButtonStateNormal() => opacityController.opacity = normalOpacity;

    private void OnButtonStateHover() => opacityController.opacity = hoverOpacity;
}

/// <summary>Fades an object while the button on the same object is disabled.</summary>
public class QvSpriteButtonDisabledOpacity : Component
{
    public QvOpacityController opacityController;
    public float enabledOpacity = 1;
    public float disabledOpacity;

    private void OnButtonStateNormal() => opacityController.opacity = enabledOpacity;

    private void OnButtonStateDisabled() => opacityController.opacity = disabledOpacity;
}
