namespace Hexbanner;

/// <summary>A button that is on or off.</summary>
public partial class HelpButton : QvButton
{
    public bool isSelected;
}
