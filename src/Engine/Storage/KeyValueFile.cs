using System.Text.Json;

namespace Hexbanner.Engine;

/// <summary>Strings by key in one file of the save folder, read at the first access.</summary>
internal sealed class KeyValueFile(string name, bool isSecret)
{
    private SortedDictionary<string, string>? values;
    private string path = "";
    private bool isChanged;

    public string? Get(string key) => Open().GetValueOrDefault(key);

    public void Set(string key, string value)
    {
        if (Get(key) == value)
            return;
        Open()[key] = value;
        isChanged = true;
    }

    public void Delete(string key) => isChanged |= Open().Remove(key);

    /// <summary>False when the changes couldn't be written: the next call tries again.</summary>
    public bool Save()
    {
        if (values is null || !isChanged)
            return true;
        try
        {
            AtomicFile.Write(path, JsonSerializer.SerializeToUtf8Bytes(values), isSecret);
            isChanged = false;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"\"{path}\" could not be written: {error.Message}");
        }
        return !isChanged;
    }

    private SortedDictionary<string, string> Open()
    {
        // Tests and tools use a separate save folder for each game.
        var wanted = Path.Combine(App.saveFolder, name);
        if (values is not null && path == wanted)
            return values;
        path = wanted;
        isChanged = false;
        return values = Read();
    }

    private SortedDictionary<string, string> Read()
    {
        foreach (var file in new[] { path, AtomicFile.OlderOf(path) })
            try
            {
                if (File.Exists(file) && JsonSerializer.Deserialize<Dictionary<string, string>>(AtomicFile.Read(file)) is { } read)
                    return new(read, StringComparer.Ordinal);
            }
            // Other exceptions say nothing about its content, and it isn't replaced then.
            catch (JsonException error)
            {
                AtomicFile.SetAside(file, error.Message);
            }
        return new(StringComparer.Ordinal);
    }
}
