namespace Hexbanner;

/// <summary>Removes the dispellable effects that were cast on the target, good and bad ones.</summary>
public sealed class SpellDispelApplicator : SpellApplicatorBase
{
    public override int order => -1;

    public override void Apply(FieldTile? tile)
    {
        if (FindLiving(tile) is { } stack)
            BattleScene.current.RemoveCastedEffects(stack);
    }
}
