namespace Hexbanner;

public sealed partial class CreatureStack
{
    /// <summary>The range of a hit before any effect, for estimates.</summary>
    public static DamageData CalculateDamageData(
        CreatureStack? defender, CreatureStack? attacker, ActionBase? action, ActionDamage damage, Fix64 factor) =>
        throw new NotImplementedException();

    /// <summary>The range of a hit as it will be dealt.</summary>
    public static DamageData CalculateDamageDataWithEffects(
        CreatureStack? defender, CreatureStack? attacker, int attackerCount, ActionBase? action, DamageInput input) =>
        throw new NotImplementedException();

    /// <summary>What the effects of both stacks make of a rolled value.</summary>
    public static int ProcessDamageValueEffects(
        int value, CreatureStack? defender, CreatureStack? attacker, ActionBase? action, bool critical,
        ActionDamageType type) => throw new NotImplementedException();

    /// <summary>A hit by a whole stack. Returns the damage dealt.</summary>
    public int TakeActionDamage(
        CreatureStack? attacker, ActionBase? action, ActionDamage damage, Fix64 factor,
        AnimationSequence? animationSequence) =>
        TakeActionDamage(
            attacker, attacker != null ? Math.Max(1, attacker.count) : 1, action, damage, factor, animationSequence);

    public int TakeActionDamage(
        CreatureStack? attacker, int attackerCount, ActionBase? action, ActionDamage damage, Fix64 factor,
        AnimationSequence? animationSequence) => throw new NotImplementedException();

    /// <summary>A fixed loss of hit points: burning, traps, the price of an ability.</summary>
    public void TakeRawDamage(
        CreatureStack? attacker, ActionBase? action, int value, bool runScripts, bool animateCreature,
        AnimationSequence? animationSequence, GameObject? customIndicator = null) =>
        throw new NotImplementedException();
}
