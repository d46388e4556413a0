/*
 * Turns a name from the command line into an action that builds a scene, then runs it in a window
 * and either leaves the window to the user or saves pictures. Run looks up the action first and
 * calls it only when the window, log, seed and flags are ready. TakePictures then advances the
 * game step by step, and feeds the scripted taps before each step until the time of the next
 * picture is reached. Logged errors don't stop the run, but make the exit code 1.
 */
using System.Globalization;

namespace Hexbanner.Workbench;

/// <summary>Shows an example in a real window and saves screenshots.</summary>
internal static class Shot
{
    /// <summary>The prefix of a creature or spell whose abilities are shown in a battle.</summary>
    private const string Battle = "battle/";

    /// <summary>The prefix of a creature whose showcase for offers is played.</summary>
    private const string Showcase = "showcase/";

    /// <summary>The name for a battle between any armies. The player leads the left one.</summary>
    private const string Fight = "fight";

    private sealed record Tap(Vector2 place, float time);

    [Command("shot", "NAME [--at 0.5,2] [--tap x,y@t ...] [--play] [--outlines] [--size 1280x720] [--language ru] [--veteran] [--seed 1] [--out FILE] [--open] | fight [--arena arena_3] [--left ARMY] [--right ARMY] ... | --list",
        "saves screenshots of an example, a scene, a creature, the sprites of a bundle (CommonUI, CommonUI/star) or the waveforms of sounds (ui_tap, hits), taken --at these seconds; taps are in pixels from the upper left corner, --veteran shows an example with a player who has everything, --play lets a scripted player play, --outlines shows the areas that react to taps, and --open opens a window for you to use")]
    private static int Run(Arguments arguments)
    {
        Startup.Register();
        if (arguments.Has("list") || arguments.words.Count == 0)
            return List();
        var wanted = arguments.words[0];
        Localization.currentLocale = Localization.ResolveCode(arguments.Text("language", "en"));
        // Only looks the action up, so an unknown name fails before a window is opened.
        var build = wanted == Fight ? FindFight(arguments) : Find(wanted);
        if (arguments.Text("size", "1280x720").Split('x').Select(Arguments.Number).ToArray() is not [var width, var height])
            throw new UsageException("--size needs a width and a height in pixels, such as 1024x768.");
        if (arguments.Has("open") && !WindowHost.hasScreen)
            throw new UsageException("--open needs a screen.");
        using var screen = VirtualScreen.OpenIfNeeded();
        // Declared after the screen and therefore disposed before it, as the window needs the
        // screen.
        using var host = new WindowHost(wanted, (int)width, (int)height);
        var errors = 0;
        Log.output = (level, text) =>
        {
            errors += level == LogLevel.Error ? 1 : 0;
            Console.Error.WriteLine($"{level}: {text}");
        };
        // The seed and the flags must be set before build, which may already draw random numbers
        // or read them.
        GlobalRandom.Seed(arguments.Whole("seed", 1));
        Resources.loadsAtOnce = true;
        SampleGame.isVeteran = arguments.Has("veteran");
        build();
        // Only a scene that brings no main camera gets this one.
        if (Camera.main == null)
            new GameObject("camera").AddComponent<Camera>().background = Color.Hex("#2B1D46");
        if (arguments.Has("open"))
            host.Run();
        else
            TakePictures(arguments, wanted, ReadTaps(arguments));
        return errors > 0 ? 1 : 0;
    }

    private static int List()
    {
        foreach (var name in Examples.all.Keys.Concat(Scenes.names).Distinct())
            Console.WriteLine(name);
        return 0;
    }

    /// <summary>
    /// The first match wins, so an example hides a scene or creature of the same name. A name with
    /// a known prefix but an unknown rest isn't rejected at once; it goes on through the later
    /// lookups.
    /// </summary>
    private static Action Find(string name)
    {
        if (Examples.all.TryGetValue(name, out var example))
            return example;
        if (Scenes.Has(name))
            return () => Scenes.Load(name);
        if (name.StartsWith(Battle, StringComparison.Ordinal) && BattleExamples.Find(name[Battle.Length..]) is { } abilities)
            return abilities;
        if (name.StartsWith(Showcase, StringComparison.Ordinal) && CreatureMetadata.Find(name[Showcase.Length..]) is { } shown)
            return () => CreatureFakeOfferPopup.Show(shown.className);
        if (CreatureSheet.Has(name))
            return () => CreatureSheet.Build(name);
        if (SpriteSheet.Has(name))
            return () => SpriteSheet.Build(name);
        if (SoundSheet.Has(name))
            return () => SoundSheet.Build(name);
        throw new UsageException($"There is no example, scene, creature, bundle of sprites or sound \"{name}\"; see: shot --list");
    }

    /// <summary>
    /// The armies are drawn here, before the window exists, from the given seed rather than from
    /// the global random numbers.
    /// </summary>
    private static Action FindFight(Arguments arguments)
    {
        var seed = arguments.Whole("seed", 1);
        var (left, right) = SimulateCommand.DrawArmies(
            seed, SimulateCommand.ReadArmy(arguments, "left"), SimulateCommand.ReadArmy(arguments, "right"));
        return () => BattleExamples.Play(arguments.Text("arena", "battle"), seed, left, right);
    }

    private static void TakePictures(Arguments arguments, string name, List<Tap> taps)
    {
        // Sorted because the game only runs forward: each picture continues from where the last
        // one was taken.
        var times = arguments.Numbers("at", "0.5").Order().ToArray();
        var file = arguments.Text("out", Path.Combine("artifacts", "shots", name.Replace('/', '-') + ".png"));
        // The full path is needed because a bare file name has no directory part, and
        // CreateDirectory rejects an empty one.
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        var player = arguments.Has("play") ? new TapPlayer() : null;
        foreach (var time in times)
        {
            // The half step of tolerance stops at the step nearest to the wanted time, so a small
            // rounding error in the clock doesn't cost another step.
            while (Time.unscaled + Time.Step / 2 < time)
            {
                // Input has to be fed before the step that reacts to it. A tap later than the last
                // picture is never fed, because the loop has ended by then.
                Feed(taps);
                player?.Step();
                // The value is discarded; reading the property is what matters.
                if (arguments.Has("outlines"))
                    _ = QvDebug.current;
                WindowHost.Step();
            }
            // A single picture keeps the plain name, while several get their time, such as
            // fight-0.5.png and fight-2.png.
            var own = times.Length == 1 ? file : WithTime(file, time);
            WindowHost.SaveScreenshot(own);
            Console.WriteLine(own);
        }
    }

    private static string WithTime(string file, float time) =>
        $"{Path.ChangeExtension(file, null)}-{time.ToString(CultureInfo.InvariantCulture)}{Path.GetExtension(file)}";

    private static List<Tap> ReadTaps(Arguments arguments)
    {
        var taps = new List<Tap>();
        foreach (var text in arguments.Text("tap", "").Split(';', StringSplitOptions.RemoveEmptyEntries))
        {
            if (text.Split(',', '@').Select(Arguments.Number).ToArray() is not [var x, var y, var time])
                throw new UsageException($"A tap is x,y@seconds, not \"{text}\".");
            taps.Add(new Tap(new Vector2(x, y), time));
        }
        return taps;
    }

    /// <summary>Moves the mouse there half a second before the tap, which lasts 50 ms.</summary>
    private static void Feed(List<Tap> taps)
    {
        foreach (var tap in taps)
        {
            // Taps count y from the top but the input counts it from the bottom: at a height of
            // 720, y = 100 becomes 620.
            var pixel = new Vector2(tap.place.X, Screen.height - tap.place.Y);
            // The age is rounded to whole steps so that it can be compared exactly below. Each age
            // has to come up once, so Feed must run once per step; a skipped step could lose a
            // press or release.
            var age = (int)Math.Round((Time.unscaled - tap.time) * Time.StepsPerSecond);
            // A tap less than half a second after the start never has this age, and is pressed
            // without the mouse moving there first.
            if (age == -Time.StepsPerSecond / 2)
                InputFeed.PointAt(pixel);
            if (age == 0)
                InputFeed.TouchDown(0, pixel);
            else if (age == 3)
                InputFeed.TouchUp(0, pixel);
        }
    }
}
