namespace Hexbanner;

/// <summary>Removes effects from the target that others have cast.</summary>
public sealed class SpellDispelApplicator : SpellApplicatorBase
{
    public override int order => -1;

    public override void Apply(FieldTile? tile)
    {
        if (FindLiving(tile) is { } stack)
            BattleScene.current.RemoveCastedEffects(stack);
    }
}
