namespace Hexbanner;

/// <summary>Counts the mana that comes in.</summary>
public partial class RuneCounterAnimation : Component
{
    public int delta;
}
