namespace Hexbanner.Studio;

/// <summary>
/// Makes one kind of content. The studio finds all subclasses by reflection, runs their jobs in parallel, and caches the result
/// until one of the sources changes.
/// </summary>
public abstract class Maker
{
    /// <summary>Files and folders beside Studio.csproj on which the result depends.</summary>
    public abstract string[] Sources { get; }

    /// <summary>Validates the recipes, so that errors are reported before the time-consuming jobs start.</summary>
    public virtual IEnumerable<Action> Checks() => [];

    /// <summary>Independent jobs. They must be deterministic: no clock and no unseeded random numbers.</summary>
    public abstract IEnumerable<Action> Jobs(Output output);

    public string Name => GetType().Name;

    public static IReadOnlyList<Maker> All { get; } =
    [
        .. typeof(Maker).Assembly.GetTypes().Where(t => t.IsSubclassOf(typeof(Maker)) && !t.IsAbstract)
            .OrderBy(t => t.Name, StringComparer.Ordinal).Select(t => (Maker)Activator.CreateInstance(t)!),
    ];
}
