namespace Hexbanner;

/// <summary>Hits a stack, and its friends around it with the splash.</summary>
public sealed class ActionWaveSplash : LegacyCreatureAction
{
    public ActionDamage damage;
    public ActionDamage splashDamage;
    public int radius = 1;

    public override bool CanRetaliate() => false;
    public override bool CanProvokeRetaliation(CreatureStack retaliator) => false;

    public override int GetDistanceToAct(FieldTile tile, out FieldTile? from)
    {
        from = owner != null ? owner.tile : null;
        return 0;
    }

    public override void Apply(FieldTile? target) => throw new NotImplementedException();
}
