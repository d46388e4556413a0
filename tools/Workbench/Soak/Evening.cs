using System.Diagnostics;
using System.Globalization;

namespace Hexbanner.Workbench;

/// <summary>When a run is killed.</summary>
internal enum KillMoment
{
    AnyTime,

    /// <summary>While a file is being written.</summary>
    DuringSave,

    /// <summary>When the server has answered a request, and the game hasn't heard of it.</summary>
    BeforeReply,
}

/// <summary>Runs of the game one after the other with the same saves, and what was wrong in them.</summary>
internal sealed class Evening(string folder, bool isShown)
{
    /// <summary>A run that says nothing for so long is caught within one frame.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromMinutes(3);

    /// <summary>What the player may own when the game starts again. Only a change that was under way leaves a choice.</summary>
    private readonly List<string> possible = [];

    /// <summary>The kill falls somewhere into the minute.</summary>
    private const int MostMilliseconds = 500;

    private Action? minuteHeard;
    private bool isOpen;
    private volatile bool isKilled;

    public int runs { get; private set; }

    /// <summary>What time it is in the game.</summary>
    public DateTime time { get; set; } = Clock.FrameStart.UtcDateTime;

    public List<string> faults { get; } = [];

    /// <summary>Those of the last run.</summary>
    public List<Figures> figures { get; } = [];

    public Sights sights { get; } = new();

    /// <summary>Lets the game play on until it is killed.</summary>
    /// <param name="after">Minutes of the game's time; for <see cref="KillMoment.BeforeReply"/>, replies of the server.</param>
    public void PlayAndKill(KillMoment moment, int after, params string[] options)
    {
        var endsItself = moment == KillMoment.BeforeReply;
        using var game = Start(["--minutes", "600", .. options, .. endsItself ? new[] { "--replies", $"{after}" } : []]);
        System.Threading.Tasks.Task<bool>? killing = null;
        minuteHeard = endsItself ? null : () =>
        {
            if (after-- == 0)
                killing = System.Threading.Tasks.Task.Run(() => Kill(game, duringSave: moment == KillMoment.DuringSave));
        };
        Follow(game);
        minuteHeard = null;
        var how = killing is null ? " before a reply" : killing.Result ? " while it saved" : "";
        sights.Add($"kills: killed{how}");
        Console.WriteLine($"run {runs}: killed{how}; {Summary()}");
    }

    /// <summary>Lets the game play until it is closed.</summary>
    public void Play(int minutes, params string[] options)
    {
        using var game = Start(["--minutes", $"{minutes}", .. options]);
        Follow(game);
        game.WaitForExit();
        Console.WriteLine($"run {runs}: {(game.ExitCode == 0 ? "closed" : "crashed")}; {Summary()}");
    }

    private string Summary() => possible.LastOrDefault() is { } last
        ? string.Join(", ", Goods.Parse(last).Take(4).Select(good => $"{good.Key} {good.Value}"))
        : "no player yet";

    private Process Start(string[] options)
    {
        isOpen = false;
        isKilled = false;
        runs++;
        figures.Clear();
        return OwnProcess.Start(["evening", folder, "--time", time.ToString("O"), .. options, .. isShown ? new[] { "--window" } : []]);
    }

    /// <summary>True when it was in the middle of a save.</summary>
    private bool Kill(Process game, bool duringSave)
    {
        Thread.Sleep(Random.Shared.Next(MostMilliseconds));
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
        switch (news.kind)
        {
            case NewsKind.Owns:
                Own(news.text);
                break;
            case NewsKind.Settled:
                possible.RemoveRange(0, possible.Count - 1);
                break;
            case NewsKind.Measured:
                figures.Add(Figures.Parse(news.text));
                break;
            case NewsKind.Saw:
                sights.Add(news.text);
                break;
            case NewsKind.Alive:
                time = DateTime.Parse(news.text, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind);
                minuteHeard?.Invoke();
                break;
            case NewsKind.Killed:
                isKilled = true;
                break;
            case NewsKind.Fault:
                Blame(news.text);
                break;
        }
    }

    private void Own(string now)
    {
        if (!isOpen && possible.Count > 0 && !possible.Contains(now))
            Blame($"What the player has after the start differs from what was saved last: {Goods.Compare(possible[^1], now)}.");
        isOpen = true;
        possible.Add(now);
    }

    private void Blame(string fault)
    {
        Console.WriteLine($"run {runs}: {fault}");
        faults.Add($"run {runs}: {fault}");
    }
}
