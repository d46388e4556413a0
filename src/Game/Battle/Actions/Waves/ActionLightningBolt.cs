namespace Hexbanner;

/// <summary>Strikes a stack and jumps on to its friends.</summary>
public sealed class ActionLightningBolt : LegacyCreatureAction
{
    /// <summary>One for each stack that is hit.</summary>
    public ActionDamage[]? damage;

    /// <summary>How far it jumps.</summary>
    public int radius = 2;

    public AnimationBase? chainLightningPrototype;
    public bool stopOnKill;

    public override bool CanRetaliate() => false;
    public override bool CanProvokeRetaliation(CreatureStack retaliator) => false;

    public override int GetDistanceToAct(FieldTile tile, out FieldTile? from)
    {
        from = owner != null ? owner.tile : null;
        return 0;
    }

    public override void Apply(FieldTile? target) => throw new NotImplementedException();
}
