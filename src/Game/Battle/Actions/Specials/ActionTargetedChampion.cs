namespace Hexbanner;

/// <summary>Strikes harder the longer the run. An object on the way stops it.</summary>
public sealed class ActionTargetedChampion : ActionTargetedBarbarian
{
    /// <summary>For each tile beyond the first.</summary>
    public float increasedDamage;

    public override bool isTouchAttack => true;
}
