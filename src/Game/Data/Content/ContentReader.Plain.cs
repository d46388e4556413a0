/*
 * Converts single JSON values, and lists of two numbers, into the type of the field that receives
 * them. ReadScalar chooses by the kind of token and passes numbers to ReadNumber and strings to
 * ReadNamed. Plain values become constants at once, while bundles, scene objects and templates are
 * only named here and resolved when an object is made. The methods work on the token where the
 * shared reader stands, and report errors as a ContentException with file and line.
 */
using System.Text.Json;

namespace Hexbanner;

internal ref partial struct ContentReader
{
    private ContentValue ReadScalar(Type type)
    {
        // A field of type int? is read like an int. A JSON null still matches no case below and is
        // an error.
        type = Nullable.GetUnderlyingType(type) ?? type;
        return json.TokenType switch
        {
            JsonTokenType.String => ReadNamed(type, json.GetString()!),
            JsonTokenType.Number => new ContentConstant(ReadNumber(type)),
            JsonTokenType.True or JsonTokenType.False when type == typeof(bool) => new ContentConstant(json.GetBoolean()),
            _ => throw Error($"{DescribeType(type)} is expected"),
        };
    }

    private object ReadNumber(Type type)
    {
        // A fraction such as 3.5, or a number too large for the type, fails the Try method and
        // falls through to the error at the end.
        if (type == typeof(int) && json.TryGetInt32(out var whole))
            return whole;
        if (type == typeof(long) && json.TryGetInt64(out var big))
            return big;
        if (type == typeof(float))
            return json.GetSingle();
        if (type == typeof(Fix64))
            return Utilities.ToFix64(json.GetSingle());
        throw Error($"{DescribeType(type)} is expected");
    }

    /// <summary>
    /// Depending on the field's type, a string is a text, an enum value, the name of a sprite bundle or of another template.
    /// </summary>
    private ContentValue ReadNamed(Type type, string name)
    {
        if (type == typeof(string))
            return new ContentConstant(name);
        if (type.IsEnum)
            return new ContentConstant(ReadEnum(type, name));
        if (type == typeof(CreaturePassive))
            return new ContentConstant(new CreaturePassive { id = name });
        if (type == typeof(CreatureName))
            return new ContentConstant(new CreatureName { name = name });
        if (type == typeof(Color))
            return new ContentConstant(Color.Hex(name));
        if (type == typeof(QvSpriteBundle))
            return new ContentAsset(() => QvSpriteBundle.Load(name));
        // The error is created now but not thrown: its line comes from the reader's current token,
        // which is no longer known when the name is looked up. The same holds for templates below.
        if (type == typeof(Node) || type.IsAssignableTo(typeof(NodeScript)))
            return new ContentSceneObject(type, name, Error($"there is no {type.Name} {name}"));
        if (ContentClasses.FolderOf(type) is { } folder)
            return new ContentTemplate($"{folder}/{name}", type, Error($"there is no {type.Name} {name}"));
        throw Error($"{DescribeType(type)} is expected");
    }

    /// <summary>Numbers aren't accepted: their meaning would change when a value is added to the enum.</summary>
    private object ReadEnum(Type type, string name)
    {
        // Enum.TryParse also accepts digits in a string, such as "3" or "-1", so the first
        // character must be a letter. The length is tested first because the name can be empty.
        var isName = name.Length > 0 && char.IsAsciiLetter(name[0]);
        if (isName && Enum.TryParse(type, name, out var value))
            return value;
        throw Error($"{type.Name} has no {name}: it is one of {string.Join(", ", Enum.GetNames(type))}");
    }

    private static string DescribeType(Type type)
    {
        if (type == typeof(int) || type == typeof(long))
            return "a whole number";
        if (type == typeof(float) || type == typeof(Fix64))
            return "a number";
        if (type == typeof(bool))
            return "true or false";
        return type == typeof(string) ? "a text" : type.Name;
    }

    /// <summary>A list of two numbers.</summary>
    private ContentConstant ReadVector()
    {
        // Starts on the opening bracket and ends on the closing one. [1, 2] passes; [1] fails in
        // the second round, which meets the bracket, and [1, 2, 3] fails at the check after the
        // loop.
        var numbers = new float[2];
        for (var i = 0; i < numbers.Length; i++)
        {
            json.Read();
            Expect(json.TokenType == JsonTokenType.Number, "two numbers are expected");
            numbers[i] = json.GetSingle();
        }
        json.Read();
        Expect(json.TokenType == JsonTokenType.EndArray, "two numbers are expected");
        return new ContentConstant(new Vector2(numbers[0], numbers[1]));
    }

    private string ReadText()
    {
        // Checked first, because GetString would fail on a number without naming the file and
        // line.
        Expect(json.TokenType == JsonTokenType.String, "a text is expected");
        return json.GetString()!;
    }

    /// <summary>Only computed when needed: for errors and references.</summary>
    private int line => text[..(int)json.TokenStartIndex].Count((byte)'\n') + 1;

    private void Expect(bool holds, string error)
    {
        if (!holds)
            throw Error(error);
    }

    /// <summary>
    /// Returns the exception instead of throwing it, so that it can also be kept for a reference
    /// that is resolved later.
    /// </summary>
    private ContentException Error(string error) => new(file, line, error);
}
