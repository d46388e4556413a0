namespace Hexbanner;

/// <summary>Works only on creatures of one faction and some levels.</summary>
public sealed class ActionBuffDemon : ActionBuff
{
    public CreatureFaction faction;
    public int minLevel;
    public int maxLevel;
    public ActionEffect[]? effects;
}
