namespace Hexbanner.Server;

/// <summary>Somebody who wants to play live: first he looks for others, then he has a place in a room.</summary>
public sealed class Seat
{
    private const int MostWordsASecond = 5;

    private readonly List<Kept> kept = [];
    private DateTime talkedAt;
    private int words;

    /// <param name="account">Null for a side that the computer leads.</param>
    /// <param name="record">The hero and his army as the others see them.</param>
    /// <param name="wish">What kind of match he looks for. Only the matching reads it.</param>
    internal Seat(long? account, JObject record, JObject? wish = null)
    {
        Account = account;
        Record = record;
        Wish = wish ?? new JObject();
    }

    public long? Account { get; }
    public JObject Record { get; }
    public JObject Wish { get; }

    /// <summary>What only his device is told of the match.</summary>
    public JObject Session { get; } = new();

    public bool IsPerson => Account is not null;

    /// <summary>All fight against it, and the computer has led it from the start.</summary>
    internal bool IsBoss { get; init; }

    /// <summary>When he began to wait.</summary>
    public DateTime Since { get; internal set; }

    /// <summary>What he has to say to get in.</summary>
    internal string Ticket { get; init; } = "";

    internal Room? Room { get; set; }
    internal int Index { get; set; }
    internal int Team { get; set; }
    internal LiveLine? Line { get; set; }
    internal DateTime? AwaySince { get; set; }
    internal DateTime? CheckedSince { get; set; }

    /// <summary>The number of his next command.</summary>
    internal int NextCommand { get; set; }

    internal bool IsReady { get; set; }

    /// <summary>He plays no more; the others go on without him.</summary>
    internal bool HasLeft { get; set; }

    /// <summary>The others know that nothing more comes from him.</summary>
    internal bool IsGone { get; set; }

    /// <summary>The row of his result.</summary>
    internal long Duel { get; set; }

    internal bool IsSettled { get; set; }
    internal DateTime SettledAt { get; set; }

    /// <summary>How the battle has ended, as his device sees it.</summary>
    internal JObject? Claim { get; set; }

    /// <summary>The last report of his battle.</summary>
    public JObject Stats { get; internal set; } = new();

    /// <summary>Comes back with the next socket, if this one is lost on the way.</summary>
    internal void Keep(JObject message, DateTime now)
    {
        kept.Add(new(message, now));
        Line?.Post(message.ToJson());
    }

    internal bool MayTalk(DateTime now)
    {
        if (now - talkedAt > TimeSpan.FromSeconds(1))
        {
            talkedAt = now;
            words = 0;
        }
        return ++words <= MostWordsASecond;
    }

    /// <summary>His device has a command of another player.</summary>
    internal void Acknowledge(int sender, int id) => kept.RemoveAll(one => one.Is(sender, id));

    /// <summary>Sends again what may not have arrived.</summary>
    /// <param name="before">Only commands that have been under way since then; null sends everything.</param>
    internal void Repeat(DateTime now, DateTime? before = null)
    {
        for (var i = 0; i < kept.Count; i++)
        {
            if (before is { } limit && (!kept[i].IsCommand || kept[i].SentAt > limit))
                continue;
            Line?.Post(kept[i].Message.ToJson());
            kept[i] = kept[i] with { SentAt = now };
        }
    }

    private readonly record struct Kept(JObject Message, DateTime SentAt)
    {
        public bool IsCommand => Message.ContainsKey("id");

        public bool Is(int sender, int id) => IsCommand && Message.Int("id") == id && Message.Int("p") == sender;
    }
}
