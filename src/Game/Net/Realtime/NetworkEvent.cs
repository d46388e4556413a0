namespace Hexbanner;

/// <summary>The first five equal <see cref="WebSocketEventType"/>.</summary>
public enum NetworkEventType { Open, Close, Message, Pong, Error, MessageIgnored }

public enum NetworkStatus { Stable, Unstable }

/// <summary>An event of a <see cref="NetworkConnection"/>.</summary>
public readonly record struct NetworkEvent(NetworkEventType type, JValue? jsonValue, int intValue, string? stringValue)
{
    /// <summary>An event that callers skip.</summary>
    public static readonly NetworkEvent Ignored = new(NetworkEventType.MessageIgnored, null, -1, "");

    /// <summary>The command ("c") of a message. Null for other events.</summary>
    public string? command => type == NetworkEventType.Message && jsonValue is JObject message && message.Value("c") is JString name
        ? name.String()
        : null;
}
