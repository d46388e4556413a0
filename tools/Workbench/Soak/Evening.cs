using System.Diagnostics;

namespace Hexbanner.Workbench;

/// <summary>Runs of the game one after the other with the same saves, and what was wrong in them.</summary>
internal sealed class Evening(string folder, bool isShown)
{
    /// <summary>A run that says nothing for so long is caught within one frame.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromMinutes(3);

    /// <summary>What the player may own when the game starts again. Only a change that was under way leaves a choice.</summary>
    private readonly List<string> possible = [];

    private bool isOpen;
    private volatile bool isKilled;
    private int runs;

    public List<string> faults { get; } = [];

    /// <summary>Those of the last run.</summary>
    public List<Figures> figures { get; } = [];

    public Sights sights { get; } = new();

    /// <summary>Lets the game play on until it is killed.</summary>
    public void PlayAndKill(TimeSpan after, bool duringSave, params string[] options)
    {
        using var game = Start(["--minutes", "600", .. options]);
        var killing = System.Threading.Tasks.Task.Run(() => Kill(game, after, duringSave));
        Follow(game);
        Console.WriteLine($"run {runs}: killed{(killing.Result ? " while it saved" : "")}; {possible.LastOrDefault()}");
    }

    /// <summary>Lets the game play until it is closed.</summary>
    public void Play(int minutes, params string[] options)
    {
        using var game = Start(["--minutes", $"{minutes}", .. options]);
        Follow(game);
        game.WaitForExit();
        Console.WriteLine($"run {runs}: {(game.ExitCode == 0 ? "closed" : "crashed")}; {possible.LastOrDefault()}");
    }

    private Process Start(string[] options)
    {
        isOpen = false;
        isKilled = false;
        runs = runs + 1;
        figures.Clear();
        return OwnProcess.Start(["evening", folder, .. options, .. isShown ? new[] { "--window" } : []]);
    }

    /// <summary>True when it was in the middle of a save.</summary>
    private bool Kill(Process game, TimeSpan after, bool duringSave)
    {
        Thread.Sleep(after);
        var start = Stopwatch.StartNew();
        while (duringSave && start.Elapsed < TimeSpan.FromMinutes(1) && !IsSaving())
            Thread.Yield();
        isKilled = true;
        game.Kill();
        game.WaitForExit();
        return IsSaving();
    }

    /// <summary>A file that is being written has another name until it is whole.</summary>
    private bool IsSaving() => Directory.EnumerateFiles(folder, "*.new").Any();

    private void Follow(Process game)
    {
        while (ReadLine(game) is { } line)
        {
            if (News.Parse(line) is not { } news)
                Console.WriteLine(line);
            else if (news.kind == NewsKind.Closed)
                return;
            else
                Hear(news);
        }
        if (!isKilled)
            Blame("The game ended by itself.");
    }

    private string? ReadLine(Process game)
    {
        var line = game.StandardOutput.ReadLineAsync();
        if (line.Wait(patience))
            return line.Result;
        Blame("A frame never ended.");
        isKilled = true;
        game.Kill();
        return null;
    }

    private void Hear(News news)
    {
        if (news.kind == NewsKind.Owns)
            Own(news.text);
        else if (news.kind == NewsKind.Settled)
            possible.RemoveRange(0, possible.Count - 1);
        else if (news.kind == NewsKind.Measured)
            figures.Add(Figures.Parse(news.text));
        else if (news.kind == NewsKind.Saw)
            sights.Add(news.text);
        else if (news.kind == NewsKind.Fault)
            Blame(news.text);
    }

    private void Own(string now)
    {
        if (!isOpen && possible.Count > 0 && !possible.Contains(now))
            Blame($"The player had {string.Join(" or ", possible)}; after the start {now}.");
        isOpen = true;
        possible.Add(now);
    }

    private void Blame(string fault) => faults.Add($"run {runs}: {fault}");
}
