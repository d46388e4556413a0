using System.Globalization;

namespace Hexbanner;

public static partial class Remote
{
    private const int EncipheredTokenLength = 56;

    private static readonly byte[]? positions = GameServerConfig.FindKey("sessionKeyPositions");

    /// <summary>The vector of everything that is enciphered on the way; a setting that the server shares.</summary>
    public static readonly byte[]? IV = GameServerConfig.FindKey("payloadVector");

    /// <summary>The key that a session's token hides. Null for sessions that don't encipher.</summary>
    public static byte[]? K(string? token)
    {
        if (token is not { Length: EncipheredTokenLength } || positions is null || IV is null)
            return null;
        var key = new byte[positions.Length];
        for (var i = 0; i < key.Length; i++)
            if (positions[i] > token.Length - 2
                || !byte.TryParse(token.AsSpan(positions[i], 2), NumberStyles.AllowHexSpecifier, null, out key[i]))
                return null;
        return key;
    }
}
