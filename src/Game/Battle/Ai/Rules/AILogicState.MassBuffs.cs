/*
 * Decides whether the acting stack should use an ability that affects many stacks at once. There
 * is no target to pick, so each rule takes the mover's own tile and only the priority matters.
 * Apart from the snowball, the rules first compare the mover's class name, and some then count the
 * stacks that would gain. The counts are capped at the number a rule asks for, so they tell
 * "enough" from "too few" and aren't totals.
 */
namespace Hexbanner;

// Rules for abilities that strengthen or weaken a whole army.
public partial class AILogicState
{
    [Weighs("Whistle")]
    private void DecideWhistle(ActionBuffAll special, ref SpecialChoice choice)
    {
        // The count stops at 2, so equality means two or more stacks, and a single one isn't
        // enough here.
        if (IsMover("ArcherBandit") && FindMassBuffTargets(special, 2) == 2)
            choice.Take(500, _mover.tile);
    }

    [Weighs("Howl")]
    private void DecideHowl(ActionBuffMass special, ref SpecialChoice choice)
    {
        if (IsMover("WulfLeader"))
            choice.Take(500, _mover.tile);
    }

    [Weighs("YetiSnowball")]
    private void DecideSnowball(ActionBuffMass special, ref SpecialChoice choice) => choice.Take(500, _mover.tile);

    [Weighs("OrcCry")]
    private void DecideOrcCry(ActionBuffAll special, ref SpecialChoice choice)
    {
        if (IsMover("Orc"))
            TakeMassBuff(FindMassBuffTargets(special, 2), ref choice);
    }

    [Weighs("BosunSpeed")]
    private void DecideBosunSpeed(ActionBuffAll special, ref SpecialChoice choice)
    {
        if (IsMover("Bosun"))
            TakeMassBuff(FindMassBuffTargets(special, 2), ref choice);
    }

    [Weighs("BardBuff")]
    private void DecideBardBuff(ActionBuffRandomTargetsAndEffects special, ref SpecialChoice choice)
    {
        if (IsMover("Bard") && FindMassBuffTargetsBard(special))
            choice.Take(500, _mover.tile);
    }

    [Weighs("ArchdemonSpecial")]
    private void DecideArchdemonSpecial(ActionBuffMass special, ref SpecialChoice choice)
    {
        if (IsMover("Archdemon"))
            TakeMassBuff(FindMassBuffTargetsEnemy(2), ref choice);
    }

    private bool IsMover(string className) => _mover.creature.metadata.className == className;

    /// <summary>A low priority when only one stack would be affected.</summary>
    private void TakeMassBuff(int targets, ref SpecialChoice choice)
    {
        // No target leaves the choice alone, one gives priority 10, and two or more give 500.
        if (targets >= 1)
            choice.Take(targets == 1 ? 10 : 500, _mover.tile);
    }

    /// <summary>Counts the stacks that lack the buff, up to a required number.</summary>
    private int FindMassBuffTargets(ActionBuffAll buff, int minUnitsRequired) =>
        Math.Min(_mover.player!.aliveArmy.Count(stack => Lacks(stack, buff)), minUnitsRequired);

    /// <summary>
    /// Without target types each stack counts, even one that already has the effect. Otherwise the
    /// stack must be of a listed kind, and only the first effect in the list is looked up on it, by
    /// class name.
    /// </summary>
    private static bool Lacks(CreatureStack stack, ActionBuffAll buff)
    {
        if (buff.targetTypes is not { Length: > 0 } kinds)
            return true;
        return stack.IsOneOf(kinds)
            && (buff.effects is not [{ effect: { } effect }, ..] || stack.FindEffect(effect.className) is null);
    }

    /// <summary>
    /// One stack of the right faction and level is enough; whether it already has a buff isn't
    /// checked.
    /// </summary>
    private bool FindMassBuffTargetsBard(ActionBuffRandomTargetsAndEffects buff) =>
        _mover.player!.aliveArmy.Exists(stack =>
            stack.creature.metadata.faction == buff.faction
            && stack.creature.metadata.level.IsWithin(buff.minLevel, buff.maxLevel));

    private int FindMassBuffTargetsEnemy(int minUnitsRequired) => Math.Min(_enemies!.Count, minUnitsRequired);
}
