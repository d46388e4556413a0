namespace Hexbanner;

/// <summary>The creatures that an army slot gives its side.</summary>
public struct BattleSlotConfiguration
{
    public CreatureMetadata? creature;
    public int count;

    public readonly bool isUsable => creature != null && count > 0;
}

/// <summary>
/// What one battle is: the arena, the armies, the sides, the scripts and how the result pays. Each mode of
/// the game is a kind of it.
/// </summary>
public abstract partial class BattleConfiguration : IDisposable
{
    /// <summary>Keeps a creature's own morale.</summary>
    public const int OwnMorale = -5;

    // Slots beyond these are never filled.
    protected const int PlayerSlots = 100;
    protected const int EnemySlots = 7;

    private const int HighLevel = 14;

    /// <summary>The place on the map and its event that started the battle, or null.</summary>
    public string? nodeName;
    public string? eventName;

    public bool isCoopBattle;
    public int storyFuryPercent;
    public float storyFuryTimer;

    /// <summary>The arena.</summary>
    public string scene = "battle";

    /// <summary>The start popup offers to fight the battle out at once, for a price.</summary>
    public virtual bool isAutoBattleAllowed => false;

    /// <summary>The player may leave his side to the computer.</summary>
    public virtual bool isAiBattleAllowed => false;

    public virtual bool disableTasks => false;
    public virtual bool coopOnly => false;
    public virtual bool teamBattle => false;

    /// <summary>The squad with which the battle is fought; -1 leaves the choice to the player.</summary>
    public virtual int GetPreset() => -1;

    /// <summary>"PvE", "PvP" or null.</summary>
    public abstract string? category { get; }

    public virtual void Dispose() { }

    public virtual bool GetPlayerSlot(int index, out BattleSlotConfiguration slot, out int outerMorale)
    {
        outerMorale = OwnMorale;
        return GetCurrentPlayerSlot(index, out slot, -1, -1);
    }

    public abstract bool GetEnemySlot(int index, out BattleSlotConfiguration slot, out int outerMorale);

    public virtual bool GetAllySlot(int index, out BattleSlotConfiguration slot) =>
        GetCurrentPlayerSlot(index, out slot, -1, -1);

    public virtual bool GetEnemyAllySlot(int index, out BattleSlotConfiguration slot) =>
        GetCurrentPlayerSlot(index, out slot, -1, -1);

    /// <summary>What the player has in a slot of his squad; -1 stands for the current squad or equipment.</summary>
    public static bool GetCurrentPlayerSlot(int index, out BattleSlotConfiguration slot, int preset, int equipPreset)
    {
        slot = default;
        var player = Player.current;
        if (player.GetPickedUnit(index, out var morale, preset) is not { } unit)
            return false;
        var amount = unit.GetAmount(morale, equipPreset < 0 ? player.currentEquipPreset : equipPreset);
        if (amount <= 0)
            return false;
        slot = new BattleSlotConfiguration { creature = CreatureMetadata.Find(unit.name), count = amount };
        return true;
    }

    /// <summary>The scene comes alive: scripts and a seeded random source are installed here.</summary>
    public virtual void AwakeBattleScene(BattleScene scene)
    {
        LogUnits();
        AttachDefaultBattleSceneScripts(scene);
    }

    private void LogUnits()
    {
        if (string.IsNullOrEmpty(category))
            return;
        var levelType = Player.current.level < HighLevel ? "low" : "high";
        for (var i = 0; i < PlayerSlots; i++)
            if (GetPlayerSlot(i, out var slot, out _) && slot.creature != null)
                PlatformExtrasManager.LogUseUnits(category, levelType, slot.creature.className);
    }

    public static void AttachDefaultBattleSceneScripts(BattleScene scene) =>
        scene.gameObject.AddComponent<MoraleBattleScript>();

    public virtual void BattleStart(BattleScene scene) { }
    public virtual void BattleEnd(BattleScene scene, bool win) { }

    /// <summary>The mode's own side for a place, added to the host; null leaves it to the arena.</summary>
    public virtual BattlePlayerBase? CreateBattlePlayer(PlayerLocation location, GameObject host) => location switch
    {
        PlayerLocation.Right => host.AddComponent<BattleCpuPlayer>(made => made.side = PlayerSide.Enemy),
        PlayerLocation.Left => host.AddComponent<BattlePlayer>(made => made.side = PlayerSide.Player),
        _ => null,
    };

    /// <summary>A scene has taken the configuration.</summary>
    public virtual void Grab() { }

    /// <summary>Adds the ids of the materials that the battle can yield.</summary>
    public virtual void GetPossibleItemResources(List<string> target) { }

    /// <summary>Modes that make the player's army compute its numbers anew.</summary>
    public virtual void RefreshArmy() { }

    /// <summary>Starts the battle together with a clan member.</summary>
    public virtual void StartClanBattle() { }

    /// <summary>Whether the army is one with which clan members may be asked along.</summary>
    public virtual bool CheckArmyStars() => true;
}
