using System.Diagnostics;

namespace Hexbanner.Workbench;

/// <summary>Runs of the game one after the other with the same saves, and what was wrong in them.</summary>
internal sealed class Evening(string folder, bool isShown)
{
    /// <summary>What the player may own when the game starts again. Only a change that was under way leaves a choice.</summary>
    private readonly List<string> possible = [];

    private readonly List<Figures> figures = [];
    private bool isOpen;
    private int runs;

    public List<string> faults { get; } = [];

    public void PlayAndKill(int seed, TimeSpan after, bool duringSave)
    {
        using var game = Start("--minutes", "60", "--seed", $"{seed}");
        var killing = System.Threading.Tasks.Task.Run(() => Kill(game, after, duringSave));
        Read(game);
        Console.WriteLine($"run {runs}: killed {(killing.Result ? "while it saved" : "")}; the player owned {possible.LastOrDefault()}");
    }

    public void Play(int seed, int minutes)
    {
        figures.Clear();
        using var game = Start("--minutes", $"{minutes}", "--seed", $"{seed}", "--popups");
        if (!Read(game))
            faults.Add("The game ended by itself.");
        Console.WriteLine($"run {runs}: {figures.Count} battles");
        Figures.Print(figures);
        faults.AddRange(Figures.FindGrowth(figures));
    }

    private Process Start(params string[] words)
    {
        (isOpen, runs) = (false, runs + 1);
        return OwnProcess.Start(["evening", folder, .. words, .. isShown ? new[] { "--window" } : []]);
    }

    /// <summary>True when it was in the middle of a save.</summary>
    private bool Kill(Process game, TimeSpan after, bool duringSave)
    {
        Thread.Sleep(after);
        var start = Stopwatch.StartNew();
        // A file that is being written has another name until it is whole.
        while (duringSave && start.Elapsed < TimeSpan.FromMinutes(1) && !IsSaving())
            Thread.Yield();
        game.Kill();
        game.WaitForExit();
        return IsSaving();
    }

    private bool IsSaving() => Directory.EnumerateFiles(folder, "*.new").Any();

    /// <summary>False when the game did not come to its end.</summary>
    private bool Read(Process game)
    {
        while (game.StandardOutput.ReadLine() is { } line)
        {
            if (line == EveningCommand.Closed)
                return true;
            if (line == EveningCommand.Settled)
                possible.RemoveRange(0, possible.Count - 1);
            else if (line.StartsWith(EveningCommand.Owns, StringComparison.Ordinal))
                Own(line[EveningCommand.Owns.Length..]);
            else if (line.StartsWith(EveningCommand.Measured, StringComparison.Ordinal))
                figures.Add(Figures.Parse(line[EveningCommand.Measured.Length..]));
            else if (line.StartsWith(EveningCommand.Fault, StringComparison.Ordinal))
                faults.Add($"run {runs}: {line[EveningCommand.Fault.Length..]}");
        }
        return false;
    }

    private void Own(string now)
    {
        if (!isOpen && possible.Count > 0 && !possible.Contains(now))
            faults.Add($"run {runs}: the player owned {string.Join(" or ", possible)}, and then {now}");
        isOpen = true;
        possible.Add(now);
    }
}
