namespace Hexbanner.Server;

/// <summary>A connected socket, real or in memory. Nothing else runs while the server calls it, so it must not wait.</summary>
public abstract class LiveLine
{
    /// <summary>Whose it is; null until he has said so.</summary>
    internal Seat? Seat { get; set; }

    internal LiveRooms Rooms { get; set; } = null!;
    internal DateTime OpenedAt { get; set; }

    protected internal abstract void Send(string text);
    protected internal abstract void Close(int code, string reason);

    /// <summary>Says something once all that it tells of is stored.</summary>
    internal void Post(string text) => Rooms.Outbox.Enqueue(() => Send(text));

    /// <summary>Hangs up after what was said before.</summary>
    internal void HangUp(int code) => Rooms.Outbox.Enqueue(() => Close(code, ""));
}

/// <summary>Why the server closes a socket. Clients come back only after the first.</summary>
internal static class LiveClosure
{
    /// <summary>Nobody need try again, but he may.</summary>
    public const int ServerEnds = 1001;

    /// <summary>The player has given up.</summary>
    public const int Surrender = 4001;

    /// <summary>He says what can't be, says too much, or doesn't say who he is.</summary>
    public const int Refused = 4003;

    /// <summary>There is no such match any more.</summary>
    public const int Unknown = 4004;

    /// <summary>He was away for too long.</summary>
    public const int Lost = 4005;

    /// <summary>Another socket has taken the place.</summary>
    public const int Replaced = 4007;
}
