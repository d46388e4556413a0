namespace Hexbanner.Workbench;

/// <summary>Compares the player with his save.</summary>
internal static class SavedPlayer
{
    public static FileInfo? file => new DirectoryInfo(App.saveFolder).EnumerateFiles("*-Full.dat").FirstOrDefault();

    /// <summary>The player's document on the disk; null without one.</summary>
    public static JObject? Read()
    {
        if (file is not { } found)
            return null;
        using var read = new FileStorage(App.saveFolder).Read(Path.GetFileNameWithoutExtension(found.Name));
        return JValue.ReadJson(read.Data!).Object("save");
    }

    /// <summary>The keys and values of a document. Variables and nodes of the map are listed one by one.</summary>
    public static IEnumerable<(string Key, string Value)> List(JObject? save, string path = "") => (save ?? new JObject())
        .SelectMany(entry => entry.Value is JObject inner && (path != "" || entry.Key is "variables" or "worldMapData")
            ? List(inner, $"{path}{entry.Key}.")
            : [(path + entry.Key, entry.Value?.ToJson() ?? "")]);

    /// <summary>The part in which two texts differ, with some text around it.</summary>
    public static string Compare(string before, string after)
    {
        const int Around = 60;
        var start = Math.Max(0, before.AsSpan().CommonPrefixLength(after) - Around);
        var same = 0;
        while (same < Math.Min(before.Length, after.Length) - start && before[^(same + 1)] == after[^(same + 1)])
            same++;
        same = Math.Max(0, same - Around);
        return $"from {before[start..^same]} to {after[start..^same]}";
    }
}
