using System.Globalization;

namespace Hexbanner;

// How payloads are enciphered on the way. The key of a session is hidden in its token; everything else is a setting that
// the server shares.
public sealed partial class Remote
{
    private const int EncipheredTokenLength = 56;

    /// <summary>The initialisation vector of every payload.</summary>
    public static byte[]? IV => GameConfig.server.payloadVector;

    /// <summary>The key that a session's token hides. Null for sessions that don't encipher.</summary>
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
