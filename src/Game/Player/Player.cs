using System.Collections.ObjectModel;
using System.Text;

namespace Hexbanner;

/// <summary>
/// The player at this device and all that is his. Whatever changes him goes through his operations, which
/// tell his events; <see cref="Save"/> only notes that there is something to save.
/// </summary>
public sealed partial class Player
    : GlobalSingleton2<Player, Player.Behaviour>, IPlayerProvider, ISpellProvider, IBlessBonus, IItemProvider
{
    public const int PresetCount = 20;
    public const int SquadSize = 5;
    public const int EquipPresetCount = 4;

    // Balances and their totals since the first day.
    public int gold, diamonds, runes, xp;
    public int level = 1;
    public int _allEarnedGold, _allSpendGold, _allEarnedDiamond, _allSpendDiamond;
    public readonly SecurityAmount[] _itemResources = new SecurityAmount[Tables.ItemResources.Length];

    /// <summary>Seconds on the way to the next rune.</summary>
    public float _runeRecoveryTime;

    // The session, and what is to be saved.
    public readonly PlayerCache cache;
    public int userId;
    public bool isLoaded, isOnline, hasContent;
    public bool shouldSave, isImportant, _grabbedImportant;

    /// <summary>The server is to be asked for the account's state again.</summary>
    public bool refreshStatus;

    public DateTime lastTimeSaveUtc;
    public readonly StringBuilder _log = new(), _logDumped = new();
    public int _logCounter, _logDumpedCounter;
    public readonly List<ExchangeOperation> _exchangeOperations = [];
    public readonly Seed[] _seeds = new Seed[MaxSeedsCount];

    // Parts of the state that other features own.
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

    // The squad that each kind of battle used last.
    public int arenaPreset, duelPreset, bossPreset, survivalPreset, commonPreset, campaignPreset;

    // Heroes, and what they can do.
    public readonly List<PlayerFactionData> _factions = [];
    public PlayerFactionData? currentFaction;

    /// <summary>The faction to return to after a battle that lent another.</summary>
    public CreatureFaction freezedFaction;

    public readonly int[] _attributeValues = new int[Tables.PlayerAttributes.Length];
    public int reachedMaxLevel;
    public readonly List<PlayerSpellData> _spells = [];
    public int allCountSlice;

    // What they wear.
    public readonly List<PlayerItemData> _items = [];
    public readonly List<ItemData> _itemsTicking = [];
    public readonly PlayerItemData?[][] _extraEquippedItems =
        MakeRows<PlayerItemData?>(EquipPresetCount, Tables.ItemSlots.Length);

    /// <summary>The equipment of documents older than the presets; only read and written.</summary>
    public readonly PlayerItemData?[] _equippedItems = new PlayerItemData?[Tables.ItemSlots.Length];

    /// <summary>The equipment that each squad takes along.</summary>
    public readonly int[] _presetsEquip = new int[PresetCount];

    public int mainEquipPreset, currentEquipPreset;
    public float _itemsEnchantCooldown;
    public long _itemsEnchantCooldownTimestamp;
    public readonly HashSet<string> _state = [];
    public bool _stateDirty = true;

    // Duels, and battles that the server counts.
    public readonly PlayerDuelSettings duelSettings = new();
    public PlayerPendingDuel? pendingDuel;
    public int _eventmainId, _eventmainCounter, _additionalCounter;
    public JArray _eventmainData = [], _additionalContentData = [];

    // What comes with time.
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

    // Fury in percent, and the seconds that are left of it.
    public int _campaignWinStreak = NoFury, _volcanoWinStreak = NoFury, _sandWinStreak = NoFury;
    public float _timeLastCampaignWin, _timeLastVolcanoWin, _timeLastSandWin;

    // Seconds left.
    public float teamFightCancelTimer, teamFightBattleTimer, reserveEmailTimer, huntFactionTimer, huntAttemptTimer;

    // Where the player stands in battles, events and on the islands.
    public AdditionalContentType additionalContentType;
    public int additionalContentCycle, additionalContentMaxCycle;
    public float additionalContentTimer;
    public bool isGlobalTop, lastBattleWin, needCheckNode, isRaidbossHost, arenaAvailable;
    public bool onlineArenaBattle, onlineHuntBattle, isWeakArmy, leftArmy, newTaskAlert;
    public int onlineArenaId, onlineHuntId, seasonId, chestToCollect, medalsReported, watchedEventmainId;
    public int totalNodeChecks, totalReserveShow;
    public long lastReadTextMessageId;
    public DateTime timeWatchingBoss;

    /// <summary>Flags that scripts and features keep for themselves.</summary>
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
