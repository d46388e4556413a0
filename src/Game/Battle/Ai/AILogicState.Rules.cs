using System.Reflection;

namespace Hexbanner;

// Finds the rules for single abilities and spells by reflection. They are in the folder "Rules".
public partial class AILogicState
{
    private static readonly Dictionary<string, Rule> _rules = FindRules();

    /// <summary>A rule's result for an ability or a spell. Without a target it isn't used.</summary>
    private struct SpecialChoice(FieldTile? mainTarget)
    {
        /// <summary>The target of the default action.</summary>
        public readonly FieldTile? mainTarget = mainTarget;

        public int actionPriority;
        public FieldTile? target;

        /// <summary>The tile to move to first.</summary>
        public FieldTile? from;

        public FieldTile? memorize;
        public string? debugString;

        /// <summary>Skips this ability and all that follow.</summary>
        public bool endsAll;

        public void Take(int priority, FieldTile target, FieldTile? from = null)
        {
            actionPriority = priority;
            this.target = target;
            this.from = from;
        }
    }

    private abstract class Rule
    {
        public abstract bool Fits(ActionBase action);

        /// <summary>Returns false when the ability must be evaluated by its class instead.</summary>
        public abstract bool TryDecide(AILogicState state, ActionBase action, ref SpecialChoice choice);
    }

    private sealed class Rule<T>(MethodInfo method) : Rule where T : ActionBase
    {
        private delegate void Decider(AILogicState state, T action, ref SpecialChoice choice);

        /// <summary>Rules for buffs are ignored when an ability of another class has the same name.</summary>
        private static readonly bool isForBuffs =
            typeof(T).IsAssignableTo(typeof(ActionBuff)) || typeof(T).IsAssignableTo(typeof(ActionBuffMass));

        private readonly Decider decide = method.CreateDelegate<Decider>();

        public override bool Fits(ActionBase action) => action is T;

        public override bool TryDecide(AILogicState state, ActionBase action, ref SpecialChoice choice)
        {
            if (action is T suitable)
                decide(state, suitable, ref choice);
            else if (isForBuffs || action is ActionHeal)
                return false;
            else
                ReportMisfit(action);
            return true;
        }
    }

    private static Dictionary<string, Rule> FindRules()
    {
        var rules = new Dictionary<string, Rule>();
        foreach (var method in typeof(AILogicState).GetMethods(BindingFlags.Instance | BindingFlags.NonPublic))
        {
            if (method.GetCustomAttribute<WeighsAttribute>() is not { } weighs)
                continue;
            var kind = typeof(Rule<>).MakeGenericType(method.GetParameters()[0].ParameterType);
            var rule = (Rule)Activator.CreateInstance(kind, method)!;
            foreach (var name in weighs.names)
                rules.Add(name, rule);
        }
        return rules;
    }

    /// <summary>Applies the rule of an ability. Returns false when there is none.</summary>
    private bool TryRule(ActionBase action, ref SpecialChoice choice) =>
        _rules.TryGetValue(action.className, out var rule) && rule.TryDecide(this, action, ref choice);

    /// <summary>Logs that an ability's data doesn't fit its rule, which keeps the AI from using it.</summary>
    private static void ReportMisfit(ActionBase ability) =>
        Log.ErrorOnce($"The AI can't use {ability.className}: its parts don't fit its name.");
}
