namespace Hexbanner;

/// <summary>A shot. Far targets take half the damage; who stands next to the shooter hinders it.</summary>
public class ActionRanged : LegacyCreatureAction
{
    /// <summary>Beyond it a target takes half the damage; 0 switches the rule off.</summary>
    public int rangeAccurate;

    public ActionRangedProximity proximity;
    public ActionDamage damage;
    public ActionEffect[]? effects;

    /// <summary>Replaces the action's animation next to an enemy.</summary>
    public AnimationBase? proximityAnimation;

    /// <summary>For every hit next to an enemy, instead of the rule for far targets.</summary>
    public float proximityDamageFactor = 1;

    public bool canRetailate = true;
    public bool canProvokeRetaliation = true;
    public bool _isTouchAttack;

    /// <summary>The shooter stands next to an enemy, as of the last <see cref="ActionBase.UpdateState"/>.</summary>
    public bool inProximity { get; protected set; }

    public override bool isTouchAttack => _isTouchAttack;
    public override bool CanRetaliate() => canRetailate;
    public override bool CanProvokeRetaliation(CreatureStack retaliator) => canProvokeRetaliation;

    public override int GetDistanceToAct(FieldTile tile, out FieldTile? from) => throw new NotImplementedException();
    public override void Apply(FieldTile? target) => throw new NotImplementedException();
}
