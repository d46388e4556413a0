namespace Hexbanner;

/// <summary>The first five are those of a socket.</summary>
public enum NetworkEventType { Open, Close, Message, Pong, Error, MessageIgnored }

public enum NetworkStatus { Stable, Unstable }

/// <summary>Something that happened to a connection.</summary>
public readonly record struct NetworkEvent(NetworkEventType type, JValue? jsonValue, int intValue, string? stringValue)
{
    /// <summary>The message of an event that nobody else should look at.</summary>
    public static readonly NetworkEvent Ignored = new(NetworkEventType.MessageIgnored, null, -1, "");

    /// <summary>The name of a message's command; null for everything else.</summary>
    public string? command => type == NetworkEventType.Message && jsonValue is JObject message && message.Value("c") is JString name
        ? name.String()
        : null;
}
