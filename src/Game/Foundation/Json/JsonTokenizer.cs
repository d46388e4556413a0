namespace Hexbanner;

public enum JsonToken
{
    None, ObjectStart, PropertyName, ObjectEnd, ArrayStart, ArrayEnd, Int, Long, Double, String, Boolean, Null,
}

/// <summary>A text that is no JSON; the message ends with the place.</summary>
public sealed class JsonException(string message) : Exception(message);

/// <summary>Reads a JSON text one token at a time. Comments and strings in single quotes are allowed.</summary>
public sealed class JsonTokenizer(string text)
{
    public JsonToken Token { get; private set; }
    public string String { get; private set; } = "";
    public long Long { get; private set; }
    public double Double { get; private set; }
    public bool Bool { get; private set; }

    /// <summary>Goes to the next token; false at the end of the input.</summary>
    public bool Read() => throw new NotImplementedException(text);
}
