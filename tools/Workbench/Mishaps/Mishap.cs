namespace Hexbanner.Workbench;

/// <summary>What can happen to a save.</summary>
internal enum MishapKind
{
    /// <summary>The player does something that the server must know.</summary>
    Play,

    /// <summary>He only changes the order of his squad.</summary>
    Arrange,

    /// <summary>He orders something that the server has to confirm.</summary>
    Buy,

    /// <summary>The server sends him goods.</summary>
    Parcel,

    /// <summary>He does nothing for a while.</summary>
    Rest,

    /// <summary>The next saves, sign-ins and so on don't reach the server; or it gets the first ones, but the game no reply.</summary>
    LoseRequests,
    LoseReplies,

    /// <summary>The game is closed, or killed: also while the server receives a save, or while a file is written.</summary>
    Close,
    Kill,
    KillSending,
    KillWriting,

    /// <summary>A guest registers.</summary>
    Register,

    SignOut,

    /// <summary>The player signs out, and the other one signs in.</summary>
    Change,

    /// <summary>The clock of the device is set forwards or back, or is right again.</summary>
    ClockAhead,
    ClockBehind,
    ClockRight,

    // The rest happens to the server, whose clock is that of the first device.
    ServerDown,
    ServerKilled,

    /// <summary>The database is damaged, or also its backup.</summary>
    Damage,
    DamageAll,

    /// <summary>The host copies the server's folder, or puts the copy back.</summary>
    Copy,
    PutBack,

    /// <summary>Everything is closed for some days.</summary>
    Days,
}

/// <summary>One event of a sequence. Written as "Play@1", or without a device as "Days".</summary>
internal readonly record struct Mishap(MishapKind kind, int device)
{
    private static readonly (MishapKind Kind, int Weight)[] weights =
    [
        (MishapKind.Play, 12), (MishapKind.Arrange, 4), (MishapKind.Buy, 4), (MishapKind.Parcel, 3), (MishapKind.Rest, 3),
        (MishapKind.LoseRequests, 3), (MishapKind.LoseReplies, 6), (MishapKind.Close, 3),
        (MishapKind.Kill, 3), (MishapKind.KillSending, 3), (MishapKind.KillWriting, 2),
        (MishapKind.Register, 4), (MishapKind.SignOut, 6), (MishapKind.Change, 6), (MishapKind.ClockAhead, 1), (MishapKind.ClockBehind, 1), (MishapKind.ClockRight, 2),
        (MishapKind.ServerDown, 3), (MishapKind.ServerKilled, 2), (MishapKind.Damage, 1), (MishapKind.DamageAll, 1), (MishapKind.Copy, 1),
        (MishapKind.PutBack, 1), (MishapKind.Days, 2),
    ];

    private bool isOfServer => kind >= MishapKind.ServerDown;

    /// <summary>In every other sequence, both players have registered before.</summary>
    public static Mishap[] Draw(int seed, int count)
    {
        var (chance, device) = (new Random(seed), 0);
        Mishap[] first = seed % 2 == 0 ? [new(MishapKind.Register, 0), new(MishapKind.Register, 1)] : [];
        return [.. first, .. Enumerable.Range(0, count).Select(_ => new Mishap(DrawKind(chance), device = NextDevice(chance, device)))];
    }

    private static MishapKind DrawKind(Random chance)
    {
        var left = chance.Next(weights.Sum(entry => entry.Weight));
        return weights.First(entry => (left -= entry.Weight) < 0).Kind;
    }

    /// <summary>Usually several things happen to one device before the next one has its turn.</summary>
    private static int NextDevice(Random chance, int device) => chance.Next(5) == 0 ? 1 - device : device;

    public static Mishap Parse(string text) => text.Split('@') is [var name, .. var device]
        && Enum.TryParse<MishapKind>(name, out var kind) && int.TryParse(device.FirstOrDefault("0"), out var place) && place is 0 or 1
            ? new(kind, place)
            : throw new UsageException($"There is no \"{text}\", only: {string.Join(", ", Enum.GetNames<MishapKind>())}");

    public override string ToString() => isOfServer ? $"{kind}" : $"{kind}@{device}";
}
