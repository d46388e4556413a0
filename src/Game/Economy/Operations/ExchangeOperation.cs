using System.Reflection;

namespace Hexbanner;

/// <summary>The number of an operation type in saves and requests.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OperationTypeAttribute(int type) : Attribute
{
    public int type { get; } = type;
}

/// <summary>
/// An action that costs or gives something of value, which the server has to confirm. It is applied at once, and stays in the
/// player's list of pending operations until the reply to a save confirms it (<see cref="Consume"/>) or refuses it (<see
/// cref="Rollback"/>). Each class has an <see cref="OperationTypeAttribute"/> and a constructor that reads its JSON.
/// </summary>
public abstract partial class ExchangeOperation
{
    private static readonly Dictionary<int, ConstructorInfo> registry = [];

    static ExchangeOperation() => AddFrom(typeof(ExchangeOperation).Assembly);

    public virtual int type => GetType().GetCustomAttribute<OperationTypeAttribute>()!.type;

    /// <summary>
    /// Takes the price, and makes all changes that don't depend on the server. False when the player can't pay.
    /// </summary>
    public abstract bool Apply();

    /// <summary>Reverts <see cref="Apply"/>.</summary>
    public abstract void Rollback();

    public abstract JObject ToJson();

    public abstract void FromJson(JObject json);

    /// <summary>Whether the server's JSON refers to this operation.</summary>
    public abstract bool IdentifiedByJson(JObject? json);

    /// <summary>
    /// Gives the goods of the server's confirmation to the player. False when the operation has to stay pending.
    /// </summary>
    public virtual bool Consume(JObject json) => true;

    /// <summary>The time in ticks of 100 ns since 1970, which identifies an operation.</summary>
    public static long GetTimestamp() => (Clock.utcNow - DateTime.UnixEpoch).Ticks;

    /// <summary>Creates an operation from the JSON of a save or the server; null for an unknown type.</summary>
    public static ExchangeOperation? Create(JObject json) =>
        registry.TryGetValue(json.Int("type"), out var constructor)
            ? (ExchangeOperation)constructor.Invoke(BindingFlags.DoNotWrapExceptions, null, [json], null)
            : null;

    internal static void AddFrom(Assembly assembly)
    {
        foreach (var kind in assembly.GetTypes())
            if (kind.GetCustomAttribute<OperationTypeAttribute>() is { } mark)
                registry.Register(mark.type, kind.GetConstructor([typeof(JObject)])
                    ?? throw new InvalidOperationException($"{kind.Name} has no constructor that reads its JSON."));
    }
}
