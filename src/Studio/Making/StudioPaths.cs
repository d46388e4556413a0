namespace Hexbanner.Studio;

/// <summary>The locations of the studio's files, which are always inside the repository.</summary>
public static class StudioPaths
{
    public static string Project { get; } = Above("Hexbanner.slnx");

    public static string Studio { get; } = Path.Combine(Project, "src", "Studio");

    public static string Recipes { get; } = Path.Combine(Studio, "recipes");

    public static string Packages { get; } = Path.Combine(Studio, "node_modules");

    public static string Content { get; } = Path.Combine(Project, "artifacts", "content");

    private static string Above(string file)
    {
        for (var at = new DirectoryInfo(AppContext.BaseDirectory); at != null; at = at.Parent)
            if (File.Exists(Path.Combine(at.FullName, file)))
                return at.FullName;
        throw new FileNotFoundException($"the studio runs inside the project's tree: no {file} above {AppContext.BaseDirectory}");
    }
}
