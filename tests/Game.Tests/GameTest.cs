[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Hexbanner.Tests;

/// <summary>
/// A game that has just started, with an empty world and a save folder of its own. An error in the log that
/// the test did not ask for (see <see cref="TakeErrors"/>) fails it.
/// </summary>
public abstract class GameTest : IDisposable
{
    private static readonly bool isRegistered = Register();

    private readonly List<string> errors = [];

    protected GameTest()
    {
        _ = isRegistered;
        App.saveFolder = Directory.CreateTempSubdirectory("hexbanner-test-").FullName;
        App.systemLanguage = "en";
        // Also on a machine with a single core.
        PlatformConfiguration.current.shouldLoadAsync = true;
        Log.output = (level, text) =>
        {
            if (level == LogLevel.Error)
                errors.Add(text);
            else
                log.Add(text);
        };
        World.Reset();
        GlobalRandom.Seed(1);
    }

    /// <summary>What was logged, but for errors.</summary>
    protected List<string> log { get; } = [];

    protected static void Run(int frames) => HeadlessHost.Run(frames);

    protected static void RunSeconds(float seconds) => HeadlessHost.RunSeconds(seconds);

    /// <summary>Waits until such a popup is open; the last one counts.</summary>
    protected static T WaitFor<T>() where T : PopupBase => WaitFor<T>(_ => true);

    protected static T WaitFor<T>(Func<T, bool> isWanted) where T : PopupBase
    {
        T? open = null;
        Assert.True(HeadlessHost.RunUntil(() =>
            (open = EngineObject.FindObjectsOfType<T>().FindLast(popup => popup.isAppeared && isWanted(popup))) is not null), typeof(T).Name);
        return open!;
    }

    /// <summary>The errors so far, which then no longer fail the test.</summary>
    protected string TakeErrors()
    {
        var taken = string.Join("\n", errors);
        errors.Clear();
        return taken;
    }

    /// <summary>Clicks on the middle of something, as a player does. There must be a camera that shows it.</summary>
    protected static void Click(Component shown) => Click(PixelOf(shown));

    protected static Vector2 PixelOf(Component shown) =>
        QvGraphicsCore.FindCameraFor(shown.gameObject)!.WorldToScreen(shown.transform.position);

    protected static void Click(Vector2 pixel)
    {
        InputFeed.TouchDown(1, pixel);
        Run(2);
        InputFeed.TouchUp(1, pixel);
        Run(2);
    }

    /// <summary>The game ends without a word: only its files are left. The calendar goes on.</summary>
    protected static void Kill()
    {
        var now = Clock.utcNow;
        World.Reset();
        Clock.Skip(now - Clock.utcNow);
    }

    public virtual void Dispose()
    {
        Kill();
        HttpTransport.Use(null);
        GameServerConfig.Use(new JObject());
        Directory.Delete(App.saveFolder, recursive: true);
        GC.SuppressFinalize(this);
        Assert.Empty(errors);
    }

    private static bool Register()
    {
        Startup.Register();
        return true;
    }
}
