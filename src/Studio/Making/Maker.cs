namespace Hexbanner.Studio;

/// <summary>
/// Makes one kind of content. The studio finds every class of this kind by itself, runs the jobs of all of them side by side, and
/// keeps the result until one of its sources changes.
/// </summary>
public abstract class Maker
{
    /// <summary>Folders and files beside Studio.csproj on which the result depends.</summary>
    public abstract string[] Sources { get; }

    /// <summary>Reads the recipes, so that mistakes are told before the long work begins.</summary>
    public virtual IEnumerable<Action> Checks() => [];

    /// <summary>Pieces of work that don't need each other. The same sources must give the same bytes: no clock, no unseeded chance.</summary>
    public abstract IEnumerable<Action> Jobs(Output output);

    public string Name => GetType().Name;

    public static IReadOnlyList<Maker> All { get; } =
    [
        .. typeof(Maker).Assembly.GetTypes().Where(t => t.IsSubclassOf(typeof(Maker)) && !t.IsAbstract)
            .OrderBy(t => t.Name, StringComparer.Ordinal).Select(t => (Maker)Activator.CreateInstance(t)!),
    ];
}
