using System.Collections.Concurrent;

namespace Hexbanner.Server;

/// <summary>The server's rules from the files in content/server. The returned objects are shared, so never change them.</summary>
public sealed class Rules
{
    private readonly ConcurrentDictionary<string, JObject> files = [];
    private readonly ConcurrentDictionary<(string, long, int), JObject> merged = [];

    /// <summary>A file by its name, without extension.</summary>
    public JObject this[string name] => files.GetOrAdd(name, Read);

    /// <summary>
    /// Rules that change with the period of an event and with the player's level. They are created once for each, and serialized in
    /// advance. All replies share the object, so it must never be changed.
    /// </summary>
    /// <param name="fromLevel">The lowest level with the same rules.</param>
    public JObject Merge(string name, Period period, int fromLevel, Func<JObject> create) =>
        merged.GetOrAdd((name, period.Id, fromLevel), _ => create().KeepJson());

    private static JObject Read(string name)
    {
        var path = ContentFolders.Find($"server/{name}.json") ?? throw new FileNotFoundException($"There is no content/server/{name}.json.");
        try
        {
            return (JObject)JValue.FromJson(File.ReadAllText(path))!;
        }
        catch (JsonException error)
        {
            throw new InvalidDataException($"{path}: {error.Message}");
        }
    }
}
