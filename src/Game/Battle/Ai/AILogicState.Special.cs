using System.Reflection;

namespace Hexbanner;

// Which special abilities to use, and on whom. The rules for the single abilities are in the folder "Rules".
public partial class AILogicState
{
    private static readonly Dictionary<string, SpecialRule> _rules = FindRules();

    /// <summary>Tiles that a rule collects; empty between rules.</summary>
    private readonly List<FieldTile> _utilityList = new(10);

    /// <summary>What a rule makes of an ability. Without a target the ability isn't used.</summary>
    private struct SpecialChoice(FieldTile? mainTarget)
    {
        /// <summary>Whom the stack attacks otherwise.</summary>
        public readonly FieldTile? mainTarget = mainTarget;

        public int actionPriority;
        public FieldTile? target;

        /// <summary>Where to go first.</summary>
        public FieldTile? from;

        public FieldTile? memorize;
        public string? debugString;

        /// <summary>Neither this ability nor any after it is used.</summary>
        public bool endsAll;

        public void Take(int priority, FieldTile target, FieldTile? from = null) =>
            (actionPriority, this.target, this.from) = (priority, target, from);
    }

    private abstract class SpecialRule
    {
        /// <summary>False when the ability is to be weighed by its kind.</summary>
        public abstract bool TryDecide(AILogicState state, CreatureAction special, ref SpecialChoice choice);
    }

    private sealed class SpecialRule<T>(MethodInfo method) : SpecialRule where T : CreatureAction
    {
        private delegate void Decider(AILogicState state, T special, ref SpecialChoice choice);

        /// <summary>The names of these rules mean nothing on other abilities.</summary>
        private static readonly bool isForBuffs =
            typeof(T).IsAssignableTo(typeof(ActionBuff)) || typeof(T).IsAssignableTo(typeof(ActionBuffMass));

        private readonly Decider decide = method.CreateDelegate<Decider>();

        public override bool TryDecide(AILogicState state, CreatureAction special, ref SpecialChoice choice)
        {
            if (special is T suitable)
                decide(state, suitable, ref choice);
            else if (isForBuffs || special is ActionHeal)
                return false;
            else
                ReportMisfit(special);
            return true;
        }
    }

    private static Dictionary<string, SpecialRule> FindRules()
    {
        var rules = new Dictionary<string, SpecialRule>();
        foreach (var method in typeof(AILogicState).GetMethods(BindingFlags.Instance | BindingFlags.NonPublic))
        {
            if (method.GetCustomAttribute<WeighsAttribute>() is not { } weighs)
                continue;
            var kind = typeof(SpecialRule<>).MakeGenericType(method.GetParameters()[0].ParameterType);
            var rule = (SpecialRule)Activator.CreateInstance(kind, method)!;
            foreach (var name in weighs.names)
                rules.Add(name, rule);
        }
        return rules;
    }

    /// <summary>An ability's data isn't what its rule needs, so the computer never uses the ability.</summary>
    private static void ReportMisfit(ActionBase ability) =>
        Log.ErrorOnce($"The computer can't use {ability.className}: its parts don't fit its name.");

    /// <summary>Adds at most one possibility for each ability that can be used now.</summary>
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
            if (!_rules.TryGetValue(special.className, out var rule) || !rule.TryDecide(this, special, ref choice))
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

    /// <summary>Weighs an ability without a rule of its own. Buffs always need one.</summary>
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

    /// <summary>Takes the enemy that matters most, among those that are accepted.</summary>
    private void DecideBestTarget(
        CreatureAction special, ref SpecialChoice choice, Predicate<ActionTarget>? accepts = null)
    {
        var best = -Fix64.One;
        foreach (var found in special.EnumerateCreatureTargets())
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

    /// <summary>Where the stack has to go before it acts, or null.</summary>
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
                // There is nothing to gain.
                break;
            default:
                var staysPut = _mover.creature.isShooter && _mover.creature.name != "Undertaker";
                DecideBestTarget(melee, ref choice, found => !staysPut || found.distanceToAct <= 0);
                break;
        }
    }

    /// <summary>
    /// Heals whoever makes the most of it. A healing that is worth nothing keeps the stack from using its other
    /// abilities too.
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
