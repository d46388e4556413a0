namespace Hexbanner.Server;

/// <summary>A player in a live battle. The seat exists from the search for opponents until the end of the match.</summary>
public sealed class Seat
{
    private const int MaxChatMessagesPerSecond = 5;

    /// <summary>
    /// How many commands a player can send at once, such as after a reconnection, and in the long run. Players send about one per second,
    /// and fewer than 100 in a whole battle. The others' devices have to keep up with all of them.
    /// </summary>
    private const int CommandsAtOnce = 100, CommandsPerSecond = 5;

    /// <summary>The number of commands that are repeated at a time.</summary>
    private const int RepeatedAtOnce = 100;

    private readonly List<ReliableMessage> unacknowledged = [];
    private DateTime chatTimes, askedAt;
    private int words;

    /// <summary>When the player can again send as many commands at once as at the beginning.</summary>
    private DateTime decidedUntil;

    /// <param name="account">Null for a side that the AI leads.</param>
    /// <param name="record">The hero and his army, in the format of the "session" message.</param>
    /// <param name="wish">What the player is looking for. Only the matching uses it.</param>
    internal Seat(long? account, JObject record, JObject? wish = null)
    {
        Account = account;
        Record = record;
        Wish = wish ?? new JObject();
    }

    public long? Account { get; }
    public JObject Record { get; }
    public JObject Wish { get; }

    /// <summary>Fields of the "session" message for this player only.</summary>
    public JObject Session { get; } = new();

    public bool IsPerson => Account is not null;

    /// <summary>The boss of a raid.</summary>
    internal bool IsBoss { get; init; }

    /// <summary>When the player began to wait for a match.</summary>
    public DateTime Since { get; internal set; }

    internal Room? Room { get; set; }
    internal int Index { get; set; }
    internal int Team { get; set; }
    internal LiveConnection? Line { get; set; }
    internal DateTime? AwaySince { get; set; }
    internal DateTime? CheckedSince { get; set; }

    /// <summary>The id of the player's next command.</summary>
    internal int NextCommand { get; set; }

    /// <summary>The number of commands of other players that were sent to his device.</summary>
    internal int CommandsOfOthers { get; private set; }

    /// <summary>How many own and other commands his device knew when it last reported that it waits for another player.</summary>
    internal (int Own, int Others)? WaitsAfter { get; set; }

    /// <summary>His device waits for another player, and no command is on its way.</summary>
    internal bool IsWaiting => WaitsAfter == (NextCommand, CommandsOfOthers);

    /// <summary>Since when another device has been waiting for a decision or the result of this one.</summary>
    internal DateTime? NeededSince { get; set; }

    internal bool IsReady { get; set; }

    /// <summary>The player has left the match, and the others go on without him.</summary>
    internal bool HasLeft { get; set; }

    /// <summary>The other players were told that he has left.</summary>
    internal bool IsGone { get; set; }

    /// <summary>The id of his row in the table "duel".</summary>
    internal long Duel { get; set; }

    internal bool IsSettled { get; set; }
    internal DateTime SettledAt { get; set; }

    /// <summary>The player's "end" message, with the result on his device.</summary>
    internal JObject? Claim { get; set; }

    /// <summary>The statistics that his device has last sent.</summary>
    public JObject Stats { get; internal set; } = new();

    /// <summary>Sends a message, and keeps it to be repeated after a reconnection.</summary>
    internal void SendReliably(JObject message, DateTime now)
    {
        var sent = new ReliableMessage(message, now);
        unacknowledged.Add(sent);
        if (sent.IsCommand)
            CommandsOfOthers++;
        Line?.Post(message.ToJson());
    }

    internal bool MayTalk(DateTime now)
    {
        if (now - chatTimes > TimeSpan.FromSeconds(1))
        {
            chatTimes = now;
            words = 0;
        }
        return ++words <= MaxChatMessagesPerSecond;
    }

    /// <summary>Counts a command of the player. False if no battle needs so many.</summary>
    internal bool MayDecide(DateTime now)
    {
        var most = TimeSpan.FromSeconds((double)CommandsAtOnce / CommandsPerSecond);
        // A time that is further away comes from a clock that was ahead.
        var next = (decidedUntil > now && decidedUntil - now <= most ? decidedUntil : now) + TimeSpan.FromSeconds(1.0 / CommandsPerSecond);
        if (next - now > most)
            return false;
        decidedUntil = next;
        return true;
    }

    /// <summary>Whether his device can be asked for a sign of life, which it is once a second at most.</summary>
    internal bool MayBeAsked(DateTime now)
    {
        if ((now - askedAt).Duration() < TimeSpan.FromSeconds(1))
            return false;
        askedAt = now;
        return true;
    }

    /// <summary>The player's device has acknowledged a command of another player.</summary>
    internal void Acknowledge(int sender, int id) => unacknowledged.RemoveAll(one => one.Is(sender, id));

    /// <summary>Repeats unacknowledged messages. If many commands are missing, the next calls repeat the others.</summary>
    /// <param name="before">Limits it to commands that were last sent before this time. Null repeats everything.</param>
    internal void Repeat(DateTime now, DateTime? before = null)
    {
        var commands = 0;
        for (var i = 0; i < unacknowledged.Count; i++)
        {
            if (before is { } limit && (!unacknowledged[i].IsCommand || unacknowledged[i].SentAt > limit))
                continue;
            if (unacknowledged[i].IsCommand && ++commands > RepeatedAtOnce)
                continue;
            Line?.Post(unacknowledged[i].Message.ToJson());
            unacknowledged[i] = unacknowledged[i] with { SentAt = now };
        }
    }

    private readonly record struct ReliableMessage(JObject Message, DateTime SentAt)
    {
        public bool IsCommand => Message.ContainsKey("id");

        public bool Is(int sender, int id) => IsCommand && Message.Int("id") == id && Message.Int("p") == sender;
    }
}
