using System.Globalization;

namespace Hexbanner;

// Keys for the encryption of payloads. The key of a session is hidden in its token; everything else is a setting that client and
// server share.
public sealed partial class Remote
{
    private const int EncipheredTokenLength = 56;

    /// <summary>The initialization vector of all payloads.</summary>
    public static byte[]? IV => GameConfig.server.payloadVector;

    /// <summary>Extracts the key from a session token; null for sessions without encryption.</summary>
    public static byte[]? K(string? token)
    {
        if (token is not { Length: EncipheredTokenLength } || GameConfig.server.sessionKeyPositions is not { } positions
            || IV is null)
            return null;
        var key = new byte[positions.Length];
        for (var i = 0; i < key.Length; i++)
            if (positions[i] > token.Length - 2
                || !byte.TryParse(token.AsSpan(positions[i], 2), NumberStyles.AllowHexSpecifier, null, out key[i]))
                return null;
        return key;
    }
}
