// Duels, as far as battles, saves and the tables of balance ask for them. Until these land themselves there are none:
// delete this file then.
namespace Hexbanner;

public static class DuelsConfiguration
{
    public static bool IsEmptyPreset(int preset) => Player.current._unitsPicked[preset].All(unit => unit is null);

    /// <summary>The squad as others fight it; nobody does yet.</summary>
    public static JValue? MakePlayerArmyJson(int equipPreset, int preset, bool forPvp, bool friendlyPvp) => null;
}

public sealed class DuelsMatching(int clanDuelId, string[] army, JObject campaignParams, bool trimLeadership)
{
    public readonly (int, string[], JObject, bool) wanted = (clanDuelId, army, campaignParams, trimLeadership);
}

public static class PveMatchingPopup { public static void CreatePve(DuelsMatching matching) => NotYet.Tell(); }

public static class DuelsTopPopup { public static void ClearCache() { } }

/// <summary>The kinds of live battles, as far as they differ from the usual one.</summary>
public class RaidbossBattleConfiguration(NetworkConnection connection, JValue session) : PvpBattleConfiguration(connection, session);

public class TeamFightPvpBattleConfiguration(NetworkConnection connection, JValue session, float configGoldFactor)
    : PvpBattleConfiguration(connection, session)
{
    public readonly float _configGoldFactor = configGoldFactor;
}

public class TeamPvpBattleConfiguration(NetworkConnection connection, JValue session) : PvpBattleConfiguration(connection, session);
public class FriendlyPvpBattleConfiguration(NetworkConnection connection, JValue session) : PvpBattleConfiguration(connection, session);
public class OnlinePointsPvpBattleConfiguration(NetworkConnection connection, JValue session)
    : PvpBattleConfiguration(connection, session);
public class PatrolPvpBattleConfiguration(NetworkConnection connection, JValue session) : PvpBattleConfiguration(connection, session);

public abstract class DuelBattleConfiguration : BattleConfiguration
{
    /// <summary>A duel has ended, and whether the player has won it.</summary>
    public static readonly Event<BattleScene, bool> onReportDuelFinish = new();
}

/// <summary>The banner of a league, at the start of a duel.</summary>
public static class LeagueAnimation { public static System.Collections.IEnumerator? Show(int league) => null; }

public static class PvpChatPopup { public static void Open(Action<int> onPick) => NotYet.Tell(); }

public partial class PvpSeasonRewardPopup : Popup { public Action? onOperationSuccess; }

// Popups that aren't built yet: each says so instead of opening. Whoever adds the real one removes its lines here.
public partial class Duels2Popup : Popup;

public partial class OnlineArenaPopup : Popup;

public partial class OnlineHuntPopup : Popup { public Action? onLoaded; }

public partial class BossSelectionPopup : Popup { public void Refresh(JObject config) { } }

public partial class RaidbossBattleStartPopup : Popup
{
    public bool isRaidbossBattle;
    public JObject? selectionConfig;
}
