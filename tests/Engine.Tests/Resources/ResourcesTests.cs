/*
 * Checks how Resources finds, caches, prefetches and unloads assets. Each test gets a temporary
 * folder with two content folders, "hand" before "made", and a file outside both. Banner and Slow
 * are asset types that register their own readers from static constructors. The tests rewrite
 * files after loading them: the size of a Banner then reveals whether its content came from memory
 * or was read again.
 */
namespace Hexbanner.Engine.Tests;

public class ResourcesTests : EngineTest
{
    private readonly IReadOnlyList<string> usualFolders = ContentFolders.all;
    private readonly string folder = Directory.CreateTempSubdirectory("hexbanner-test-").FullName;

    private sealed class Banner : EngineObject
    {
        /// <summary>
        /// The size encodes the length of the file: 4 bytes give 25 and 5 bytes give 20. An empty
        /// file makes the division throw, which serves as the damaged file.
        /// </summary>
        static Banner() =>
            Resources.AddReader([".banner"], static (path, bytes) => new Banner { path = path, size = 100 / bytes.Length });

        public string path = "";
        public int size;
    }

    /// <summary>Its files can't be read before the gate is open.</summary>
    private sealed class Slow : EngineObject
    {
        public static readonly ManualResetEventSlim gate = new();

        /// <summary>
        /// This reader has two stages: the first blocks until the gate opens, and its result goes
        /// to the second, which makes the asset.
        /// </summary>
        static Slow() => Resources.AddReader<object, Slow>(
            [".json"],
            _ =>
            {
                gate.Wait();
                return gate;
            },
            static (_, _) => new Slow());
    }

    public ResourcesTests()
    {
        // Rules.json exists in both folders, and the first folder in the list wins.
        Write("hand/Texts/Rules.json", "by hand");
        Write("made/Texts/Rules.json", "made");
        Write("made/Banners/b/Wolf.banner", "12");
        Write("made/Banners/Bear.banner", "1234");
        Write("made/Banners/Empty.banner", "");
        Write("secret.json", "secret");
        ContentFolders.all = [Path.Combine(folder, "hand"), Path.Combine(folder, "made")];
    }

    public override void Dispose()
    {
        // The folders are static state, so they are put back first. The base method comes last
        // because its assertion may throw, which would skip the cleanup.
        ContentFolders.all = usualFolders;
        Directory.Delete(folder, recursive: true);
        base.Dispose();
    }

    private void Write(string path, string text)
    {
        var file = Path.Combine(folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    [Fact]
    public void PathsCannotLeaveTheContentFolders()
    {
        Assert.Equal("by hand", Resources.Load<string>("Texts/Rules"));
        Assert.Equal(4, Resources.Load<byte[]>("Banners/Bear.banner")!.Length);
        Assert.Null(Resources.Load<string>("Texts/Missing"));
        Assert.Null(Resources.Load<string>("../secret"));
        Assert.Null(Resources.Load<string>(Path.Combine(folder, "secret")));
        Assert.Null(Resources.LoadAsync<Banner>("Banners/None").asset);
    }

    [Fact]
    public void AssetsAreSharedUntilTheyAreUnloaded()
    {
        var bear = Resources.Load<Banner>("Banners/Bear")!;
        Assert.Equal(("Bear", "Banners/Bear", 25), (bear.name, bear.path, bear.size));
        Assert.Same(bear, Resources.LoadAsync<Banner>("Banners/Bear").asset);
        Resources.UnloadAsset(bear);
        // An unloaded asset compares equal to null although the reference still exists; the next
        // Load makes a new one.
        Assert.True(bear == null);
        Assert.True(Resources.Load<Banner>("Banners/Bear") != null);
    }

    [Fact]
    public async Task PrefetchedFilesAreNotReadAgain()
    {
        await Resources.Prefetch<Banner>(["Banners/Bear", "Banners/Missing"]);
        Write("made/Banners/Bear.banner", "12345");
        // The file now has 5 bytes, but 25 shows that the 4 prefetched bytes were used. They serve
        // one load: after the unloading the file is read again and gives 20.
        Assert.Equal(25, Resources.Load<Banner>("Banners/Bear")!.size);
        Assert.Null(Resources.Load<Banner>("Banners/Missing"));
        Resources.UnloadAsset(Resources.Load<Banner>("Banners/Bear"));
        Assert.Equal(20, Resources.Load<Banner>("Banners/Bear")!.size);
    }

    /// <summary>Otherwise the second copy would be kept, and used after the file has been unloaded.</summary>
    [Fact]
    public async Task AFileLoadedBeforeItsTurnIsNotPrefetched()
    {
        var first = Resources.Prefetch<Slow>(["Texts/Rules"]);
        var second = Resources.Prefetch<Banner>(["Banners/Bear"]);
        // The closed gate holds up the first prefetch and with it the second, so this Load
        // overtakes it and reads the file itself. If the prefetch kept its own copy of the 4 bytes
        // later, the last line would get 25 instead of 20.
        var bear = Resources.Load<Banner>("Banners/Bear")!;
        Slow.gate.Set();
        await Task.WhenAll(first, second);
        Resources.UnloadAsset(bear);
        Write("made/Banners/Bear.banner", "12345");
        Assert.Equal(20, Resources.Load<Banner>("Banners/Bear")!.size);
    }

    [Fact]
    public void AFolderIsLoadedInOrderWithoutDamagedFiles()
    {
        // Subfolders are included, as Wolf lies in "b". The file that can't be read is logged and
        // left out instead of ending the loading.
        Assert.Equal(["Bear", "Wolf"], Resources.LoadAll<Banner>("Banners").Select(banner => banner.name));
        Assert.Contains("Empty.banner", Assert.Single(errors));
        errors.Clear();
    }

    [Fact]
    public void TemplatesAreResources()
    {
        Engine.Templates.Add("Test/Two", () => new GameObject("Two"));
        Engine.Templates.Add("Test/One", () => new GameObject("One"));
        // The templates come sorted by path, not in the order of their registration.
        Assert.Equal(["One", "Two"], Resources.LoadAll<GameObject>("Test").Select(template => template.name));
        Assert.Null(Resources.Load<Camera>("Test/One"));
    }
}
