/*
 * Makes and compares password hashes through the call's SlowWork, and counts failed sign-ins by
 * account and address. The sign-in calls Check before it compares passwords and CountFailure after
 * a mismatch; a success doesn't reset the count.
 */
using System.Security.Cryptography;

namespace Hexbanner.Server;

/// <summary>Hashes passwords, as slow work beside the other requests.</summary>
internal static class Passwords
{
    /// <summary>
    /// Leaves out l, o, 0 and 1, which are easily confused. 32 characters give 5 bits each, so 12
    /// make 60 bits.
    /// </summary>
    private const string Characters = "abcdefghijkmnpqrstuvwxyz23456789";
    private const int Length = 12;

    public static string Hash(Call call, string password) =>
        call.SlowWork.Get("hash", () => PasswordHash.Make(password, call.Server.PasswordIterations), isHeavy: true);

    /// <summary>Creates a random password.</summary>
    public static (string Password, string Hash) Make(Call call) => call.SlowWork.Get("new password", () =>
    {
        var password = RandomNumberGenerator.GetString(Characters, Length);
        return (password, PasswordHash.Make(password, call.Server.PasswordIterations));
    }, isHeavy: true);

    public static bool Matches(Call call, string password, string? hash) =>
        hash is not null && call.SlowWork.Get(hash, () => PasswordHash.Matches(password, hash), isHeavy: true);
}

/// <summary>Limits failed sign-ins, against password guessing. The counts are in memory only, so a restart resets them.</summary>
internal sealed class PasswordRateLimiter
{
    private const int MaxAttempts = 10;
    private static readonly TimeSpan Period = TimeSpan.FromMinutes(15);

    private readonly Dictionary<(long Account, string Address), List<DateTime>> tries = [];

    public void Check(Call call, long account)
    {
        ForgetOld(call.Now);
        // The oldest time comes first, so the wait ends when it expires: with ten failures since
        // 12:00, a try at 12:10 has to wait 5 minutes.
        if (tries.TryGetValue((account, call.Address), out var times) && times.Count >= MaxAttempts)
            throw Refusal.TooOften(call.Now, times[0] + Period - call.Now);
    }

    public void CountFailure(Call call, long account)
    {
        if (!tries.TryGetValue((account, call.Address), out var times))
            tries[(account, call.Address)] = times = [];
        times.Add(call.Now);
    }

    private void ForgetOld(DateTime now)
    {
        foreach (var (key, times) in tries)
        {
            // The absolute difference also drops times far in the future, left when the clock is
            // set back.
            times.RemoveAll(time => (now - time).Duration() > Period);
            if (times.Count == 0)
                tries.Remove(key);
        }
    }
}
