namespace Hexbanner;

/// <summary>Hits a stack, and deals splash damage to other stacks of its side around it.</summary>
public sealed class ActionWaveSplash : LegacyCreatureAction
{
    public ActionDamage damage;
    public ActionDamage splashDamage;
    public int radius = 1;

    public override DamageInput GetDamageInput(FieldTile target) => damage.CreateDamageInput(Fix64.One);
    public override void StartWaitingState(WaitingForPlayerActionState state) => targetRule.ShowRange(owner, state);

    public override IEnumerable<ActionHit> FindHits(FieldTile from, FieldTile target) =>
        Wave.Splash(target, radius, damage, splashDamage);

    public override void Apply(FieldTile? target) => HitAll();
}
