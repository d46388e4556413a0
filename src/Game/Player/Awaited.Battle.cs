// What battles ask of the player, until the player model lands itself: delete this file then.
namespace Hexbanner;

public enum DuelsMatchingMode { OnlineOnly, OnlineOften, OnlineRarely }

public sealed class PlayerDuelSettings { public DuelsMatchingMode matchMode = DuelsMatchingMode.OnlineOften; }

public sealed partial class BLessing
{
    public bool hasBlessing => false;
    public float GetBonusValue(BlessBonusType type, int points, bool self) => 0;
    public float UpdateItemResources(float count) => count;
    public bool CanUseSubs() => false;
}

public sealed class AutobattleFree
{
    public int Attempts = 2;
    public int MaxAttempts = 2;
    public bool Locking;
    public readonly Event onUpdateAttempts = new();

    public void Consume()
    {
        if (Locking)
            return;
        Locking = true;
        Attempts = Math.Max(0, Attempts - 1);
        onUpdateAttempts.Fire();
    }
}

public sealed partial class PlayerFactionData
{
    public int faction;
    public QvSpriteBundle? GetSpriteBundle(string name) => null;
}

public sealed partial class PlayerCache { public bool eventMainAvailable; }

public sealed partial class PlayerCacheVars
{
    public int aiBattleMinRound => values.Int("aiBattleMinRound", 4);
    public float aiBattleGoldFactor => values.Float("aiBattleGoldFactor", 0.5f);
    public float popupOutclickSafeZone => values.Float("popupOutclickSafeZone", 0.07f);
    public int currentSeason => values.Int("currentSeason");
    public float remoteSpeedModeFactor => values.Float("remoteSpeedModeFactor", 1);
    public bool teamFightMessageAvailable => values.Bool("teamFightMessageAvailable", false);
    public int runeCostBase => values.Int("runeCostBase", 1);
    public int runeCostProgression => values.Int("runeCostProgression");
    public float freeManaAfterWin => values.Float("freeManaAfterWin", 0.3f);
    public float teamFightPointsFactor => values.Float("teamFightPointsFactor", 0.1f);
    public bool teamFightOnlineKills => values.Bool("teamFightOnlineKills", true);
    public bool patrolPointsOnlineOnly => values.Bool("patrolPointsOnlineOnly", true);
    public float patrolPointsForLeadership => values.Float("patrolPointsForLeadership", 0.01f);
    public bool eventmainPointsOnlineOnly => values.Bool("eventmainPointsOnlineOnly", true);
    public float eventmainPointsForLeadership => values.Float("eventmainPointsForLeadership", 0.01f);
    public JArray? seasonBonus => values.Array("seasonBonus");
}

public sealed partial class Player : IPlayerProvider, ISpellProvider, IItemProvider
{
    public bool isLoaded = true;
    public bool isOnline;
    public int xp;
    public int seasonId;
    public int runes = 10;
    public string skinId = "KnightsCommon";
    public CreatureFaction faction = CreatureFaction.Knights;
    public PlayerFactionData? currentFaction;
    public readonly AutobattleFree autobattleFree = new();
    public readonly List<string> seenUnits = [];
    public readonly PlayerDuelSettings duelSettings = new();
    public readonly Event<FieldTile> onHelpArrowSend = new();
    public readonly Event<BattleScene> onBattleEnd = new();

    int IPlayerProvider.level => level;
    string IPlayerProvider.skinId => skinId;
    CreatureFaction IPlayerProvider.faction => faction;
    IEnumerable<IEnumerable<string>>? ISpellProvider.GetSpellNames() => Tables.GetFaction(faction).spellsName;
    IPlayerSpellData? ISpellProvider.GetAvailableSpell(string name) =>
        spellsLearned.Contains(name) ? new LearnedSpell(name) : null;

    public string[] spellsLearned = [];

    public void LearnFirstSpells()
    {
        spellsLearned = [.. (Tables.GetFaction(faction).spellsName ?? []).SelectMany(tree => tree.Take(3))];
        runes = this.GetMaxRunes();
    }

    private sealed record LearnedSpell(string name) : IPlayerSpellData
    {
        public int level => 0;
        public int sliceCount => 1;
    }
    IPlayerItemData? IItemProvider.GetEquippedItem(PlayerItemSlot slot, int preset) => GetEquippedItem(slot, preset);

    public void AddRunes(int amount) => runes += Math.Max(0, amount);
    public void SpendRunes(int amount) => runes = Math.Max(0, runes - amount);
    public void AddXP(int amount) => xp += Math.Max(0, amount);
    public void TryRevertFaction() { }
    public void ReportBattleFinish(BattleScene scene) => onBattleEnd.Fire(scene);
    public void ReportAdditionalContent(string type, string node, bool win, int percent) { }

    public void ReportMainEvent(
        string[] killed, int healed, string[] army, string[]? teamStat, int onlinePoints, string[]? patrolStat, int battleTime) { }
}

public static partial class PlayerExtensions
{
    public static int GetLearnedSpellCount(this ISpellProvider? provider) =>
        provider?.GetSpellNames()?.Sum(tree => tree.Count(name => provider.GetAvailableSpell(name) is not null)) ?? 0;

    public static int GetMaxRunes(this ISpellProvider? provider) => 10 + provider.GetLearnedSpellCount();
    public static int GetMaxRuneRecoveryRound(this ISpellProvider? provider) => (provider.GetMaxRunes() - 11) / 2 + 4;

    public static int GetPrimaryMaxLevel(this Player player) => Restrictions(player).Int("primaryMaxLevel", 25);
    public static int GetSecondaryMaxLevel(this Player player) => Restrictions(player).Int("secondaryMaxLevel", 30);
    public static float PrimaryXPFactorStart(this Player player) => Restrictions(player).Float("primaryXPFactorStart", 1);
    public static float PrimaryXPFactorEnd(this Player player) => Restrictions(player).Float("primaryXPFactorEnd", 0.6f);
    public static float SecondaryXPFactor(this Player player) => Restrictions(player).Float("secondaryXPFactor", 0.005f);
}

public sealed partial class PlayerUnitData { public int GetAmount(int morale, int equipPreset) => amount; }
