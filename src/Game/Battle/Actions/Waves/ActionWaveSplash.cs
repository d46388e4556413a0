namespace Hexbanner;

/// <summary>Hits a stack, and deals splash damage to other stacks of its side around it.</summary>
public sealed class ActionWaveSplash : LegacyCreatureAction
{
    public ActionDamage damage;
    public ActionDamage splashDamage;
    public int radius = 1;

    public override DamageInput GetDamageInput(FieldTile target) => damage.CreateDamageInput(Fix64.One);
    public override Fix64 GetAverageDamage(CreatureStack enemy) => GetAverageDamage(enemy, damage);
    public override void StartWaitingState(WaitingForPlayerActionState state) => targetRule.ShowRange(owner, state);

    public override IEnumerable<CreatureStack> FindVictims(FieldTile from, FieldTile target) => Wave.FindSplashed(target, radius);

    public override void Apply(FieldTile? target) => Wave.Splash(this, radius, damage, splashDamage);
}
