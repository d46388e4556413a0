/*
 * Checks what is stored on disk: preferences, protected values, backups, folder locks and file
 * errors, and also random states and the language code. Each test works in a temporary save folder
 * that is deleted afterwards. Values set in a store live in memory until Save writes them, so the
 * tests call Restart to drop them and read the files again. Several cases damage or replace a file
 * by hand between these steps.
 */
namespace Hexbanner.Engine.Tests;

public class StorageTests : EngineTest
{
    /// <summary>
    /// The chained assignment points the engine at the new folder as well, before the test body
    /// runs.
    /// </summary>
    private readonly string folder = App.saveFolder = Directory.CreateTempSubdirectory("hexbanner-test-").FullName;

    public override void Dispose()
    {
        Directory.Delete(folder, recursive: true);
        base.Dispose();
    }

    /// <summary>The same files in a new run of the program.</summary>
    private void Restart()
    {
        App.saveFolder = Path.Combine(folder, "elsewhere");
        // The stores notice a changed folder when they are used. Asking each one for any key makes
        // it let go of its loaded values, so the next use reads the files in the real folder.
        Preferences.Has("");
        ProtectedStore.Has("");
        App.saveFolder = folder;
    }

    [Fact]
    public void OnlySavedPreferencesSurviveARestart()
    {
        Preferences.SetInt("int", -3);
        Preferences.SetFloat("float", 0.1f);
        Preferences.SetString("text", "Привет");
        Preferences.Save();
        Preferences.SetInt("int", 4);
        Preferences.Delete("float");
        Restart();
        // The change to 4 and the deletion came after Save and are lost with the restart.
        Assert.Equal((-3, 0.1f, "Привет"),
            (Preferences.GetInt("int"), Preferences.GetFloat("float"), Preferences.GetString("text")));
        Assert.Equal((7, ""), (Preferences.GetInt("missing", 7), Preferences.GetString("missing")));
        // A value of another type counts as missing and gives the fallback.
        Assert.Equal(7, Preferences.GetInt("text", 7));
    }

    private sealed class LastWord : Component
    {
        /// <summary>
        /// The value is set one frame after the quitting callback, so Shutdown has to finish the
        /// coroutines before it saves.
        /// </summary>
        protected internal override void WhenQuitting() => StartCoroutine(Say());

        private static System.Collections.IEnumerator Say()
        {
            yield return null;
            Preferences.SetInt("last", 1);
        }
    }

    [Fact]
    public void PreferencesChangedWhileQuittingAreSaved()
    {
        new GameObject("player").AddComponent<LastWord>();
        AppLifecycle.Shutdown();
        Restart();
        Assert.True(Preferences.Has("last"));
    }

    [Fact]
    public void ADamagedFileIsRenamed()
    {
        var file = Path.Combine(folder, "preferences.json");
        File.WriteAllText(file, "{\"half");
        // The first access reads the broken file. With no backup to fall back on, the store starts
        // empty and moves the file aside, so that the next Save can't overwrite it.
        Assert.False(Preferences.Has("half"));
        Preferences.SetInt("new", 1);
        Preferences.Save();
        Restart();
        Assert.True(Preferences.Has("new"));
        Assert.Equal("{\"half", File.ReadAllText(file + ".damaged"));
    }

    [Fact]
    public void ADamagedFileIsReplacedByItsBackupAndKept()
    {
        var file = Path.Combine(folder, "preferences.json");
        for (var damage = 1; damage <= 2; damage++)
        {
            Preferences.SetInt("kept", damage);
            Preferences.Save();
            Preferences.SetInt("last", damage);
            // The second Save turns the file of the first one into the backup. That one contains
            // the current "kept", so after the damage the restart finds 1 in the first round and 2
            // in the second.
            Preferences.Save();
            File.WriteAllText(file, $"damage {damage}");
            Restart();
            Assert.Equal(damage, Preferences.GetInt("kept"));
        }
        // Both damaged files are still there: the second must get another name instead of
        // replacing the first.
        Assert.Equal(["damage 1", "damage 2"], Directory.GetFiles(folder, "*.damaged*").Order().Select(File.ReadAllText));
        File.Delete(file);
        Restart();
        // The backup is also used when the main file is missing altogether.
        Assert.Equal(2, Preferences.GetInt("kept"));
    }

    /// <summary>Linux has a file that nobody can read.</summary>
    [Fact]
    public void AFileThatCannotBeReadNowIsNotDamaged()
    {
        if (!OperatingSystem.IsLinux())
            return;
        Assert.Null(AtomicFile.FindReadError(folder, "*.json"));
        // The link exists, but reading its target from the start fails with an I/O error, whatever
        // the user's rights are.
        File.CreateSymbolicLink(Path.Combine(folder, "preferences.json"), "/proc/self/mem");
        Assert.NotNull(AtomicFile.FindReadError(folder, "*.json"));
        Assert.ThrowsAny<IOException>(() => Preferences.Has("volume"));
        // Just the link is left: a file that can't be read at the moment must not be renamed or
        // replaced, since its content may be fine.
        Assert.Single(Directory.GetFiles(folder));
    }

    [Fact]
    public void AFolderCanBeLockedByOneProcessAtATime()
    {
        // The block releases the lock at its end, before the next attempt. Within it a second Take
        // gives null rather than waiting.
        using (var first = FolderLock.Take(folder))
        {
            Assert.NotNull(first);
            Assert.Null(FolderLock.Take(folder));
        }
        using var next = FolderLock.Take(folder);
        Assert.NotNull(next);
    }

    [Fact]
    public void OnlyTheOwnerCanReadSecretFiles()
    {
        ProtectedStore.SetString("key", "secret");
        ProtectedStore.Save();
        Restart();
        Assert.Equal("secret", ProtectedStore.GetString("key"));
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite,
                File.GetUnixFileMode(Path.Combine(folder, "secrets.json")));
    }

    [Fact]
    public void ARandomStateCanBeSavedAndRestored()
    {
        // The fixed seed makes the counts below repeatable.
        GlobalRandom.Seed(5);
        // The state is taken before the draws and goes through its text form, so the second series
        // also proves that parsing loses nothing.
        Assert.True(RandomState.TryParse(GlobalRandom.state.ToString(), out var state));
        var draws = Enumerable.Range(0, 1000).Select(_ => GlobalRandom.Range(-2, 3)).ToArray();
        GlobalRandom.state = state;
        Assert.Equal(draws, Enumerable.Range(0, 1000).Select(_ => GlobalRandom.Range(-2, 3)));
        Assert.Equal([-2, -1, 0, 1, 2], draws.Distinct().Order());
        // The upper bound is exclusive, so there are five values, and 1000 draws give about 200 of
        // each.
        Assert.All(draws.GroupBy(draw => draw), group => Assert.InRange(group.Count(), 150, 250));
        Assert.Equal(3, GlobalRandom.Range(3, 3));
        // The width of this range, 4294967295, doesn't fit into an int, so a plain subtraction of
        // the bounds would overflow.
        Assert.InRange(GlobalRandom.Range(int.MinValue, int.MaxValue), int.MinValue, int.MaxValue - 1);
        Assert.False(RandomState.TryParse(new string('0', 32), out _));
    }

    /// <summary>
    /// The language is what stands before the region or encoding, as in "ru_RU.UTF-8". "C" names no
    /// language and gives English.
    /// </summary>
    [Theory]
    [InlineData("ru_RU.UTF-8", "ru")]
    [InlineData("de-AT", "de")]
    [InlineData("C.UTF-8", "en")]
    [InlineData("", "en")]
    public void TheSystemLanguageIsRecognized(string locale, string code) => Assert.Equal(code, SystemLanguage.CodeOf(locale));

    /// <summary>Linux has files for these cases. A folder that nobody can write to isn't locked by another process.</summary>
    [Fact]
    public void TroublesOfTheDiskAreToldApart()
    {
        if (!OperatingSystem.IsLinux())
            return;
        // Writing to this device fails as on a full disk.
        Assert.Equal(StorageTrouble.DiskFull, StorageTroubles.Of(Assert.ThrowsAny<IOException>(() => File.WriteAllText("/dev/full", "text"))));
        // No lock file can be created there. Take must throw, because null would say that another
        // process holds the folder.
        Assert.NotNull(Record.Exception(() => FolderLock.Take("/proc/self/fdinfo")));
    }
}
