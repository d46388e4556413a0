/*
 * Loads the texts and numbers of a language on demand and keeps them under their full names.
 * LocaleData takes the part of a key before its first point as a file name, has
 * LocaleDataResources read that file once, and then looks up the key. Of its two stores, extra is
 * asked first and so overrides main. Use must come before the first lookup because it sets the
 * folder; Clear empties the stores but keeps the folder, so later lookups read the files again.
 */
namespace Hexbanner;

/// <summary>The entries of text files by their full name, such as "Common.Days".</summary>
internal sealed class LocaleDataResources
{
    public readonly Dictionary<string, string> strings = [];
    /// <summary>
    /// Numbers are kept apart by the way they are written: 3.5 goes here, 3 into longs. The lookups
    /// below try both.
    /// </summary>
    public readonly Dictionary<string, double> doubles = [];
    public readonly Dictionary<string, long> longs = [];

    public void Clear()
    {
        strings.Clear();
        doubles.Clear();
        longs.Clear();
    }

    /// <summary>
    /// Fractions are cut toward zero: 2.7 gives 2, and -2.7 gives -2. If neither store has the key,
    /// the value is 0 and the result false.
    /// </summary>
    public bool TryGetInt(string key, out int value)
    {
        var found = longs.TryGetValue(key, out var whole);
        value = (int)whole;
        if (found || !doubles.TryGetValue(key, out var fraction))
            return found;
        value = (int)fraction;
        return true;
    }

    /// <summary>
    /// Asks the stores in the opposite order to TryGetInt, so that a fraction keeps its decimals
    /// and a width written as 120 is still found.
    /// </summary>
    public bool TryGetFloat(string key, out float value)
    {
        var found = doubles.TryGetValue(key, out var fraction);
        value = (float)fraction;
        if (found || !longs.TryGetValue(key, out var whole))
            return found;
        value = whole;
        return true;
    }

    /// <summary>Reads a file. Its top-level names get a prefix, unless that is null; those of groups always do.</summary>
    public void Read(string text, string? prefix)
    {
        var tokenizer = new JsonTokenizer(text);
        // A top level of another kind, such as an array, adds no entries.
        if (tokenizer.Read() && tokenizer.Token == JsonToken.ObjectStart)
            ReadGroup(tokenizer, prefix);
    }

    /// <summary>
    /// Expects the opening brace to be read already and stops at the closing one, so the caller's
    /// loop goes on with the next name. With the prefix "Common", {"Units": {"Hour": "h"}} becomes
    /// "Common.Units.Hour". If a text's name comes twice, the later text replaces the earlier one.
    /// </summary>
    private void ReadGroup(JsonTokenizer tokenizer, string? prefix)
    {
        while (tokenizer.Read() && tokenizer.Token != JsonToken.ObjectEnd)
        {
            var name = prefix is null ? tokenizer.String : prefix + "." + tokenizer.String;
            tokenizer.Read();
            switch (tokenizer.Token)
            {
                case JsonToken.ObjectStart:
                    ReadGroup(tokenizer, name);
                    break;
                case JsonToken.String:
                    strings[name] = tokenizer.String;
                    break;
                case JsonToken.Int or JsonToken.Long:
                    longs[name] = tokenizer.Long;
                    break;
                case JsonToken.Double:
                    doubles[name] = tokenizer.Double;
                    break;
                // Arrays and other kinds of values have no store to go to. Entries read before the
                // exception stay in place.
                default:
                    throw new InvalidOperationException($"{tokenizer.Token} is not expected (\"{name}\")");
            }
        }
    }
}

/// <summary>The texts of one language, read file by file when they are asked for.</summary>
internal sealed class LocaleData
{
    private readonly HashSet<string> loaded = [];
    private readonly LocaleDataResources main = new();
    private readonly LocaleDataResources extra = new();
    private bool extraLoaded;

    public string localePath { get; private set; } = "";

    /// <summary>
    /// The old texts have to go, since they have the same keys as the new ones and would be found
    /// in their stead.
    /// </summary>
    public void Use(string code)
    {
        localePath = "Localization/" + code + "/";
        Clear();
    }

    public void Clear()
    {
        loaded.Clear();
        main.Clear();
        extra.Clear();
        extraLoaded = false;
    }

    public bool TryGetString(string key, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out string? text)
    {
        LoadExtra();
        if (extra.strings.TryGetValue(key, out text))
            return true;
        // A key without a point names no file. It can stand only in an extra file, whose top-level
        // names get no prefix.
        var point = key.IndexOf('.');
        if (point < 0)
            return false;
        LoadFile(key.AsSpan(0, point));
        return main.strings.TryGetValue(key, out text);
    }

    /// <summary>
    /// Extra is asked for both kinds of number before main, so a fraction there wins over a whole
    /// number in main.
    /// </summary>
    public bool TryGetInt(string key, out int value)
    {
        PrepareNumbers(key);
        return extra.TryGetInt(key, out value) || main.TryGetInt(key, out value);
    }

    public bool TryGetFloat(string key, out float value)
    {
        PrepareNumbers(key);
        return extra.TryGetFloat(key, out value) || main.TryGetFloat(key, out value);
    }

    /// <summary>
    /// A key without a point loads no file of its own, but the caller still looks it up.
    /// </summary>
    private void PrepareNumbers(string key)
    {
        LoadExtra();
        if (key.IndexOf('.') is > 0 and var point)
            LoadFile(key.AsSpan(0, point));
    }

    private void LoadExtra()
    {
        if (extraLoaded)
            return;
        // Set even if no extra is configured. One that is set later takes effect only after Clear
        // or Use.
        extraLoaded = true;
        var files = new List<string>();
        LocalizationConfiguration.extra?.FillExtraFiles(files);
        foreach (var file in files)
            Load(file, extra, null);
    }

    private void LoadFile(ReadOnlySpan<char> prefix)
    {
        // Searches by the span itself, so that repeated lookups in a loaded file don't create a
        // string.
        var known = loaded.GetAlternateLookup<ReadOnlySpan<char>>();
        if (known.Contains(prefix))
            return;
        var name = prefix.ToString();
        // The name serves as file and prefix alike, which gives the entries the same first part as
        // the key that asked for them.
        Load(name, main, name);
    }

    private void Load(string file, LocaleDataResources into, string? prefix)
    {
        // Marked as loaded first, so a missing or damaged file isn't tried again for every text.
        loaded.Add(file);
        if (Resources.Load<string>(localePath + file) is { } text)
            into.Read(text, prefix);
        else
            Log.Warning($"Asset {localePath}{file} not found");
    }
}
