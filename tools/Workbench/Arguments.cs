using System.Globalization;
using System.Text.RegularExpressions;

namespace Hexbanner.Workbench;

internal sealed class UsageException(string message) : Exception(message);

/// <summary>
/// The command line after the name of a command: plain words, switches ("--name") and options ("--name value"). If an option is
/// given more than once, its values are joined by semicolons.
/// </summary>
internal sealed class Arguments
{
    private readonly List<string> plain = [];
    private readonly Dictionary<string, string> options = [];

    /// <param name="usage">The usage text, which defines the options and which of them take a value: "[--seed 1] [--window]".</param>
    public Arguments(string[] words, string usage)
    {
        var takesValue = Regex.Matches(usage, @"--([\w-]+)( \w)?")
            .DistinctBy(option => option.Groups[1].Value)
            .ToDictionary(option => option.Groups[1].Value, option => option.Groups[2].Success);
        for (var i = 0; i < words.Length; i++)
        {
            if (!IsOption(words[i]))
                plain.Add(words[i]);
            else if (!takesValue.TryGetValue(words[i][2..], out var needsValue))
                throw new UsageException($"There is no option {words[i]}, only: {usage}");
            else if (!needsValue)
                Add(words[i][2..], "");
            else if (i + 1 < words.Length && !IsOption(words[i + 1]))
                Add(words[i][2..], words[++i]);
            else
                throw new UsageException($"{words[i]} needs a value: {usage}");
        }
    }

    public IReadOnlyList<string> words => plain;

    public bool Has(string name) => options.ContainsKey(name);

    public string Text(string name, string otherwise) => options.GetValueOrDefault(name, otherwise);

    public int Whole(string name, int otherwise, int least = 0) =>
        !options.TryGetValue(name, out var text) ? otherwise
        : int.TryParse(text, CultureInfo.InvariantCulture, out var number) && number >= least ? number
        : throw new UsageException($"--{name} needs a whole number of at least {least}, not \"{text}\".");

    public float[] Numbers(string name, string otherwise) =>
        [.. Text(name, otherwise).Split(',', StringSplitOptions.RemoveEmptyEntries).Select(Number)];

    public static float Number(string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new UsageException($"\"{text}\" is not a number.");

    /// <summary>The elements that the plain words name, or all if there are no plain words.</summary>
    public List<T> Choose<T>(IReadOnlyCollection<T> all, Func<T, string> nameOf)
    {
        if (plain.Except(all.Select(nameOf)).FirstOrDefault() is { } unknown)
            throw new UsageException($"There is no \"{unknown}\", only: {string.Join(", ", all.Select(nameOf).Distinct())}");
        return [.. all.Where(one => plain.Count == 0 || plain.Contains(nameOf(one)))];
    }

    private static bool IsOption(string word) => word.StartsWith("--", StringComparison.Ordinal);

    private void Add(string name, string value) =>
        options[name] = options.TryGetValue(name, out var earlier) ? earlier + ";" + value : value;
}
