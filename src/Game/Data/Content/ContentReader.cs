/*
 * Turns JSON into a tree of ContentValues, from which objects are made later or, in ReadOne, at
 * once. Both entry points create a reader of their own and go into ReadObject; nested values come
 * back through ReadValue, which chooses a method by the token. All of them share one forward-only
 * position in the JSON, so whoever reads a value has to stop on its last token. References are
 * only collected on the way, and ReadDefinitions resolves them when their definition is complete.
 */
using System.Text.Json;

namespace Hexbanner;

/// <summary>
/// Reads a data file into <see cref="ContentValue"/>s according to the classes of the game. Unknown or duplicate keys and values
/// of the wrong type are errors with file and line.
/// </summary>
internal ref partial struct ContentReader
{
    private readonly string file;
    private readonly ReadOnlySpan<byte> text;
    /// <summary>
    /// Holds the references of the definition being read; ReadDefinitions empties it before the
    /// next one.
    /// </summary>
    private readonly List<ContentReference> references = [];
    /// <summary>
    /// This struct moves on in place with each Read. It can't be readonly, since calls would then
    /// advance a copy.
    /// </summary>
    private Utf8JsonReader json;

    private ContentReader(string file, ReadOnlySpan<byte> text)
    {
        this.file = file;
        this.text = text;
        json = new Utf8JsonReader(text);
    }

    /// <summary>Reads a file with a list of definitions of one class.</summary>
    public static List<ContentObject> ReadList(string file, ReadOnlySpan<byte> text, Type type)
    {
        try
        {
            return new ContentReader(file, text).ReadDefinitions(type);
        }
        catch (System.Text.Json.JsonException error)
        {
            throw InvalidJson(file, error);
        }
    }

    /// <summary>Reads a file with a single unnamed object.</summary>
    public static T ReadOne<T>(string file, ReadOnlySpan<byte> text) where T : class
    {
        try
        {
            var reader = new ContentReader(file, text);
            reader.json.Read();
            reader.Expect(reader.json.TokenType == JsonTokenType.StartObject, $"one {typeof(T).Name} is expected");
            var value = reader.ReadObject(typeof(T), null);
            // Nothing may follow the object: the JSON reader throws on further content, which
            // becomes an error with file and line.
            reader.json.Read();
            return (T)value.Make(null!)!;
        }
        catch (System.Text.Json.JsonException error)
        {
            throw InvalidJson(file, error);
        }
    }

    private static ContentException InvalidJson(string file, System.Text.Json.JsonException error) =>
        new(file, (int)(error.LineNumber ?? 0) + 1, error.Message);

    private List<ContentObject> ReadDefinitions(Type type)
    {
        var definitions = new List<ContentObject>();
        json.Read();
        Expect(json.TokenType == JsonTokenType.StartArray, "a list of definitions is expected");
        while (json.Read() && json.TokenType != JsonTokenType.EndArray)
        {
            Expect(json.TokenType == JsonTokenType.StartObject, "a definition is expected");
            // Without an outer object, ReadReference refuses "ref", so a definition can't itself
            // be a reference.
            var definition = (ContentObject)ReadObject(type, null);
            Expect(definition.name is not null, "the definition has no name");
            definitions.Add(definition);
            // A path may point to something further down in the same definition, so this has to
            // wait until all of it is read.
            foreach (var reference in references)
                reference.Resolve(file);
            references.Clear();
        }
        json.Read();
        return definitions;
    }

    /// <summary>
    /// Expects the reader on the first token of the value and must leave it on the last, because
    /// the loops in ReadItems and ReadMembers call Read themselves to get on.
    /// </summary>
    private ContentValue ReadValue(Type type, ContentObject? outer)
    {
        switch (json.TokenType)
        {
            case JsonTokenType.StartArray:
                return ReadItems(type, outer);
            case JsonTokenType.StartObject:
                return ReadObject(type, outer);
            default:
                return ReadScalar(type);
        }
    }

    private ContentValue ReadItems(Type type, ContentObject? outer)
    {
        // A point is written as a list too, so it must be caught before the check that refuses
        // lists for other types.
        if (type == typeof(Vector2))
            return ReadVector();
        var isList = type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>);
        if (!type.IsArray && !isList)
            throw Error($"one {type.Name} is expected, not a list");
        var itemType = isList ? type.GetGenericArguments()[0] : type.GetElementType()!;
        var items = new List<ContentValue>();
        // Items get the same outer object as the list, so a reference inside an item searches its
        // parents without the list in between.
        while (json.Read() && json.TokenType != JsonTokenType.EndArray)
            items.Add(ReadValue(itemType, outer));
        // ContentList needs the whole list type to create an instance, ContentArray only the type
        // of its items.
        return isList ? new ContentList(type, [.. items]) : new ContentArray(itemType, [.. items]);
    }

    /// <summary>
    /// An object begins with its name (if it has one) and its class, which can be omitted when the field allows only one.
    /// <c>{"ref": "path"}</c> refers to another object of the same definition.
    /// </summary>
    private ContentValue ReadObject(Type type, ContentObject? outer)
    {
        // Such a type takes the members that were read as its constructor argument. It is built
        // once, here, and ContentConstant returns that same instance from every Make.
        if (ContentPart.TypeIn(type) is { } part)
            return new ContentConstant(Activator.CreateInstance(type, ReadMembers(part, outer))!);
        return ReadMembers(type, outer) is ContentObject made ? made.Simplified() : ReadReference(type, outer);
    }

    /// <summary>Null when the object is a reference, whose path follows.</summary>
    private ContentObject? ReadMembers(Type type, ContentObject? outer)
    {
        // Stays null until the class is known. From then on each key is a field, even "name",
        // "class" or "ref", so these only have their special meaning at the beginning. In {"name":
        // "a", "class": "B", "x": 1} the name is kept, "class" creates the object and "x" goes to
        // ReadField.
        ContentObject? made = null;
        string? name = null;
        while (json.Read() && json.TokenType == JsonTokenType.PropertyName)
        {
            var key = json.GetString()!;
            json.Read();
            if (made is not null)
                ReadField(made, key);
            else if (key == "ref")
                return null;
            else if (key == "name" && name is null && IsNamed(type, outer))
                name = ReadText();
            else if (key == "class")
                made = new ContentObject(ReadClass(type), outer, name);
            else
                ReadField(made = new ContentObject(RequireConcrete(type), outer, name), key);
        }
        // Reached without an object when there were no fields and no class, as in {} or {"name":
        // "a"}.
        made ??= new ContentObject(RequireConcrete(type), outer, name);
        ContentIcons.AddTo(made);
        return made;
    }

    /// <summary>Definitions have names, and so do the templates inside them.</summary>
    private static bool IsNamed(Type type, ContentObject? outer) =>
        outer is null || type.IsAssignableTo(typeof(Component));

    private void ReadField(ContentObject made, string key)
    {
        // A second "components" doesn't get in here and is looked up as an ordinary field.
        if (key == "components" && made.components is null && made.type.IsAssignableTo(typeof(Component)))
        {
            made.components = (ContentArray)ReadValue(typeof(Component[]), made);
            return;
        }
        // Player-visible texts are defined by their localization key: "textKey" sets "text".
        var fields = ContentFields.Of(made.type);
        // A field with exactly this name comes first, so a real field "hotKey" is read as itself.
        // Otherwise the last three letters are cut off: "titleKey" sets "title" to a localized
        // text.
        var isTextKey = !fields.ContainsKey(key) && key.EndsWith("Key", StringComparison.Ordinal);
        if (!fields.TryGetValue(isTextKey ? key[..^3] : key, out var field))
            throw Error($"{made.type.Name} has no \"{key}\"");
        // Compares the field and not the key, so "text" next to "textKey" counts as a duplicate.
        if (made.Has(field))
            throw Error($"\"{key}\" stands here twice");
        made.Add(key, field, isTextKey ? new ContentText(ReadText()) : ReadValue(field.FieldType, made));
    }

    private ContentReference ReadReference(Type type, ContentObject? outer)
    {
        Expect(outer is not null, "there is nothing to refer to");
        // The expected type and the line are stored because Resolve checks the target and reports
        // errors long after the reader has moved on.
        var reference = new ContentReference(ReadText(), type, outer!, line);
        references.Add(reference);
        // Moves to the end of the object, where ReadObject has to stop, and refuses further keys
        // after the path.
        json.Read();
        Expect(json.TokenType == JsonTokenType.EndObject, "a reference holds nothing else");
        return reference;
    }

    private Type ReadClass(Type type)
    {
        var name = ReadText();
        var found = ContentClasses.Find(name) ?? throw Error($"there is no class {name}");
        // The class must fit the field, or the finished object couldn't be assigned to it.
        return found.IsAssignableTo(type) ? found : throw Error($"{name} is no {type.Name}");
    }

    /// <summary>The only class that the field allows.</summary>
    private Type RequireConcrete(Type type)
    {
        // An optional struct counts as the struct itself; an int? becomes int and is refused
        // below, as an object can't describe a number.
        type = Nullable.GetUnderlyingType(type) ?? type;
        // Creature is accepted even if it is abstract.
        if ((type.IsAbstract && type != typeof(Creature)) || type.IsPrimitive || type == typeof(string))
            throw Error($"\"class\" must tell which {type.Name} this is");
        return type;
    }
}
