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

public sealed class PvpBattleScriptBase { public JArray kills = new(); }

public abstract class PvpBattleConfiguration : BattleConfiguration
{
    public PvpBattleScriptBase? script;
    public bool isDisconnected;

    public void ReportStats(
        JArray kills, int consumedMana, int spendDiamonds, int currentRound, int boughtMana, float enemyLossFactor, int teamPoints)
    { }
}

public abstract class RaidbossBattleConfiguration : PvpBattleConfiguration;
public abstract class TeamFightPvpBattleConfiguration : PvpBattleConfiguration;
public abstract class TeamPvpBattleConfiguration : PvpBattleConfiguration;
public abstract class FriendlyPvpBattleConfiguration : PvpBattleConfiguration;
public abstract class OnlinePointsPvpBattleConfiguration : PvpBattleConfiguration;
public abstract class PatrolPvpBattleConfiguration : PvpBattleConfiguration;
public abstract class DuelBattleConfiguration : BattleConfiguration;

public abstract class PvpEffectBase(int effType, int attr, float factor) : CreatureStackEffect
{
    public readonly (int, int, float) rule = (effType, attr, factor);
    public override string? id => null;
    public override bool isActive => true;
    public override CreatureStackEffectType type => CreatureStackEffectType.Mechanics;
    public bool CanAffect(CreatureStack stack) => false;
}

public sealed class PvpEffectClass(int t, int a, float f, int p, int minLevel, int maxLevel) : PvpEffectBase(t, a, f)
{
    public readonly (int, int, int) classes = (p, minLevel, maxLevel);
}

public sealed class PvpEffectCreature(int t, int a, float f, string? id) : PvpEffectBase(t, a, f)
{
    public readonly string? creature = id;
}

public sealed class PvpEffectFaction(int t, int a, float f, int faction, int minLevel, int maxLevel) : PvpEffectBase(t, a, f)
{
    public readonly (int, int, int) factions = (faction, minLevel, maxLevel);
}

public sealed class PvpEffectCreatureList(int t, int a, float f, string[] id) : PvpEffectBase(t, a, f)
{
    public readonly string[] creatures = id;
}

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
