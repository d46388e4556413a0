namespace Hexbanner;

// Evaluates special abilities. The rules for single abilities are in the folder "Rules".
public partial class AILogicState
{
    /// <summary>A buffer for tiles that a rule collects; empty between rules.</summary>
    private readonly List<FieldTile> _utilityList = new(10);

    /// <summary>Adds at most one option for each available ability.</summary>
    private void DecideSpecial(FieldTile? mainTarget)
    {
        if (isBerserk)
            return;
        for (var i = 0; i < _mover.creature.specialActions?.Length; i++)
        {
            var special = _mover.creature.specialActions[i];
            if (special == null || special is ActionDummy)
                continue;
            special.UpdateState();
            if (!special.IsAvailable())
                continue;
            var choice = new SpecialChoice(mainTarget);
            if (!TryRule(special, ref choice))
                DecideByKind(special, ref choice);
            if (choice.endsAll)
                return;
            AddSpecial(special, choice);
        }
    }

    private void AddSpecial(CreatureAction special, in SpecialChoice choice)
    {
        if (choice.target != null)
            _possibleActions.Add(new()
            {
                target = choice.target,
                moveTo = choice.from,
                action = special,
                memorize = choice.memorize,
                priority = choice.actionPriority,
                debug = choice.debugString,
            });
    }

    /// <summary>Evaluates an ability without a rule of its own. Buffs always need a rule.</summary>
    private void DecideByKind(CreatureAction special, ref SpecialChoice choice)
    {
        switch (special)
        {
            case ActionHeal heal:
                DecideHealing(heal, heal.value, heal.mode, ref choice);
                break;
            case ActionRanged:
                DecideBestTarget(special, ref choice);
                break;
            case ActionMelee melee:
                DecideMelee(melee, ref choice);
                break;
        }
    }

    /// <summary>
    /// The stacks on which an ability can be used in this turn. Many abilities are used without walking: their enumeration also
    /// contains targets beyond their range.
    /// </summary>
    private static IEnumerable<ActionTarget> FindTargets(CreatureAction special) =>
        special.EnumerateCreatureTargets().Where(found => found.distanceToAct >= 1 || special.CanTarget(found.stack.tile, false));

    /// <summary>Chooses the accepted target with the highest priority.</summary>
    private void DecideBestTarget(
        CreatureAction special, ref SpecialChoice choice, Predicate<ActionTarget>? accepts = null)
    {
        var best = -Fix64.One;
        foreach (var found in FindTargets(special))
        {
            if (accepts?.Invoke(found) == false)
                continue;
            var priority = CalculateTargetPriority(special, found.stack);
            if (priority.value <= best)
                continue;
            best = priority.value;
            choice.Take((int)(priority.k * 1000), found.stack.tile, GetApproach(found));
        }
    }

    /// <summary>The tile to which the stack must move before it acts, or null.</summary>
    private static FieldTile? GetApproach(in ActionTarget found) =>
        found.distanceToAct < 1 ? null : found.positionToAct;

    private void DecideMelee(ActionMelee melee, ref SpecialChoice choice)
    {
        switch (melee)
        {
            case ActionMeleeHalf half:
                DecideBestTarget(half, ref choice, found => found.stack.power <= _mover.power * half.leadershipFactor);
                break;
            case ActionMeleeVampiricAura when _mover.totalHitPoints == _mover.startCount * _moverAttributes.maxHitPoints:
                // The stack has no damage to heal.
                break;
            default:
                var staysPut = _mover.creature.isShooter && _mover.creature.name != "Undertaker";
                DecideBestTarget(melee, ref choice, found => !staysPut || found.distanceToAct <= 0);
                break;
        }
    }

    /// <summary>
    /// Chooses the target that uses the most of the healing. An ability that heals nothing also ends the search for abilities.
    /// </summary>
    private void DecideHealing(CreatureAction special, int value, CreatureStackHealing mode, ref SpecialChoice choice)
    {
        var total = value * _mover.count;
        if (total == 0)
        {
            choice.endsAll = true;
            return;
        }
        var best = 0f;
        foreach (var found in special.EnumerateCreatureTargets())
        {
            if (!special.CanTarget(found.stack.tile, false))
                continue;
            var useful = (float)GetUsefulHealing(found.stack, total, mode) / total;
            if (useful > best)
            {
                best = useful;
                choice.Take(0, found.stack.tile, GetApproach(found));
            }
            choice.actionPriority = best > 0.95f ? 300 : (int)(best * 50);
        }
    }

    private static int GetUsefulHealing(CreatureStack stack, int total, CreatureStackHealing mode)
    {
        var whole = stack.GetEffectiveAttributes().maxHitPoints;
        return mode switch
        {
            CreatureStackHealing.HitPointsOnly => Math.Min(whole - stack.hitPoints, total),
            CreatureStackHealing.Resurrect =>
                Math.Min(whole * (stack.startCount - stack.count + 1) - stack.hitPoints, total),
            _ => total,
        };
    }

    [Weighs("AlchemistBuff")]
    private void DecideAlchemistBuff(ActionRandomEffectAlchemist special, ref SpecialChoice choice) =>
        DecideHealing(special, special.value, special.mode, ref choice);
}
