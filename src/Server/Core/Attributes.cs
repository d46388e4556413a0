namespace Hexbanner.Server;

// Features are found by these attributes; there is no list to enter them in.

/// <summary>
/// Answers an action of the game API: <c>static JObject? Name(Call call)</c> returns the reply's "result", or throws a
/// <see cref="Refusal"/>.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ActionAttribute(string name) : Attribute
{
    public string Name { get; } = name;

    /// <summary>Needs no session.</summary>
    public bool Open { get; set; }
}

/// <summary>The number of a kind of exchange operation, on a class derived from <see cref="Operation"/>.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OperationAttribute(int type) : Attribute
{
    public int Type { get; } = type;
}

/// <summary>
/// Adds a feature's keys to the status, which every successful reply to an account carries:
/// <c>static void Name(Call call, JObject status)</c>.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class StatusAttribute : Attribute;

/// <summary>
/// Sees a save, which may still be refused: <c>static void Name(Call call, JObject before, JObject after)</c>. A save may be
/// repeated, so count only by the difference between the two documents.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class OnSaveAttribute : Attribute;

/// <summary>
/// Hears once of a battle between players that was settled, and adds what it brings:
/// <c>static void Name(Call call, DuelResult duel)</c>.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class OnDuelAttribute : Attribute;

/// <summary>
/// Hears once of a purchase for money, when its parcel is on the way: <c>static void Name(Call call, Payment payment)</c>.
/// The account of the call is the buyer.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class OnPaymentAttribute : Attribute;

/// <summary>Runs once a second: <c>static void Name(GameServer server)</c>.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class OnTickAttribute : Attribute;
