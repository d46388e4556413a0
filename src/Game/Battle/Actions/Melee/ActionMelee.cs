namespace Hexbanner;

/// <summary>Strikes a stack by contact. The owner must stand next to its target; whoever asks for the strike moves it there first.</summary>
public class ActionMelee : LegacyCreatureAction
{
    public ActionDamage damage;
    public ActionEffect[]? effects;

    /// <summary>The owner may strike back with this action.</summary>
    public bool canRetaliate = true;

    /// <summary>The struck stack may strike back.</summary>
    public bool canProvokeRetaliation = true;

    public ActionMelee()
    {
        targetType = ActionTargetType.Enemy;
        range = 1;
    }

    public override bool isTouchAttack => true;
    public override bool CanRetaliate() => canRetaliate;
    public override bool CanProvokeRetaliation(CreatureStack retaliator) => canProvokeRetaliation;

    public override int GetDistanceToAct(FieldTile tile, out FieldTile? from) => throw new NotImplementedException();
    public override void Apply(FieldTile? target) => throw new NotImplementedException();
}
