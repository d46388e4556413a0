using System.Security.Cryptography;
using System.Text;

namespace Hexbanner.Server;

/// <summary>Hashes passwords, which is slow on purpose. The stored format is "iterations:salt:hash".</summary>
public static class Passwords
{
    public const int SafeIterations = 600_000;

    private const string Characters = "abcdefghijkmnpqrstuvwxyz23456789";
    private const int Length = 12;
    private const int SaltBytes = 16;
    private const int HashBytes = 32;

    public static string Hash(Call call, string password) =>
        call.SlowWork.Get("hash", () => Hash(password, call.Server.PasswordIterations), isHeavy: true);

    /// <summary>Creates a random password.</summary>
    public static (string Password, string Hash) Make(Call call) => call.SlowWork.Get("new password", () =>
    {
        var password = RandomNumberGenerator.GetString(Characters, Length);
        return (password, Hash(password, call.Server.PasswordIterations));
    }, isHeavy: true);

    public static bool Matches(Call call, string password, string? hash) => hash?.Split(':') is [var iterations, var salt, var known]
        && call.SlowWork.Get(hash, () => CryptographicOperations.FixedTimeEquals(
            Derive(password, Convert.FromBase64String(salt), int.Parse(iterations)), Convert.FromBase64String(known)), isHeavy: true);

    private static string Hash(string password, int iterations)
    {
        var salt = RandomNumberGenerator.GetBytes(SaltBytes);
        return $"{iterations}:{Convert.ToBase64String(salt)}:{Convert.ToBase64String(Derive(password, salt, iterations))}";
    }

    private static byte[] Derive(string password, byte[] salt, int iterations) =>
        Rfc2898DeriveBytes.Pbkdf2(Encoding.UTF8.GetBytes(password), salt, iterations, HashAlgorithmName.SHA256, HashBytes);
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
            times.RemoveAll(time => (now - time).Duration() > Period);
            if (times.Count == 0)
                tries.Remove(key);
        }
    }
}
