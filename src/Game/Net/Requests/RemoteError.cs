using System.Security.Cryptography;
using System.Text;

namespace Hexbanner;

/// <summary>Why a call to the server failed: a code of the server's or of the connection's.</summary>
public sealed record RemoteError(string code, string? detail = null, JObject? extra = null)
{
    public static RemoteError FromJson(JObject error) =>
        new(error.String("code") ?? "server_error", error.String("subcode"), error.Object("extra"));

    /// <summary>
    /// Logs a warning if the exception comes from a value of the server's that has another type or form than its reader expects,
    /// and returns whether it does. Such a reply isn't an error of the game.
    /// </summary>
    public static bool WarnIfUnreadable(Exception error)
    {
        if (error is not (InvalidCastException or FormatException or JsonException or CryptographicException or DecoderFallbackException))
            return false;
        Log.Warning($"A reply of the server can't be read: {error.Message}\n{error.StackTrace}");
        return true;
    }

    /// <summary>Whether the server could not be asked at all, or not now.</summary>
    public static bool CheckOffline(string? code) =>
        code is "http_timeout" or "http_error" or "invalid_response" or "server_error" or "maintenance" or "no_host";

    public bool CheckOffline() => CheckOffline(code);
}
