namespace Hexbanner.Server;

// Features are registered by these attributes, through reflection.

/// <summary>
/// Answers an action of the game API: <c>static JObject? Name(Call call)</c> returns the reply's "result", or throws a
/// <see cref="Refusal"/>.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ActionAttribute(string name) : Attribute
{
    public string Name { get; } = name;

    /// <summary>Whether the action is allowed without a session.</summary>
    public bool Open { get; set; }

    /// <summary>
    /// How many of these requests one address can send in an hour; 0 for any number. Actions without a session always have a limit. All
    /// players of a household have the same address.
    /// </summary>
    public int PerHour { get; set; }
}

/// <summary>The number of a kind of exchange operation, on a class derived from <see cref="Operation"/>.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OperationAttribute(int type) : Attribute
{
    public int Type { get; } = type;
}

/// <summary>
/// Adds a feature's keys to the status, which every reply to an account carries:
/// <c>static void Name(Call call, JObject status)</c>.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class StatusAttribute : Attribute;

/// <summary>
/// Called for each save: <c>static void Name(Call call, JObject before, JObject after)</c>. The save may still be refused, or it
/// may be a repeated one, so only use the difference between the two documents.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class OnSaveAttribute : Attribute;

/// <summary>
/// Called once for each finished battle between players, to add its rewards: <c>static void Name(Call call, DuelResult duel)</c>.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class OnDuelAttribute : Attribute;

/// <summary>
/// Called once for each purchase for money, after its parcel was sent: <c>static void Name(Call call, Payment payment)</c>. The
/// account of the call is the buyer.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class OnPaymentAttribute : Attribute;

/// <summary>
/// Called after the clock was ahead, perhaps by a year, when all times have been corrected: <c>static void Name(GameServer server)</c>. Forget
/// the periods that haven't begun, and let the current one go on if it was closed.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class OnClockRepairAttribute : Attribute;

/// <summary>Runs once a second: <c>static void Name(GameServer server)</c>.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class OnTickAttribute : Attribute;
