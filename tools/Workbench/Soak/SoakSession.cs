using System.Diagnostics;
using System.Globalization;

namespace Hexbanner.Workbench;

/// <summary>The moment at which a run is killed.</summary>
internal enum KillMoment
{
    AnyTime,

    /// <summary>While a save is being written to disk.</summary>
    DuringSave,

    /// <summary>After the server has handled a request, and before the game receives the reply.</summary>
    BeforeReply,
}

/// <summary>
/// Runs the game several times with the same save folder, each in a process of its own, and collects the errors.
/// </summary>
internal sealed class SoakSession(string folder, bool isShown)
{
    /// <summary>If a run sends no message for so long, it hangs within a frame.</summary>
    private static readonly TimeSpan timeout = TimeSpan.FromMinutes(3);

    /// <summary>
    /// The states of the player that the next run may start with. There are several only if the last save wasn't complete.
    /// </summary>
    private List<string> savedStates = [];

    /// <summary>The same for each player, by the number of his account. It is 0 until the server has created the account.</summary>
    private readonly Dictionary<long, List<string>> savedStatesOf = [];

    /// <summary>
    /// After so many killed runs without a change of the player, the game counts as stuck. A single run is too short to tell.
    /// </summary>
    private const int MaxUnchangedRuns = 8;

    /// <summary>A random delay before the kill.</summary>
    private const int MaxMilliseconds = 500;

    private Action? minutePassed;
    private bool isOpen;
    private volatile bool isKilled;
    private string lastSummary = "";
    private int unchangedRuns;

    public int runs { get; private set; }

    /// <summary>The current date in the game, with which the next run continues.</summary>
    public DateTime time { get; set; } = Clock.FrameStart.UtcDateTime;

    public List<string> errors { get; } = [];

    /// <summary>The measurements of the last run.</summary>
    public List<ResourceUsage> usages { get; } = [];

    public SoakCoverage coverage { get; } = new();

    /// <summary>Runs the game until it is killed.</summary>
    /// <param name="after">Minutes of the game's time; for <see cref="KillMoment.BeforeReply"/>, replies of the server.</param>
    public void PlayAndKill(KillMoment moment, int after, params string[] options)
    {
        var endsItself = moment == KillMoment.BeforeReply;
        using var game = Start(["--minutes", "600", .. options, .. endsItself ? new[] { "--replies", $"{after}" } : []]);
        System.Threading.Tasks.Task<bool>? killing = null;
        minutePassed = endsItself ? null : () =>
        {
            if (after-- == 0)
                killing = System.Threading.Tasks.Task.Run(() => Kill(game, duringSave: moment == KillMoment.DuringSave));
        };
        Follow(game);
        game.WaitForExit();
        minutePassed = null;
        var how = killing is null ? " before a reply" : killing.Result ? " while it saved" : "";
        coverage.Add($"kills: killed{how}");
        CheckProgress(Summary(), how);
    }

    private void CheckProgress(string summary, string how)
    {
        Console.WriteLine($"run {runs}: killed{how}; {summary}");
        unchangedRuns = summary == lastSummary ? unchangedRuns + 1 : 0;
        lastSummary = summary;
        if (unchangedRuns == MaxUnchangedRuns)
            AddError($"The player made no progress in {MaxUnchangedRuns} runs. {KeepSaves()}");
    }

    private string KeepSaves()
    {
        var copy = Directory.CreateTempSubdirectory("hexbanner-standstill-").FullName;
        foreach (var file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories))
        {
            var target = Path.Combine(copy, Path.GetRelativePath(folder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            File.Copy(file, target);
        }
        return $"A copy of the saves is in {copy}.";
    }

    /// <summary>Runs the game for some minutes of its own time, and closes it normally.</summary>
    public void Play(int minutes, params string[] options)
    {
        using var game = Start(["--minutes", $"{minutes}", .. options]);
        Follow(game);
        game.WaitForExit();
        Console.WriteLine($"run {runs}: {(game.ExitCode == 0 ? "closed" : "crashed")}; {Summary()}");
    }

    private string Summary() => savedStates.LastOrDefault() is { } last
        ? string.Join(", ", Goods.Parse(last).Take(4).Select(good => $"{good.Key} {good.Value}"))
        : "no player yet";

    private Process Start(string[] options)
    {
        isOpen = false;
        isKilled = false;
        runs++;
        usages.Clear();
        return OwnProcess.Start(["soak-run", folder, "--time", time.ToString("O"), .. options, .. isShown ? new[] { "--window" } : []]);
    }

    /// <summary>Returns whether the process was writing a save.</summary>
    private bool Kill(Process game, bool duringSave)
    {
        Thread.Sleep(Random.Shared.Next(MaxMilliseconds));
        var start = Stopwatch.StartNew();
        while (duringSave && start.Elapsed < TimeSpan.FromMinutes(1) && !IsSaving())
            Thread.Yield();
        isKilled = true;
        game.Kill();
        game.WaitForExit();
        return IsSaving();
    }

    /// <summary>Files have the extension ".new" until they are written completely.</summary>
    private bool IsSaving() => Directory.EnumerateFiles(folder, "*.new").Any();

    private void Follow(Process game)
    {
        while (ReadLine(game) is { } line)
        {
            if (RunMessage.Parse(line) is not { } message)
                Console.WriteLine(line);
            else if (message.kind == RunMessageKind.Closed)
                return;
            else
                Handle(message);
        }
        game.WaitForExit();
        if (!isKilled)
            AddError($"The game ended by itself with exit code {game.ExitCode}.");
    }

    private string? ReadLine(Process game)
    {
        var line = game.StandardOutput.ReadLineAsync();
        if (line.Wait(timeout))
            return line.Result;
        AddError("A frame never ended.");
        isKilled = true;
        game.Kill();
        return null;
    }

    private void Handle(RunMessage message)
    {
        switch (message.kind)
        {
            case RunMessageKind.State:
                CompareState(message.text);
                break;
            case RunMessageKind.Saved:
                savedStates.RemoveRange(0, savedStates.Count - 1);
                break;
            case RunMessageKind.Usage:
                usages.Add(ResourceUsage.Parse(message.text));
                break;
            case RunMessageKind.Met:
                coverage.Add(message.text);
                break;
            case RunMessageKind.Time:
                time = DateTime.Parse(message.text, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind);
                minutePassed?.Invoke();
                break;
            case RunMessageKind.Killed:
                isKilled = true;
                break;
            case RunMessageKind.Error:
                AddError(message.text);
                break;
        }
    }

    private void CompareState(string now)
    {
        var known = savedStates;
        var account = Goods.Parse(now)[Goods.Account];
        savedStates = StatesOf(account);
        // The player has got his account, so that the next one can begin without.
        if (account > 0)
            savedStatesOf.Remove(0);
        var isEntering = !isOpen || savedStates != known;
        // The game may continue with the server's copy, in which an order can still be pending that was settled since.
        if (isEntering && savedStates.Count > 0 && !savedStates.Exists(state => Goods.HasOnlyMoreOrders(state, now)))
            AddError($"The player's state after the start differs from his last save: {Goods.Compare(savedStates[^1], now)}.");
        if (savedStatesOf.Keys.Count(account => account > 0) > TurnTaker.Players)
            AddError("The player began a new game.");
        isOpen = true;
        savedStates.Add(now);
    }

    private List<string> StatesOf(long account) =>
        savedStatesOf.TryGetValue(account, out var states) ? states : savedStatesOf[account] = [];

    private void AddError(string error)
    {
        Console.WriteLine($"run {runs}: {error}");
        errors.Add($"run {runs}: {error}");
    }
}
