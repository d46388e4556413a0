/*
 * Sends the calls for duels, arenas, hunts and raid bosses, from finding an opponent to reporting
 * the result. MatchDuel and EndDuel turn many optional values into form fields; the others are
 * thin wrappers around MakeSecureRequest, which starts the request at once. Some fields come from
 * Player.current rather than from arguments, and they are read at the moment of the call.
 */
namespace Hexbanner;

// Duels, raids, and the seasons of both.
public sealed partial class Remote
{
    /// <summary>
    /// MatchDuel sets "saveArmy" below this level: a player of level 29 sends the flag, one of
    /// level 30 doesn't.
    /// </summary>
    private const int LevelWithDefenseArmy = 30;

    public static RemoteRequestSecure GetDuelsStatus() => MakeSecureRequest("getDuelStatus");

    public static RemoteRequestSecure MatchDuel(
        int duelsBattleMode, int duelsBattleSide, int mode, int? eventId, long? clanDuelId, bool isRaidbossDuel,
        IEnumerable<string>? bossArmy, bool friendlyPvp, JObject? campaignParams, int complexity, int equipPreset, int eventType)
    {
        // FillValue encrypts the army with the key of the current session, or leaves it as plain
        // JSON if the session has no key.
        var form = new RemoteForm()
            .Add("army", FillValue(DuelsConfiguration.MakePlayerArmyJson(equipPreset, -1, true, friendlyPvp)))
            .AddFlag("saveArmy", Player.current.level < LevelWithDefenseArmy)
            .AddFlag("isRaidbossDuel", isRaidbossDuel);
        // The first match wins, so a clan duel hides the event, and either one hides the mode
        // argument. With clanDuelId 12 and eventId 3 only "clanDuelId" is sent; with eventId 3
        // alone, "eventId" 3 and "mode" 0 are.
        if (clanDuelId is { } duel)
            form.Add("clanDuelId", duel);
        else if (eventId is { } id)
            form.Add("eventId", id).Add("mode", 0);
        else
            form.Add("mode", mode);
        // Null leaves the field out, but an empty sequence still sends it, as an empty text.
        if (bossArmy is not null)
            form.Add("raidbossArmy", string.Join(',', bossArmy));
        return MakeSecureRequest("matchDuel", form
            .AddJson("campaignParams", campaignParams)
            .Add("duelsBattleMode", duelsBattleMode)
            .Add("duelsBattleSide", duelsBattleSide)
            .Add("complexity", complexity)
            .Add("eventType", eventType));
    }

    public static RemoteRequestSecure EndDuel(RemoteEndDuelData data)
    {
        var form = new RemoteForm().Add("enemy", data.enemyId).AddFlag("win", data.win).AddFlag("online", data.isOnline);
        // An unknown factor is written as text, because Add would format the number as "-1"
        // without the decimals.
        if (data.enemyLossFactor is { } loss)
            form.Add("enemyLossFactor", loss);
        else
            form.Add("enemyLossFactor", "-1.0");
        form.AddFlag("noRating", data.ignoreRating);
        if (data.hasGivenUp)
            form.AddFlag("givenUp", true);
        // A count of 0 isn't sent at all, unlike the arena and hunt below, which are always
        // present and use -1 for "not this kind of duel".
        if (data.kills > 0)
            form.Add("kills", data.kills);
        return MakeSecureRequest("endDuel", form
            .Add("onlineLoss", data.onlineLoss)
            .Add("arena", data.isArena ? Player.current.onlineArenaId : -1)
            .Add("hunt", data.isHunt ? Player.current.onlineHuntId : -1));
    }

    public static RemoteRequestSecure GetLadder(bool global) =>
        MakeSecureRequest("getLadder", new RemoteForm().AddFlag("cluster", global));

    public static RemoteRequestSecure GetPvpSeasonReward() => MakeSecureRequest("getPvpSeasonReward");

    /// <summary>Also tells how many chests the player has opened in his last arena. If it is over, the server sends him the others.</summary>
    public static RemoteRequestSecure GetOnlineArena() => MakeSecureRequest(
        "getOnlineArena", new RemoteForm().Add("id", Player.current.onlineArenaId).Add("opened", Player.current.chestToCollect));

    public static RemoteRequestSecure GetOnlineHunt(bool checkHero) =>
        MakeSecureRequest("getOnlineHunt", new RemoteForm().AddFlag("checkHero", checkHero));

    /// <summary>
    /// The flags are sent only when true, but the complexity always: (true, false, 2) gives an
    /// empty "connected" field and "complexity" 2.
    /// </summary>
    public static RemoteRequestSecure GetRaidbossBattle(bool connected, bool isStoryBattle, int complexity) =>
        MakeSecureRequest("getRaidbossBattle", new RemoteForm()
            .AddFlag("connected", connected).AddFlag("isStoryBattle", isStoryBattle).Add("complexity", complexity));

    public static RemoteRequestSecure GetRaidbossStatus() => MakeSecureRequest("getRaidbossStatus");

    public static RemoteRequestSecure CheckBossBattle(long id) =>
        MakeSecureRequest("checkBossBattle", new RemoteForm().Add("id", id));

    public static RemoteRequestSecure CheckBossBattleAvailable() => MakeSecureRequest("checkBossBattleAvailable");
}
