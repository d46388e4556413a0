using System.Security.Cryptography;
using System.Text;

namespace Hexbanner.Studio;

/// <summary>
/// A cache of the makers' results, by the hash of their sources. It is in the user's cache folder, so that all checkouts of the
/// project share it. Entries only become visible when they are complete.
/// </summary>
public sealed class ContentStore(string folder)
{
    private const int MaxEntries = 20;

    /// <summary>Sources on which every maker depends.</summary>
    private static readonly string[] Common =
        ["Making", "Reading", "Studio.csproj", "package-lock.json", "../../Directory.Packages.props"];

    public static ContentStore OfUser { get; } = new(Path.Combine(CacheFolder(), "hexbanner", "content"));

    private static string CacheFolder()
    {
        if (OperatingSystem.IsWindows())
            return Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData);
        return Environment.GetEnvironmentVariable("XDG_CACHE_HOME") is { Length: > 0 } cache
            ? cache : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), ".cache");
    }

    /// <summary>The maker's name with the hash of its sources.</summary>
    public static string Key(Maker maker)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var file in Common.Concat(maker.Sources).SelectMany(Files).Distinct().Order(StringComparer.Ordinal))
        {
            hash.AppendData(Encoding.UTF8.GetBytes(file + "\n"));
            hash.AppendData(File.ReadAllBytes(Path.Combine(StudioPaths.Studio, file)));
        }
        return $"{maker.Name}-{Convert.ToHexStringLower(hash.GetHashAndReset())[..16]}";
    }

    private static IEnumerable<string> Files(string source)
    {
        var path = Path.Combine(StudioPaths.Studio, source);
        if (File.Exists(path))
            return [source];
        if (!Directory.Exists(path))
            throw new DirectoryNotFoundException(
                $"a maker names \"{source}\" as a source, but src/Studio has no such file or folder");
        return Directory.EnumerateFiles(path, "*", SearchOption.AllDirectories)
            .Select(f => Path.GetRelativePath(StudioPaths.Studio, f).Replace('\\', '/'));
    }

    public string Entry(string key) => Path.Combine(folder, key);

    public bool Has(string key) => Directory.Exists(Entry(key));

    /// <summary>Runs these makers, unless another process is already doing it: then its result is used.</summary>
    public void Make(IReadOnlyDictionary<string, Maker> makers)
    {
        Directory.CreateDirectory(folder);
        using var turn = FileLock.Wait(Path.Combine(folder, "lock"));
        var missing = makers.Where(m => !Has(m.Key)).ToDictionary();
        if (missing.Count == 0)
            return;
        Packages.Install();
        ParallelJobs.Run(missing.Values.SelectMany(m => m.Checks()));
        var drafts = missing.Keys.ToDictionary(
            key => key, key => Directory.CreateDirectory(Entry($"draft-{Guid.NewGuid():N}")).FullName);
        try
        {
            ParallelJobs.Run(missing.SelectMany(m => m.Value.Jobs(new Output(drafts[m.Key]))));
            foreach (var (key, draft) in drafts)
                WindowsFiles.Retry(() => Directory.Move(draft, Entry(key)));
        }
        finally
        {
            foreach (var draft in drafts.Values.Where(Directory.Exists))
                Directory.Delete(draft, recursive: true);
        }
        foreach (var maker in missing.Values)
            Forget(maker);
    }

    /// <summary>Removes the oldest entries of a maker.</summary>
    private void Forget(Maker maker)
    {
        foreach (var old in new DirectoryInfo(folder).GetDirectories(maker.Name + "-*").OrderByDescending(d => d.LastWriteTimeUtc).Skip(MaxEntries))
            old.Delete(recursive: true);
    }

    public void CopyTo(string key, string target)
    {
        var entry = Entry(key);
        Directory.SetLastWriteTimeUtc(entry, DateTime.UtcNow);
        foreach (var file in Directory.EnumerateFiles(entry, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(target, Path.GetRelativePath(entry, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }
}
