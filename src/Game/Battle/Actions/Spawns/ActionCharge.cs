/*
 * Works on the owner's own stack without moving it, and answers no to both retaliation queries.
 */
namespace Hexbanner;

/// <summary>Charges the owner's next shot.</summary>
public sealed class ActionCharge : LegacyCreatureAction, ICreatureStackEffectBuilder
{
    public ActionRangedCharged? chargedAction;
    public CreatureStackEffectVisual? visualization;

    public CreatureStackEffect? CreateEffect() => throw new NotImplementedException();
    public CreatureStackEffectCookie? CreateEffectCookie() => null;
    public bool CanAffect(CreatureStack? stack) => stack == owner;

    public override bool CanRetaliate() => false;
    public override bool CanProvokeRetaliation(CreatureStack retaliator) => false;

    /// <summary>
    /// Nobody has to walk: the distance is 0 for every tile, and the starting tile is the owner's
    /// own, or null without an owner.
    /// </summary>
    public override int GetDistanceToAct(FieldTile tile, out FieldTile? from)
    {
        from = owner != null ? owner.tile : null;
        return 0;
    }

    public override void Apply(FieldTile? target) => throw new NotImplementedException();
}
