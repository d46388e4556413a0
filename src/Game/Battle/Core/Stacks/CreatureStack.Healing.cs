namespace Hexbanner;

public sealed partial class CreatureStack
{
    /// <summary>The value is multiplied by the number of healing creatures, if there is a healer.</summary>
    public void TakeHealing(
        CreatureStack? healer, ActionBase? action, int value, CreatureStackHealing mode,
        AnimationSequence? animationSequence)
    {
        // A stack that heals itself by attacking may have been killed meanwhile.
        if (isDead)
            return;
        if (healer != null)
            value *= healer.count;
        var before = health;
        var excess = GetExcess(before);
        var healed = LimitHealing(before, value, mode);
        var total = before.total - excess + healed;
        var newCount = (total - 1) / before.whole + 1;
        var report = DamageReport.Begin("healing", this, healer, action);
        report?.AddHealing(value, healed, healed >= 0 ? newCount - count : 0);
        report?.Write();
        if (healed < 0)
            return;
        totalHealed += healed;
        count = newCount;
        hitPoints = excess + total - before.whole * (newCount - 1);
        if (newCount == before.count)
            BattleScene.current.ShowHealing(this, before.top, healed, animationSequence);
        else
            BattleScene.current.ShowHealingStack(this, before.count, newCount, healed, animationSequence);
        ShowCreatureInfo();
        foreach (var stack in BattleScene.current.aliveCreatures.WhileChanging())
            foreach (var effect in stack.effects.WhileChanging())
                effect.OnGlobalHealing(this, animationSequence);
    }

    /// <summary>The hit points that a healing would restore.</summary>
    public int CalculateHealingValue(CreatureStack? healer, ActionBase? action, HealingInput input)
    {
        if (isDead)
            return 0;
        var value = healer != null ? input.value * healer.count : input.value;
        return LimitHealing(health, value, input.mode);
    }

    /// <summary>Hit points of the top creature above its maximum are ignored and kept.</summary>
    private static int GetExcess(Health health) => Math.Max(0, health.top - health.whole);

    private int LimitHealing(Health health, int value, CreatureStackHealing mode)
    {
        var total = health.total - GetExcess(health);
        return mode switch
        {
            CreatureStackHealing.HitPointsOnly => Math.Min(value, health.whole * count - total),
            CreatureStackHealing.Resurrect => Math.Min(value, health.whole * startCount - total),
            _ => value,
        };
    }
}
