using System.Collections.Concurrent;

namespace Hexbanner.Studio;

internal static class Work
{
    /// <summary>Runs all jobs in parallel on all cores. All errors in recipes are reported, not only the first.</summary>
    public static void Together(IEnumerable<Action> jobs)
    {
        var mistakes = new ConcurrentDictionary<string, byte>();
        Parallel.ForEach(Partitioner.Create(jobs, EnumerablePartitionerOptions.NoBuffering), job =>
        {
            try
            {
                job();
            }
            catch (Exception e) when (Mistake(e) is { } mistake)
            {
                mistakes.TryAdd(mistake.ToString(), 0);
            }
        });
        if (!mistakes.IsEmpty)
            throw new RecipeMistakes(mistakes.Keys.Order(StringComparer.Ordinal));
    }

    /// <summary>Files are read lazily, so the error can be nested in another exception.</summary>
    private static RecipeMistake? Mistake(Exception? e) =>
        e as RecipeMistake ?? (e is TypeInitializationException ? Mistake(e.InnerException) : null);
}

public sealed class RecipeMistakes(IEnumerable<string> all) : Exception(string.Join('\n', all));
