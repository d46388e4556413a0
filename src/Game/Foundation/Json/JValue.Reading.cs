/*
 * Builds a tree of nodes from the tokens of a JsonTokenizer by recursive descent. ReadJsonValue
 * turns the current token into a node, and for a start token it hands over to ReadObject or
 * ReadArray, which call it again for their contents. Each of these methods returns with its
 * value's last token as the current one, so a nested end token isn't mistaken for the end of the
 * outer value.
 */
namespace Hexbanner;

public abstract partial class JValue
{
    /// <summary>Reads the next value of a tokenizer; null at the end of its input.</summary>
    public static JValue? ReadJson(JsonTokenizer tokenizer) => tokenizer.Read() ? ReadJsonValue(tokenizer) : null;

    /// <summary>Reads the value whose first token was read already.</summary>
    public static JValue? ReadJsonValue(JsonTokenizer tokenizer) => tokenizer.Token switch
    {
        JsonToken.ObjectStart => ReadObject(tokenizer),
        JsonToken.ArrayStart => ReadArray(tokenizer),
        JsonToken.Int or JsonToken.Long => JNumber.Long(tokenizer.Long),
        JsonToken.Double => JNumber.Double(tokenizer.Double),
        JsonToken.String => JString.String(tokenizer.String),
        JsonToken.Boolean => JNumber.Bool(tokenizer.Bool),
        JsonToken.Null => null,
        _ => throw new InvalidOperationException($"Unknown JSON token {tokenizer.Token}"),
    };

    /// <summary>
    /// Expects ObjectStart as the current token and stops on the matching ObjectEnd. Truncated text
    /// throws in Read, which returns false only outside of objects and arrays.
    /// </summary>
    private static JObject ReadObject(JsonTokenizer tokenizer)
    {
        var read = new JObject();
        while (tokenizer.Read() && tokenizer.Token != JsonToken.ObjectEnd)
        {
            // Has to be kept before the next Read, because a string value replaces the tokenizer's
            // String.
            var name = tokenizer.String;
            tokenizer.Read();
            read[name] = ReadJsonValue(tokenizer);
        }
        return read;
    }

    private static JArray ReadArray(JsonTokenizer tokenizer)
    {
        var read = new JArray();
        while (tokenizer.Read() && tokenizer.Token != JsonToken.ArrayEnd)
            read.Add(ReadJsonValue(tokenizer));
        return read;
    }
}
