using System.Collections.Concurrent;

namespace Hexbanner.Server;

/// <summary>The server's rules from the files in content/server. The returned objects are shared, so never change them.</summary>
public sealed class Rules
{
    private readonly ConcurrentDictionary<string, JObject> files = [];

    /// <summary>A file by its name, without extension.</summary>
    public JObject this[string name] => files.GetOrAdd(name, Read);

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
