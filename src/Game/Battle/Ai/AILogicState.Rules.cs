using System.Reflection;

namespace Hexbanner;

// How the rules for single abilities and spells are found. They are in the folder "Rules".
public partial class AILogicState
{
    private static readonly Dictionary<string, Rule> _rules = FindRules();

    /// <summary>What a rule makes of an ability or a spell. Without a target it isn't used.</summary>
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

        public void Take(int priority, FieldTile target, FieldTile? from = null)
        {
            actionPriority = priority;
            this.target = target;
            this.from = from;
        }
    }

    private abstract class Rule
    {
        /// <summary>False when the ability is to be weighed by its kind.</summary>
        public abstract bool TryDecide(AILogicState state, ActionBase action, ref SpecialChoice choice);
    }

    private sealed class Rule<T>(MethodInfo method) : Rule where T : ActionBase
    {
        private delegate void Decider(AILogicState state, T action, ref SpecialChoice choice);

        /// <summary>The names of these rules mean nothing on other abilities.</summary>
        private static readonly bool isForBuffs =
            typeof(T).IsAssignableTo(typeof(ActionBuff)) || typeof(T).IsAssignableTo(typeof(ActionBuffMass));

        private readonly Decider decide = method.CreateDelegate<Decider>();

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

    /// <summary>Lets the rule of an ability decide. False when there is none.</summary>
    private bool TryRule(ActionBase action, ref SpecialChoice choice) =>
        _rules.TryGetValue(action.className, out var rule) && rule.TryDecide(this, action, ref choice);

    /// <summary>An ability's data isn't what its rule needs, so the computer never uses the ability.</summary>
    private static void ReportMisfit(ActionBase ability) =>
        Log.ErrorOnce($"The computer can't use {ability.className}: its parts don't fit its name.");
}
