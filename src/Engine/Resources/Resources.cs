namespace Hexbanner.Engine;

/// <summary>
/// Finds what the game is made of by a path without an extension, such as "Localization/en/Common":
/// texts, bytes, templates, and every type that has a reader (see <see cref="AddReader{T}"/>).
/// </summary>
public static class Resources
{
    /// <summary>Teaches the resources a type: its file extensions, and how to make it from a name and the bytes.</summary>
    public static void AddReader<T>(string[] extensions, Func<string, byte[], T> read) where T : class =>
        AddReader(extensions, static bytes => bytes, read);

    /// <summary>The same for a type with costly work that any thread can do (<paramref name="prepare"/>).</summary>
    public static void AddReader<TPrepared, T>(
        string[] extensions, Func<byte[], TPrepared> prepare, Func<string, TPrepared, T> finish)
        where T : class => throw new NotImplementedException();

    /// <summary>The resource of a path, or null when there is none. Objects are loaded once and shared.</summary>
    public static T? Load<T>(string path) where T : class => throw new NotImplementedException();

    /// <summary>Loads while the game goes on.</summary>
    public static ResourceRequest<T> LoadAsync<T>(string path) where T : class => throw new NotImplementedException();

    /// <summary>Everything of a type in a folder and below it, sorted by name.</summary>
    public static List<T> LoadAll<T>(string folder) where T : class => throw new NotImplementedException();

    /// <summary>Forgets a loaded resource and frees its memory; the next load makes it anew.</summary>
    public static void UnloadAsset(object? asset) => throw new NotImplementedException();
}
