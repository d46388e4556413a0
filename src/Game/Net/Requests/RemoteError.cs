using System.Security.Cryptography;
using System.Text;

namespace Hexbanner;

/// <summary>Why a call to the server failed: an error code of the server or of the connection.</summary>
public sealed record RemoteError(string code, string? detail = null, JObject? extra = null)
{
    /// <summary>Whether the server may have lost the account with a part of its database.</summary>
    public bool isAccountLost => extra.Bool("isLost");

    public static RemoteError FromJson(JObject error) =>
        new(error.String("code") ?? "server_error", error.String("subcode"), error.Object("extra"));

    /// <summary>
    /// Logs a warning if the exception was caused by a value in a reply that has an unexpected type or format, and returns
    /// whether it was. Such a reply isn't a bug of the game.
    /// </summary>
    public static bool WarnIfUnreadable(Exception error)
    {
        if (error is not (InvalidCastException or FormatException or JsonException or CryptographicException or DecoderFallbackException))
            return false;
        Log.Warning($"A reply of the server can't be read: {error.Message}\n{error.StackTrace}");
        return true;
    }

    /// <summary>How long the player has to wait, from the details of an error; null if the server hasn't sent it.</summary>
    public static TimeSpan? ReadWait(JObject? extra) =>
        extra.DateTimeUtc("currentTime") is var now && extra.DateTimeUtc("availableTime") is var free && now != default && free != default
            ? free - now
            : null;

    /// <summary>Whether the error code means that the server was unreachable or temporarily unavailable.</summary>
    public static bool CheckOffline(string? code) =>
        code is "http_timeout" or "http_error" or "invalid_response" or "server_error" or "maintenance" or "no_host";

    public bool CheckOffline() => CheckOffline(code);
}
