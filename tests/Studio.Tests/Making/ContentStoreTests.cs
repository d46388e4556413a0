/*
 * Runs a content store on a temporary folder with a maker that counts its runs, to check
 * concurrent builds and failed ones.
 */
namespace Hexbanner.Studio.Tests;

public class ContentStoreTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("content").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    private sealed class Counted(Action<Output> make) : Maker
    {
        /// <summary>
        /// A field rather than a property, because Interlocked needs a reference to it; jobs may
        /// run on several threads.
        /// </summary>
        public int Runs;

        public override string[] Sources => ["Making"];

        public override IEnumerable<Action> Jobs(Output output) =>
        [
            () =>
            {
                Interlocked.Increment(ref Runs);
                make(output);
            },
        ];
    }

    [Fact]
    public void ConcurrentBuildsMakeContentOnlyOnce()
    {
        var maker = new Counted(output =>
        {
            // Keeps the first build busy long enough for the others to arrive while it is
            // unfinished.
            Thread.Sleep(100);
            output.Write("a/b.txt", [1, 2, 3]);
        });
        var makers = new Dictionary<string, Maker> { ["Counted-1"] = maker };

        // Each build has its own store, so a lock held per instance would not be enough to keep
        // Runs at 1.
        Parallel.For(0, 4, _ => new ContentStore(folder).Make(makers));

        Assert.Equal(1, maker.Runs);
        var target = Path.Combine(folder, "target");
        new ContentStore(folder).CopyTo("Counted-1", target);
        Assert.Equal([1, 2, 3], File.ReadAllBytes(Path.Combine(target, "a", "b.txt")));
    }

    [Fact]
    public void IncompleteContentIsDiscarded()
    {
        var store = new ContentStore(folder);
        var maker = new Counted(output =>
        {
            // Writes before it throws, so that there is partial output to discard.
            output.Write("half.txt", [1]);
            throw new RecipeError("no");
        });

        Assert.Throws<RecipeErrors>(() => store.Make(new Dictionary<string, Maker> { ["Counted-1"] = maker }));

        Assert.False(store.Has("Counted-1"));
        // No directory may remain under any name, not just under the key that Has looks up.
        Assert.Empty(Directory.GetDirectories(folder));
    }
}
