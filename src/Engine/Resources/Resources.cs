using System.Buffers;
using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using System.Text;

namespace Hexbanner.Engine;

/// <summary>
/// Loads the game's assets by a path without extension, such as "Localization/en/Common": texts, templates, and every type with a
/// reader. Binary data has no default extension, so its path includes it.
/// </summary>
public static class Resources
{
    private static readonly Dictionary<Type, ResourceReader> readers = [];
    private static readonly Dictionary<(Type, string), object> loaded = [];

    /// <summary>The files to read in the background; null until one is ready. Loading removes it, whether it is ready or not.</summary>
    private static readonly ConcurrentDictionary<(Type, string), (ResourceFile File, object Content)?> prefetched = [];

    private static Task prefetching = Task.CompletedTask;

    static Resources()
    {
        AddReader<string>([".json", ".txt", ".fnt"], static (_, bytes) => new UTF8Encoding(false).GetString(bytes));
        AddReader<byte[]>([""], static (_, bytes) => bytes);
    }

    /// <summary>
    /// Registers a type: its file extensions, and how to create it from its path and content. Call this in the type's static
    /// constructor, so that it is registered before the first request.
    /// </summary>
    public static void AddReader<T>(string[] extensions, Func<string, byte[], T> read) where T : class =>
        readers[typeof(T)] = new(extensions, File.ReadAllBytes, (path, content) => read(path, (byte[])content));

    /// <summary>The same for a type with expensive work that can be done on any thread (<paramref name="prepare"/>).</summary>
    public static void AddReader<TPrepared, T>(
        string[] extensions, FileDecoder<TPrepared> prepare, Func<string, TPrepared, T> finish)
        where TPrepared : notnull where T : class =>
        readers[typeof(T)] = new(extensions, file => Decode(file, prepare), (path, made) => finish(path, (TPrepared)made));

    /// <summary>The resource with a path, or null. Objects are loaded once and shared.</summary>
    public static T? Load<T>(string path) where T : class
    {
        if (IsTemplate(typeof(T)))
            return Templates.Load(path) is not { } template ? null : template as T ?? template.GetComponent<T>();
        if (Known<T>(path) is { } known)
            return known;
        var reader = ReaderOf(typeof(T));
        if (prefetched.TryRemove((typeof(T), path), out var entry) && entry is { } ready)
            return Make<T>(ready.File, reader, ready.Content);
        return Find(path, reader.extensions) is { } file ? Make<T>(file, reader, Prepare(file, reader)) : null;
    }

    /// <summary>
    /// Reads files in the background that will be loaded soon; one after another, to leave the other cores alone. Loading one that
    /// isn't ready yet doesn't wait, but reads it again.
    /// </summary>
    public static Task Prefetch<T>(IEnumerable<string> paths) where T : class
    {
        var reader = ReaderOf(typeof(T));
        string[] missing = [.. paths.Where(path => Known<T>(path) is null && prefetched.TryAdd((typeof(T), path), null))];
        return prefetching = prefetching.ContinueWith(_ =>
        {
            foreach (var path in missing)
                if (prefetched.ContainsKey((typeof(T), path)) && Find(path, reader.extensions) is { } file)
                    prefetched.TryUpdate((typeof(T), path), (file, Prepare(file, reader)), null);
        }, TaskScheduler.Default);
    }

    /// <summary>Makes every load synchronous, for tools whose screenshots must be reproducible.</summary>
    public static bool loadsAtOnce { get; set; }

    /// <summary>Loads in the background.</summary>
    public static ResourceRequest<T> LoadAsync<T>(string path) where T : class
    {
        // Without a window a delay doesn't matter, and all runs have the same frames.
        if (App.isHeadless || loadsAtOnce || IsTemplate(typeof(T)) || Known<T>(path) is not null
            || prefetched.GetValueOrDefault((typeof(T), path)) is not null)
            return new(null, () => Load<T>(path));
        prefetched.TryRemove((typeof(T), path), out _);
        var reader = ReaderOf(typeof(T));
        if (Find(path, reader.extensions) is not { } file)
            return new(null, () => null);
        var preparing = Task.Run(() => Prepare(file, reader));
        return new(preparing, () => Known<T>(path) ?? Make<T>(file, reader, preparing.Result));
    }

    /// <summary>All resources of a type in a folder and its subfolders, sorted by path.</summary>
    public static List<T> LoadAll<T>(string folder) where T : class
    {
        var paths = IsTemplate(typeof(T))
            ? Templates.paths.Where(path => path.StartsWith(folder + "/", StringComparison.Ordinal))
            : ContentFolders.PathsIn(folder, ReaderOf(typeof(T)).extensions);
        var all = new List<T>();
        foreach (var path in paths)
            if (Load<T>(path) is { } found)
                all.Add(found);
        return all;
    }

    /// <summary>Removes a loaded resource and frees its memory; it is loaded again at the next request.</summary>
    public static void UnloadAsset(object? asset)
    {
        foreach (var (key, known) in loaded)
            if (ReferenceEquals(known, asset))
                loaded.Remove(key);
        if (asset is EngineObject and not Component and not GameObject)
            EngineObject.DestroyImmediate((EngineObject)asset);
    }

    internal static void ClearCache()
    {
        loaded.Clear();
        prefetched.Clear();
    }

    private static bool IsTemplate(Type type) =>
        type == typeof(GameObject) || (type.IsAssignableTo(typeof(Component)) && !readers.ContainsKey(type));

    /// <summary>The loaded resource, unless it was destroyed.</summary>
    private static T? Known<T>(string path) where T : class =>
        loaded.GetValueOrDefault((typeof(T), path)) is T known and not EngineObject { isDestroyed: true } ? known : null;

    private static ResourceReader ReaderOf(Type type)
    {
        if (!readers.ContainsKey(type))
            RuntimeHelpers.RunClassConstructor(type.TypeHandle);
        return readers.GetValueOrDefault(type)
            ?? throw new InvalidOperationException($"Resources have no reader for a {type.Name}.");
    }

    private static ResourceFile? Find(string path, string[] extensions)
    {
        foreach (var extension in extensions)
            if (ContentFolders.Find(path + extension) is { } fullName)
                return new ResourceFile(path, fullName);
        return null;
    }

    /// <summary>The part that can run on any thread. An exception is returned, to be logged on the main thread.</summary>
    private static object Prepare(ResourceFile file, ResourceReader reader)
    {
        try
        {
            return reader.prepare(file.fullName);
        }
        catch (Exception error)
        {
            return error;
        }
    }

    /// <summary>Reads into a shared buffer: image files are large, and would soon be garbage.</summary>
    private static T Decode<T>(string fullName, FileDecoder<T> decode)
    {
        using var file = File.OpenRead(fullName);
        var length = (int)file.Length;
        var buffer = ArrayPool<byte>.Shared.Rent(length);
        try
        {
            file.ReadExactly(buffer, 0, length);
            return decode(buffer.AsSpan(0, length));
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(buffer);
        }
    }

    private static T? Make<T>(ResourceFile file, ResourceReader reader, object prepared) where T : class
    {
        try
        {
            if (prepared is Exception fault)
                throw fault;
            var made = reader.finish(file.path, prepared);
            if (made is EngineObject asset)
                asset.name = Path.GetFileName(file.path);
            if (made is not (string or byte[]))
                loaded[(typeof(T), file.path)] = made;
            return (T)made;
        }
        catch (Exception error)
        {
            Log.Error($"\"{file.fullName}\" can't be read: {error.Message}");
            return null;
        }
    }
}
