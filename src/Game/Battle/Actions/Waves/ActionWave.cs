namespace Hexbanner;

/// <summary>Hits every enemy around a tile, but not on it.</summary>
public class ActionWave : LegacyCreatureAction
{
    public ActionDamage damage;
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
