namespace Hexbanner;

/// <summary>Takes away what others have cast on the target.</summary>
public sealed class SpellDispelApplicator : SpellApplicatorBase
{
    public override int order => -1;

    public override void Apply(FieldTile? tile)
    {
        if (FindLiving(tile) is { } stack)
            BattleScene.current.RemoveCastedEffects(stack);
    }
}
