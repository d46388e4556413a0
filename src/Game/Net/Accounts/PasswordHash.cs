/*
 * Turns a password into a text that can be checked later. Make writes the salt and the iteration
 * count beside the hash, and Matches repeats the derivation with them, so hashes made with
 * different counts stay valid side by side.
 */
using System.Security.Cryptography;
using System.Text;

namespace Hexbanner;

/// <summary>Checks a password without storing it. That is slow on purpose, against guessing. The format is "iterations:salt:hash".</summary>
public static class PasswordHash
{
    public const int SafeIterations = 600_000;

    private const int SaltBytes = 16;
    private const int HashBytes = 32;

    public static string Make(string password, int iterations = SafeIterations)
    {
        var salt = RandomNumberGenerator.GetBytes(SaltBytes);
        return $"{iterations}:{Convert.ToBase64String(salt)}:{Convert.ToBase64String(Derive(password, salt, iterations))}";
    }

    /// <summary>
    /// Null, or text without exactly three fields, doesn't match. Base64 contains no colon, so the
    /// split is unambiguous.
    /// </summary>
    public static bool Matches(string password, string? hash) => hash?.Split(':') is [var iterations, var salt, var known]
        && CryptographicOperations.FixedTimeEquals(
            Derive(password, Convert.FromBase64String(salt), int.Parse(iterations)), Convert.FromBase64String(known));

    private static byte[] Derive(string password, byte[] salt, int iterations) =>
        Rfc2898DeriveBytes.Pbkdf2(Encoding.UTF8.GetBytes(password), salt, iterations, HashAlgorithmName.SHA256, HashBytes);
}
