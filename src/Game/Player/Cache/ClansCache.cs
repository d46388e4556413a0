namespace Hexbanner;

public enum ClanRole { Candidate, Leader, Member, Elder, ViceLeader, End }

[Flags]
public enum ClanPermissions
{
    None = 0,
    Gameplay = 1 << 0,
    EditClan = 1 << 1,
    PromoteCandidate = 1 << 2,
    PromoteMember = 1 << 3,
    PromoteElder = 1 << 4,
    PromoteViceLeader = 1 << 5,
    DemoteViceLeader = 1 << 6,
    DemoteElder = 1 << 7,
    KickCandidate = 1 << 8,
    KickMember = 1 << 9,
    KickElder = 1 << 10,
    KickViceLeader = 1 << 11,
    NotAllowed = int.MinValue,
}

/// <summary>The player's clan and its chat, as the server last reported them.</summary>
public sealed class ClansCache
{
    /// <summary>Seconds between two requests for new chat messages. They grow while the requests fail.</summary>
    public static readonly float[] ChatTimeouts = [20, 20, 20, 60, 300, 900, 3600];

    private int[]? _chestsTable;
    private float[]? _chatTimeouts;
    private int? _chatMessagesPerPeriod;
    private float? _chatMessagesPeriod;

    /// <summary>0 if the player isn't in a clan.</summary>
    public int id { get; set; }

    public ClanRole role { get; set; }
    public ClanPermissions permissions { get; set; }
    public string name { get; set; } = "";
    public string locale { get; set; } = "";
    public int stars { get; set; }
    public int playerStars { private get; set; }
    public int rating { get; set; }
    public int maxSize { get; set; }

    /// <summary>The id of the last message that the player has read.</summary>
    public long lastIdMessages { get; set; }

    /// <summary>The id of the newest message.</summary>
    public long maxIdMessages { get; set; }

    /// <summary>
    /// What others have decided about the player's place in a clan, until he has been told: the key of a text, and the clan's name.
    /// </summary>
    public (string key, string clan)? news { get; set; }

    public float[] chatTimeouts => _chatTimeouts ?? ChatTimeouts;
    public int chatMessagesPerPeriod => Math.Max(1, _chatMessagesPerPeriod ?? 5);
    public float chatMessagesPeriod => Math.Max(0, _chatMessagesPeriod ?? 60);

    /// <summary>Keys that are missing in the record keep their values, also in a complete status.</summary>
    public void ReadJson(JObject? obj, bool update)
    {
        if (obj is null)
            return;
        var newId = obj.Int("id", id);
        news = FindNews(newId, (ClanRole)obj.Int("role", (int)role)) is { } key ? (key, name) : news;
        var isOtherClan = id != 0 && newId != id && obj.Long("lastIdMessages") > 0;
        id = newId;
        name = obj.ContainsKey("name") ? obj.String("name") ?? "" : name;
        locale = obj.ContainsKey("locale") ? obj.String("locale") ?? "" : locale;
        stars = obj.Int("stars", stars);
        playerStars = obj.Int("playerStars", playerStars);
        rating = obj.Int("rating", rating);
        role = (ClanRole)obj.Int("role", (int)role);
        permissions = (ClanPermissions)obj.Int("permissions", (int)permissions);
        maxSize = obj.Int("maxSize", maxSize);
        _chestsTable = obj.Array("chestsTable")?.Select(value => value.Int()).ToArray() ?? _chestsTable;
        _chatTimeouts = obj.Array("chatTimeouts")?.Select(value => value.Float()).ToArray() ?? _chatTimeouts;
        _chatMessagesPerPeriod = obj.IntOrNull("chatMessagesPerPeriod") ?? _chatMessagesPerPeriod;
        _chatMessagesPeriod = obj.FloatOrNull("chatMessagesPeriod") ?? _chatMessagesPeriod;

        maxIdMessages = isOtherClan ? 0 : obj.Long("maxIdMessages", maxIdMessages);
        lastIdMessages = isOtherClan ? 0 : Math.Min(maxIdMessages, obj.Long("lastIdMessages", lastIdMessages));
    }

    /// <summary>A player who joins or founds a clan knows that himself.</summary>
    private string? FindNews(int newId, ClanRole newRole) =>
        id == 0 ? null
        : newId == 0 ? role == ClanRole.Candidate ? "ClanMembership.Refused" : "ClanMembership.Lost"
        : newId != id || newRole == role ? null
        : newRole == ClanRole.Leader ? "ClanMembership.Leading"
        : role == ClanRole.Candidate ? "ClansPopupClan.JoiningClan2"
        : null;

    public void ForgetNews() => news = null;

    public JObject ToJson()
    {
        var obj = new JObject
        {
            ["id"] = id,
            ["name"] = name,
            ["locale"] = locale,
            ["stars"] = stars,
            ["rating"] = rating,
            ["role"] = (int)role,
            ["permissions"] = (int)permissions,
            ["maxSize"] = maxSize,
            ["lastIdMessages"] = lastIdMessages,
            ["maxIdMessages"] = maxIdMessages,
        };
        if (_chestsTable is not null)
            obj["chestsTable"] = _chestsTable.Select(value => (JValue)value).ToJArray();
        if (_chatTimeouts is not null)
            obj["chatTimeouts"] = _chatTimeouts.Select(value => (JValue)value).ToJArray();
        if (_chatMessagesPerPeriod is { } amount)
            obj["chatMessagesPerPeriod"] = amount;
        if (_chatMessagesPeriod is { } period)
            obj["chatMessagesPeriod"] = period;
        return obj;
    }

    public void Reset()
    {
        id = 0;
        role = default;
        permissions = default;
        name = "";
        locale = "";
        stars = 0;
        rating = 0;
        maxSize = 0;
        lastIdMessages = 0;
        maxIdMessages = 0;
        _chestsTable = null;
        _chatTimeouts = null;
        _chatMessagesPerPeriod = null;
        _chatMessagesPeriod = null;
        ForgetNews();
    }
}
