/*
 * Writes a tree of nodes to a JsonWriter, depth first. WriteJson chooses by ValueType and calls
 * WriteObject or WriteArray, which come back to it for their children. Commas are left to the
 * writer, so nothing here tracks whether a value is the first.
 */
namespace Hexbanner;

public abstract partial class JValue
{
    public static void WriteJson(JValue? value, JsonWriter writer)
    {
        switch (value?.ValueType)
        {
            // A null reference makes the whole switch expression null, so JSON's null needs no
            // node of its own.
            case null:
                writer.WriteNull();
                break;
            case JValueType.Int:
                writer.Write(value.Long());
                break;
            case JValueType.Float:
                writer.Write(value.Double());
                break;
            case JValueType.Bool:
                writer.Write(value.Bool());
                break;
            case JValueType.String:
                writer.Write(value.ToString());
                break;
            case JValueType.Object:
                WriteObject((JObject)value, writer);
                break;
            case JValueType.Array:
                WriteArray((JArray)value, writer);
                break;
        }
    }

    private static void WriteObject(JObject value, JsonWriter writer)
    {
        // Kept JSON goes out byte for byte and the properties aren't visited, so a change to them
        // shows in the output only while keptJson is empty.
        if (!value.keptJson.IsEmpty)
        {
            writer.WriteReady(value.keptJson);
            return;
        }
        writer.WriteObjectStart();
        foreach (var (name, property) in value)
        {
            writer.WritePropertyName(name);
            WriteJson(property, writer);
        }
        writer.WriteObjectEnd();
    }

    /// <summary>
    /// Null elements are written as null rather than skipped, so the others keep their index.
    /// </summary>
    private static void WriteArray(JArray value, JsonWriter writer)
    {
        writer.WriteArrayStart();
        foreach (var element in value)
            WriteJson(element, writer);
        writer.WriteArrayEnd();
    }
}
