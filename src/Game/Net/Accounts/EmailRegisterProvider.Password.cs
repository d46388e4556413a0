using System.Security.Cryptography;
using System.Text;

namespace Hexbanner;

// Stores the password for the silent sign-in at the next start, encrypted with a key from the device id and a random salt.
public sealed partial class EmailRegisterProvider
{
    private const string SaltCharacters = "ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";
    private const int SaltLength = 20;
    private const int KeyBytes = 8;

    public static byte[]? IV => Remote.IV;

    /// <summary>Generates a random salt.</summary>
    public static string RandomString() => RandomNumberGenerator.GetString(SaltCharacters, SaltLength);

    public static byte[] GetKey(string salt, string deviceId) => MD5.HashData(Encoding.UTF8.GetBytes(deviceId + salt))[..KeyBytes];

    public static string GetEncryptorPassword(string salt, string deviceId, string password) =>
        Convert.ToBase64String(new Des(GetKey(salt, deviceId)).Encrypt(Encoding.UTF8.GetBytes(password), IV!));

    /// <summary>Decrypts the password; null if that fails, for example with another device's salt.</summary>
    public static string? GetDecryptorPassword(string salt, string deviceId, string encrypted)
    {
        try
        {
            return Encoding.UTF8.GetString(new Des(GetKey(salt, deviceId)).Decrypt(Convert.FromBase64String(encrypted), IV!));
        }
        catch (Exception error) when (error is FormatException or CryptographicException or ArgumentNullException)
        {
            return null;
        }
    }

    public static void Save(string password)
    {
        if (Protect(password) is not { } encrypted)
            return;
        var cache = Player.current.cache;
        cache.encryptedPassword = encrypted;
        cache.remoteReservePassword = encrypted;
        SaveManager.SaveCache(Player.current);
    }

    /// <summary>Stores a password that the server can't check, unless there is one that it has accepted.</summary>
    public static void SaveIfMissing(string password)
    {
        if (Reveal(Player.current.cache.encryptedPassword) is null)
            Save(password);
    }

    /// <summary>
    /// Encrypts the password with a new salt. That is stored only after it was used, so that after a failure the old password stays
    /// readable.
    /// </summary>
    private static string? Protect(string password)
    {
        try
        {
            var salt = RandomString();
            var encrypted = GetEncryptorPassword(salt, PlatformExtrasManager.GetDeviceId(), password);
            PlatformExtrasManager.SaveSalt(salt);
            return encrypted;
        }
        catch (Exception error) when (error is CryptographicException or ArgumentNullException or IOException)
        {
            Log.Warning($"The password can't be kept for the next start: {error.Message}");
            return null;
        }
    }

    /// <summary>Decrypts a stored password; null if this device can't.</summary>
    private static string? Reveal(string? encrypted) =>
        !string.IsNullOrEmpty(encrypted) && PlatformExtrasManager.HasSalt()
        && GetDecryptorPassword(PlatformExtrasManager.GetSalt(), PlatformExtrasManager.GetDeviceId(), encrypted) is { Length: > 0 } password
            ? password
            : null;
}
