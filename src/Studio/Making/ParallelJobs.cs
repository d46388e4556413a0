using System.Collections.Concurrent;

namespace Hexbanner.Studio;

internal static class ParallelJobs
{
    /// <summary>Runs all jobs in parallel on all cores. All errors in recipes are reported, not only the first.</summary>
    public static void Run(IEnumerable<Action> jobs)
    {
        var errors = new ConcurrentDictionary<string, byte>();
        Parallel.ForEach(Partitioner.Create(jobs, EnumerablePartitionerOptions.NoBuffering), job =>
        {
            try
            {
                job();
            }
            catch (Exception e) when (FindRecipeError(e) is { } error)
            {
                errors.TryAdd(error.ToString(), 0);
            }
        });
        if (!errors.IsEmpty)
            throw new RecipeErrors(errors.Keys.Order(StringComparer.Ordinal));
    }

    /// <summary>Files are read lazily, so the error can be nested in another exception.</summary>
    private static RecipeError? FindRecipeError(Exception? e) =>
        e as RecipeError ?? (e is TypeInitializationException ? FindRecipeError(e.InnerException) : null);
}

public sealed class RecipeErrors(IEnumerable<string> all) : Exception(string.Join('\n', all));
