namespace Hexbanner;

/// <summary>The button of one special action.</summary>
public partial class ActionButton : Component
{
    public CreatureAction? action;
    public bool isSelected;
    public bool isDisabled;

    /// <summary>Tapped in this frame, while it could be chosen and wasn't.</summary>
    public bool fireSelect => false;

    /// <summary>Tapped in this frame, while it was chosen.</summary>
    public bool fireUnselect => false;

    public void Refresh(ref object? wait) { }
}
