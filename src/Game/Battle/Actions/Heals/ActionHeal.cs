namespace Hexbanner;

/// <summary>Heals the stack on its target tile.</summary>
public class ActionHeal : LegacyCreatureAction
{
    public GameObject? healEffectPrototype;
    public CreatureStackEffectBuilder? effect;

    /// <summary>Hit points for each healing creature.</summary>
    public int value;

    public CreatureStackHealing mode;

    public override bool CanRetaliate() => false;
    public override bool CanProvokeRetaliation(CreatureStack retaliator) => false;
    public override int GetDistanceToAct(FieldTile tile, out FieldTile? from) => throw new NotImplementedException();
    public override void Apply(FieldTile? target) => throw new NotImplementedException();
}
