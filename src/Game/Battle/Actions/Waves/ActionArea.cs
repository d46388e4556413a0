namespace Hexbanner;

/// <summary>Hits a pattern of tiles.</summary>
public sealed class ActionArea : LegacyCreatureAction
{
    public ActionAreaOffset[]? tiles;
    public ActionDamage damage;
    public ActionEffect[]? effects;
    public ActionTargetType affectedTargets;

    /// <summary>The moment at which the animations of the single tiles start.</summary>
    public string perTargetAnimationTrigger = "";

    public AnimationBase? perTargetAnimation;

    public override bool CanRetaliate() => false;
    public override bool CanProvokeRetaliation(CreatureStack retaliator) => false;

    public override int GetDistanceToAct(FieldTile tile, out FieldTile? from)
    {
        from = owner != null ? owner.tile : null;
        return 0;
    }

    public override void Apply(FieldTile? target) => throw new NotImplementedException();
}
