/*
 * Starts a seeded new game and lets one TapPlayer tap through it, printing a table row after each
 * battle. Run alternates two waits, for a battle whose rounds have begun and then for its end
 * popup, and Play drives both frame by frame. A wait that runs out of time ends the whole command
 * with exit code 1.
 */
namespace Hexbanner.Workbench;

/// <summary>A new game, played by taps: do the battles become harder, longer and richer as they should?</summary>
internal static class RoadCommand
{
    /// <summary>
    /// Limits one wait, not the run: with two waits, a battle may take up to 60 minutes of unscaled
    /// time.
    /// </summary>
    private const int MostMinutes = 30;

    [Command("road", "[FACTION] [--battles 30] [--seed 1] [--saves FOLDER]",
        "plays the first battles of a new game by taps, and tells how each went; --saves keeps the game, to go on by hand")]
    private static int Run(Arguments arguments)
    {
        if (!Enum.TryParse(arguments.words is [var name] ? name : "Knights", out CreatureFaction faction))
            throw new UsageException("Name a faction, like Northern.");
        App.saveFolder = arguments.Text("saves", App.saveFolder);
        // Checked after --saves is applied, so without that option the default folder must be
        // empty too.
        if (Directory.Exists(App.saveFolder) && Directory.EnumerateFileSystemEntries(App.saveFolder).Any())
            throw new UsageException("A new game would replace what is saved there: name an empty folder.");
        Startup.Register();
        GlobalRandom.Seed(arguments.Whole("seed", 1));
        SampleGame.Begin(Player.current, faction);
        Scenes.Load("main");
        var (hand, battles, wins) = (new TapPlayer(), arguments.Whole("battles", 30), 0);
        Console.WriteLine("battle minute level spells   gold  rounds");
        for (var battle = 1; battle <= battles; battle++)
        {
            // The last battle's end popup is still open here, so without the first wait the second
            // would end at once and count that battle again.
            if (!Play(hand, () => BattleScene.current is { isOver: false, currentRound: > 0 })
                || !Play(hand, () => EngineObject.FindObjectOfType<BattleEndPopup>() != null))
                return 1;
            wins += BattleResult.win ? 1 : 0;
            Tell(battle, Player.current, BattleScene.current);
        }
        Console.WriteLine($"{wins} of {battles} won in {Time.unscaled / 60:0} minutes, with {hand.taps} taps");
        return 0;
    }

    private static bool Play(TapPlayer hand, Func<bool> until)
    {
        // Taps come before the frame that handles them, and none is made if the condition already
        // holds.
        for (var end = Time.unscaled + MostMinutes * 60; !until(); HeadlessHost.Run())
        {
            hand.Step();
            if (Time.unscaled < end)
                continue;
            Console.Error.WriteLine($"Stuck in \"{Scenes.current}\".");
            return false;
        }
        return true;
    }

    private static void Tell(int battle, Player player, BattleScene scene) => Console.WriteLine(
        $"{battle,6} {Time.unscaled / 60,6:0} {player.level,5} {player.GetLearnedSpellCount(),6} {player.gold,6} "
        + $"{(BattleResult.win ? "won " : "LOST")} {scene.currentRound,2}  "
        + $"{Name(scene.userPlayer!)}  -  {Name(scene.cpuPlayer!)}");

    /// <summary>
    /// Counts are those at the start, so losses don't show.
    /// </summary>
    private static string Name(BattlePlayerBase side) => string.Join(',', side.totalArmy.Where(stack => !stack.isSummoned)
        .Select(stack => $"{stack.creature.metadata.className}:{stack.startCount}"));
}
