using System.Globalization;

namespace Hexbanner.Workbench;

internal sealed class UsageException(string message) : Exception(message);

/// <summary>
/// The words after a command: plain ones, and options as "--name value". The values of an option that is
/// given more than once are joined by semicolons.
/// </summary>
internal sealed class Arguments
{
    private readonly List<string> plain = [];
    private readonly Dictionary<string, string> options = [];

    public Arguments(string[] words)
    {
        for (var i = 0; i < words.Length; i++)
        {
            if (!words[i].StartsWith("--", StringComparison.Ordinal))
                plain.Add(words[i]);
            else if (i + 1 < words.Length && !words[i + 1].StartsWith("--", StringComparison.Ordinal))
                Add(words[i][2..], words[++i]);
            else
                Add(words[i][2..], "");
        }
    }

    private void Add(string name, string value) =>
        options[name] = options.TryGetValue(name, out var earlier) ? earlier + ";" + value : value;

    public IReadOnlyList<string> words => plain;

    public IEnumerable<string> optionNames => options.Keys;

    public bool Has(string name) => options.ContainsKey(name);

    public string Text(string name, string otherwise) => options.GetValueOrDefault(name, otherwise);

    public int Whole(string name, int otherwise) => (int)Number(Text(name, otherwise.ToString(CultureInfo.InvariantCulture)));

    public float[] Numbers(string name, string otherwise) =>
        [.. Text(name, otherwise).Split(',', StringSplitOptions.RemoveEmptyEntries).Select(Number)];

    public static float Number(string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new UsageException($"\"{text}\" is not a number.");
}
