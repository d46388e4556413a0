namespace Hexbanner;

/// <summary>Pulls its target towards the owner and strikes it on arrival.</summary>
public sealed class ActionBuffHypnosis : ActionBuff
{
    public ActionMelee? extraAction;
    public ActionDamage extraActionDamage;

    /// <summary>Tiles that the target is pulled at most.</summary>
    public int steps;

    public int minLevel;
    public int maxLevel;

    /// <summary>What one creature of the owner can pull.</summary>
    public int leadership;
}
