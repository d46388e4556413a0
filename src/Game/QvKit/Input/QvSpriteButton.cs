namespace Hexbanner;

/// <summary>A button drawn by the sprite on its object, with a look for each of its states.</summary>
public class QvSpriteButton : QvButtonBase, IQvOpacityControllable
{
    public QvOpacityController? OpacityController;
    public string NormalState = "";
    public string PressedState = "";
    public string HoverState = "";
    public string DisabledState = "";

    /// <summary>Tells the other components of the object about each state.</summary>
    public bool SendStateMessages;

    public QvSprite visual { get; private set; }
    public QvButtonState state { get; private set; }

    public bool keepPressed
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    public void ApplyState(QvButtonState newState) => throw new NotImplementedException();
    public void RemovePressed() => throw new NotImplementedException();
    public void ChangeState(QvButtonState newState) => throw new NotImplementedException();

    public void ChangeSprite(string? normal, string? pressed = null, string? hover = null, string? disabled = null) =>
        throw new NotImplementedException();

    public void ChangeScale(Vector2 scale) => throw new NotImplementedException();
    public void EnableRenderers(bool value) => throw new NotImplementedException();
    public virtual void ControllerOpacityChanged(float value) => throw new NotImplementedException();
}
