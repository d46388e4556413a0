using System.Reflection;

namespace Hexbanner;

/// <summary>The number of a kind of operation in saves and for the server.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OperationTypeAttribute(int type) : Attribute
{
    public int type { get; } = type;
}

/// <summary>
/// An action that costs or gives something of value, so the server has to confirm it. It works at once, and waits with
/// the player until the answer to a save confirms it (<see cref="Consume"/>) or refuses it (<see cref="Rollback"/>).
/// Each class has an <see cref="OperationTypeAttribute"/> and a constructor that reads its JSON.
/// </summary>
public abstract class ExchangeOperation
{
    private static readonly Dictionary<int, ConstructorInfo> registry = [];

    static ExchangeOperation() => AddFrom(typeof(ExchangeOperation).Assembly);

    public virtual int type => GetType().GetCustomAttribute<OperationTypeAttribute>()!.type;

    /// <summary>Takes the price and whatever else doesn't wait for the server; false when the player can't pay.</summary>
    public abstract bool Apply();

    /// <summary>Takes back what <see cref="Apply"/> did.</summary>
    public abstract void Rollback();

    public abstract JObject ToJson();

    public abstract void FromJson(JObject json);

    /// <summary>Whether the server means this operation.</summary>
    public abstract bool IdentifiedByJson(JObject? json);

    /// <summary>Gives what the server's confirmation holds. False when the operation has to stay for another one.</summary>
    public virtual bool Consume(JObject json) => true;

    /// <summary>The moment in ticks since 1970: what tells one order from the next.</summary>
    public static long GetTimestamp() => (Clock.utcNow - DateTime.UnixEpoch).Ticks;

    /// <summary>An operation from a save or the server; null for a kind that there isn't.</summary>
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
