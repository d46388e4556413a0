using System.Collections.ObjectModel;
using System.Text;

namespace Hexbanner;

/// <summary>
/// The state of the local player. Change it through its methods, which raise the events; <see cref="Save"/> only requests a save.
/// </summary>
public sealed partial class Player
    : GlobalSingleton2<Player, Player.Behaviour>, IPlayerProvider, ISpellProvider, IBlessBonus, IItemProvider
{
    public const int PresetCount = 20;
    public const int SquadSize = 5;
    public const int EquipPresetCount = 4;

    // Balances, and the totals earned and spent.
    public int gold, diamonds, runes, xp;
    public int level = 1;
    public int _allEarnedGold, _allSpendGold, _allEarnedDiamond, _allSpendDiamond;
    public readonly SecurityAmount[] _itemResources = new SecurityAmount[Tables.ItemResources.Length];

    /// <summary>Seconds since the last rune was regenerated.</summary>
    public float _runeRecoveryTime;

    // The session, and the state of saving.
    public readonly PlayerCache cache;
    public int userId;
    public bool isLoaded, isOnline, hasContent;
    public bool shouldSave, isImportant, _grabbedImportant;

    /// <summary>Requests a new status of the account from the server.</summary>
    public bool refreshStatus;

    /// <summary>When the server last received a save, or sent its own.</summary>
    public DateTime lastTimeSaveUtc;

    /// <summary>
    /// The document that the server has. If it has the same one at the next sign-in, the game wasn't continued on another device since.
    /// </summary>
    public SaveStamp serverCopy;

    public readonly StringBuilder _log = new(), _logDumped = new();
    public int _logCounter, _logDumpedCounter;
    public readonly List<ExchangeOperation> _exchangeOperations = [];
    public readonly Seed[] _seeds = new Seed[MaxSeedsCount];

    // Parts of the state that belong to other features.
    public readonly Task tasks = new();
    public readonly Offers offers = new();
    public readonly IPlayerPlugin[] _plugins;

    // The army.
    public readonly List<PlayerUnitData> _unitsAvailable = [];
    public readonly PlayerUnitData?[][] _unitsPicked = MakeRows<PlayerUnitData?>(PresetCount, SquadSize);
    public readonly int[][] _unitsMorale = MakeRows<int>(PresetCount, SquadSize);
    public readonly List<PlayerSpecialUnit> _specialUnits = [];
    public readonly List<string> seenUnits = [];
    public int currentPreset;

    // The index of the last used squad for each kind of battle.
    public int arenaPreset, duelPreset, bossPreset, survivalPreset, commonPreset, campaignPreset;

    // Heroes, their attributes and spells.
    public readonly List<PlayerFactionData> _factions = [];
    public PlayerFactionData? currentFaction;

    /// <summary>The faction that is restored after a battle with a temporary one.</summary>
    public CreatureFaction freezedFaction;

    public readonly int[] _attributeValues = new int[Tables.PlayerAttributes.Length];
    public int reachedMaxLevel;
    public readonly List<PlayerSpellData> _spells = [];
    public int allCountSlice;

    // Items and equipment.
    public readonly List<PlayerItemData> _items = [];
    public readonly List<ItemData> _itemsTicking = [];
    public readonly PlayerItemData?[][] _extraEquippedItems =
        MakeRows<PlayerItemData?>(EquipPresetCount, Tables.ItemSlots.Length);

    /// <summary>The equipment of saves from before there were several sets. It is only loaded and saved.</summary>
    public readonly PlayerItemData?[] _equippedItems = new PlayerItemData?[Tables.ItemSlots.Length];

    /// <summary>The index of the equipment for each squad.</summary>
    public readonly int[] _presetsEquip = new int[PresetCount];

    public int mainEquipPreset, currentEquipPreset;
    public float _itemsEnchantCooldown;
    public long _itemsEnchantCooldownTimestamp;
    public readonly HashSet<string> _state = [];
    public bool _stateDirty = true;

    // Duels, and the reports of battles that count for events of the server.
    public readonly PlayerDuelSettings duelSettings = new();
    public PlayerPendingDuel? pendingDuel;
    public int _eventmainId, _eventmainCounter, _additionalCounter;
    public JArray _eventmainData = [], _additionalContentData = [];

    // Chests and other things with timers.
    public readonly ChestFree chestFree = new();
    public readonly ChestNormal chestNormal = new();
    public readonly ChestPremiumSmall chestPremiumSmall = new();
    public readonly ChestPremium chestPremium = new();
    public readonly ChestDuels chestDuels = new();
    public readonly ChestPrison chestPrison = new();
    public readonly ChestClan chestClan = new();
    public readonly ScrollFree scrollFree = new();
    public readonly ScrollNormal scrollNormal = new();
    public readonly ScrollPremium scrollPremium = new();
    public readonly ChestRandom chestRandom = new();
    public readonly List<Chest> _chests;
    public int allOpenChestFree;
    public readonly AutobattleFree autobattleFree = new();
    public int allFreeAutobattleAttempts;
    public readonly BLessing blessing = new();
    public readonly UnitRefill unitRefill = new();

    // The fury bonus in percent, and its remaining seconds.
    public int _campaignWinStreak = NoFury, _volcanoWinStreak = NoFury, _sandWinStreak = NoFury;
    public float _timeLastCampaignWin, _timeLastVolcanoWin, _timeLastSandWin;

    // Timers in remaining seconds.
    public float teamFightCancelTimer, teamFightBattleTimer, reserveEmailTimer, huntFactionTimer, huntAttemptTimer;

    // The state of battles, events and the islands.
    public AdditionalContentType additionalContentType;
    public int additionalContentCycle, additionalContentMaxCycle;
    public float additionalContentTimer;
    public bool isGlobalTop, lastBattleWin, needCheckNode, isRaidbossHost, arenaAvailable;
    public bool onlineArenaBattle, onlineHuntBattle, isWeakArmy, leftArmy, newTaskAlert;
    public int onlineArenaId, onlineHuntId, seasonId, chestToCollect, medalsReported, watchedEventmainId;
    public int totalNodeChecks, totalReserveShow;
    public long lastReadTextMessageId;
    public DateTime timeWatchingBoss;

    /// <summary>Saved flags of scripts and features, by name.</summary>
    public JObject variables = new();

    public JObject worldMapData = new();

    public Player()
    {
        cache = new PlayerCache(this);
        _plugins = [tasks, offers];
        _chests =
        [
            chestFree, chestNormal, chestPremiumSmall, chestPremium, chestDuels, chestPrison, chestClan,
            scrollFree, scrollNormal, scrollPremium, chestRandom,
        ];
        unitsAvailable = _unitsAvailable.AsReadOnly();
        factions = _factions.AsReadOnly();
        items = _items.AsReadOnly();
        spells = _spells.AsReadOnly();
        activeChests = _chests.AsReadOnly();
    }

    public ReadOnlyCollection<PlayerUnitData> unitsAvailable { get; }
    public ReadOnlyCollection<PlayerFactionData> factions { get; }
    public ReadOnlyCollection<PlayerItemData> items { get; }
    public ReadOnlyCollection<PlayerSpellData> spells { get; }
    public ReadOnlyCollection<Chest> activeChests { get; }

    int IPlayerProvider.level => level;
    int ISpellProvider.runes => runes;
    int IBlessBonus.blessPoints => cache.blessPoints;
    bool IBlessBonus.self => true;

    private static T[][] MakeRows<T>(int rows, int columns) => [.. Enumerable.Range(0, rows).Select(_ => new T[columns])];
}
