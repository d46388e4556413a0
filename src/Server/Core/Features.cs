/*
 * Scans the assembly once by reflection and turns marked static methods into typed delegates, and
 * marked or derived classes into instances. GameServer then looks up request handlers in Actions
 * by name, and runs the Status and OnTick lists in a loop. A new feature is therefore registered
 * by its attribute or base class alone, with no list to edit.
 */
using System.Reflection;

namespace Hexbanner.Server;

/// <summary>Finds all methods and classes with the attributes of Attributes.cs.</summary>
internal sealed class Features
{
    /// <summary>
    /// The scan runs when this class is first used. If it throws, every later use fails too, with a
    /// TypeInitializationException.
    /// </summary>
    public static readonly Features All = new(typeof(Features).Assembly);

    /// <summary>The limit for actions without a session: many more than games send when they start or try to reconnect.</summary>
    private const int UsualPerHour = 6000;

    /// <summary>
    /// Names are unique: a second action with the same name makes Add throw and ends the scan.
    /// </summary>
    public readonly Dictionary<string, (Func<Call, JObject?> Answer, bool IsOpen, int PerHour)> Actions = [];
    public readonly Dictionary<int, Operation> Operations = [];
    public readonly List<Action<Call, JObject>> Status = [];
    public readonly List<Action<Call, JObject, JObject>> OnSave = [];
    /// <summary>
    /// Listeners are in the order in which reflection returns them, so none should rely on running
    /// before another.
    /// </summary>
    public readonly List<Action<Call, DuelResult>> OnDuel = [];
    public readonly List<Action<Call, Payment>> OnPayment = [];
    public readonly List<Action<GameServer>> OnTick = [];
    public readonly List<Action<GameServer>> OnClockRepair = [];
    public readonly List<MatchKind> MatchKinds = [];
    public readonly List<Sale> Sales = [];

    private Features(Assembly assembly)
    {
        foreach (var type in assembly.GetTypes())
        {
            if (type.GetCustomAttribute<OperationAttribute>() is { } operation)
                Operations.Add(operation.Type, (Operation)Activator.CreateInstance(type)!);
            if (type.IsSubclassOf(typeof(MatchKind)) && !type.IsAbstract)
                MatchKinds.Add((MatchKind)Activator.CreateInstance(type)!);
            // Unlike match kinds, abstract classes aren't skipped here, so each subclass must be
            // instantiable without arguments.
            if (type.IsSubclassOf(typeof(Sale)))
                Sales.Add((Sale)Activator.CreateInstance(type)!);
            // Instance methods aren't searched, so an attribute on one has no effect.
            foreach (var method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
                foreach (var mark in method.GetCustomAttributes())
                    Add(mark, method);
        }
    }

    private void Add(Attribute mark, MethodInfo method)
    {
        switch (mark)
        {
            case ActionAttribute action:
                // CreateDelegate throws if the signature doesn't match. An open action with
                // PerHour 0 gets 6000, one with 20 keeps 20; with a session, 0 stays 0.
                Actions.Add(action.Name, (
                    method.CreateDelegate<Func<Call, JObject?>>(), action.Open,
                    action.Open && action.PerHour == 0 ? UsualPerHour : action.PerHour));
                break;
            case StatusAttribute:
                Status.Add(method.CreateDelegate<Action<Call, JObject>>());
                break;
            case OnSaveAttribute:
                OnSave.Add(method.CreateDelegate<Action<Call, JObject, JObject>>());
                break;
            case OnDuelAttribute:
                OnDuel.Add(method.CreateDelegate<Action<Call, DuelResult>>());
                break;
            case OnPaymentAttribute:
                OnPayment.Add(method.CreateDelegate<Action<Call, Payment>>());
                break;
            case OnTickAttribute:
                OnTick.Add(method.CreateDelegate<Action<GameServer>>());
                break;
            case OnClockRepairAttribute:
                OnClockRepair.Add(method.CreateDelegate<Action<GameServer>>());
                break;
        }
    }
}
