using System.Runtime.ExceptionServices;

namespace Hexbanner.Server;

/// <summary>
/// Calculations of one request for which the other players shouldn't wait. The first time that an action asks for a result, its transaction
/// is rolled back, and it runs again when the result is known. Meanwhile the server handles other requests.
/// </summary>
internal sealed class SlowWork
{
    private readonly Dictionary<string, object> results = [];
    private Action? due;

    /// <summary>Whether the next calculation takes so long that only a few should run at the same time.</summary>
    public bool IsHeavy { get; private set; }

    /// <param name="key">Identifies the calculation within the request.</param>
    public T Get<T>(string key, Func<T> calculate, bool isHeavy = false) where T : notnull
    {
        if (results.TryGetValue(key, out var known))
        {
            (known as ExceptionDispatchInfo)?.Throw();
            return (T)known;
        }
        IsHeavy = isHeavy;
        due = () => results[key] = Try(calculate);
        throw new Pending();
    }

    /// <summary>Calculates the result that the action has asked for. Call it without the lock of the server.</summary>
    public void Run() => due?.Invoke();

    /// <summary>Exceptions are thrown when the action runs again.</summary>
    private static object Try<T>(Func<T> calculate) where T : notnull
    {
        try
        {
            return calculate();
        }
        catch (Exception error)
        {
            return ExceptionDispatchInfo.Capture(error);
        }
    }

    /// <summary>Ends an action whose result isn't known yet.</summary>
    internal sealed class Pending : Exception;
}
