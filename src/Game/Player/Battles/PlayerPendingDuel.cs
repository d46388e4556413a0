namespace Hexbanner;

/// <summary>The result of a duel as it is reported to the server.</summary>
public readonly record struct RemoteEndDuelData(
    int enemyId, bool win, bool isOnline, bool ignoreRating, int kills, float? enemyLossFactor, float onlineLoss, bool isArena,
    bool isHunt)
{
    /// <summary>Whether the player has left a live battle.</summary>
    public bool hasGivenUp { get; init; }
}

/// <summary>
/// A duel whose result the server hasn't received yet. It is stored as lost when it begins, so that an interrupted duel counts as
/// a defeat.
/// </summary>
public sealed class PlayerPendingDuel
{
    /// <summary>0 if there is no duel.</summary>
    public int enemyId;

    /// <summary>Identifies the battle that created this record; not saved.</summary>
    public int randomId;

    public bool win;
    public bool isOnline;
    public bool ignoreRating;
    public int kills;

    /// <summary>The fraction of the enemy's army that died, if known.</summary>
    public float? enemyLossFactor;

    /// <summary>The fraction that died while both players were connected.</summary>
    public float onlineLoss;

    public bool isArena;
    public bool isHunt;

    public JObject ToJson()
    {
        var json = new JObject { ["enemyId"] = enemyId, ["win"] = win, ["isArena"] = isArena, ["isHunt"] = isHunt };
        if (isOnline)
            json["isOnline"] = true;
        if (ignoreRating)
            json["ignoreRating"] = true;
        if (kills > 0)
            json["kills"] = kills;
        if (enemyLossFactor >= 0)
            json["enemyLossFactor"] = enemyLossFactor.Value;
        json["onlineLoss"] = onlineLoss;
        return json;
    }

    public void FromJson(JObject json)
    {
        Clear();
        enemyId = json.Int("enemyId");
        win = json.Bool("win");
        isArena = json.Bool("isArena");
        isHunt = json.Bool("isHunt");
        isOnline = json.Bool("isOnline");
        ignoreRating = json.Bool("ignoreRating");
        kills = json.Int("kills");
        onlineLoss = json.Float("onlineLoss");
        enemyLossFactor = json.Float("enemyLossFactor", -1) is >= 0 and var loss ? loss : null;
    }

    /// <summary>The loss factor stays. A new duel resets it.</summary>
    public void Clear()
    {
        enemyId = 0;
        randomId = 0;
        kills = 0;
        onlineLoss = 0;
        win = false;
        isOnline = false;
        ignoreRating = false;
        isArena = false;
        isHunt = false;
    }

    public RemoteEndDuelData MakeData() =>
        new(enemyId, win, isOnline, ignoreRating, kills, enemyLossFactor, onlineLoss, isArena, isHunt);
}
