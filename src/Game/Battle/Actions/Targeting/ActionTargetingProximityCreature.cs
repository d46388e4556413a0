namespace Hexbanner;

/// <summary>Free tiles near the acting stack, for the stack itself.</summary>
public sealed class ActionTargetingProximityCreature : ActionTargetingBase, ISpellComponent
{
    public int proximity = 1;

    /// <summary>By the level of the spell.</summary>
    public SpellProximityValue[]? levels;

    public void Configure(int level, BattlePlayerBase player) => throw new NotImplementedException();

    public override ActionTargetType GetTargetType() => ActionTargetType.FreeTile;

    public override ActionTargetCheckInfo CheckTarget(FieldTile target) => throw new NotImplementedException();

    public override int GetDistanceToAct(FieldTile tile, out FieldTile? from)
    {
        from = owner != null ? owner.tile : null;
        return 0;
    }
}
