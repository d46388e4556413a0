namespace Hexbanner;

/// <summary>Misses with a certain chance, but never when an enemy stands next to the shooter.</summary>
public class ActionRangedMiss : ActionRanged
{
    public float missChance;

    /// <summary>Played when the shot hits.</summary>
    public string applySound = "";

    private QvSound? _applySound;

    protected override void WhenCreated()
    {
        base.WhenCreated();
        _applySound = QvSoundManager.current.RequestSound(applySound);
    }

    protected override void WhenDestroyed()
    {
        QvSoundManager.current.ReleaseSound(_applySound);
        base.WhenDestroyed();
    }

    public override void BeforeAction(FieldTile? target, ref ActionState state)
    {
        if (inProximity)
            return;
        if (Misses(target))
            state.result = ActionResult.Miss;
        if (state.result == ActionResult.Apply)
            QvSoundManager.current.PlaySound(_applySound);
    }

    /// <summary>The chance to miss a target, from 0 to 1.</summary>
    public virtual float GetMissChance(FieldTile? target) => inProximity ? 0 : Math.Clamp(missChance, 0, 1);

    protected virtual bool Misses(FieldTile? target) => Chance.Roll(missChance);

    public override Fix64 GetAverageDamage(CreatureStack enemy) =>
        (Fix64.One - Utilities.ToFix64(Math.Clamp(missChance, 0, 1))) * base.GetAverageDamage(enemy);
}
