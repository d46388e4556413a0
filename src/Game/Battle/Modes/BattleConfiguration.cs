namespace Hexbanner;

/// <summary>The creature and the number of creatures in one army slot.</summary>
public struct BattleSlotConfiguration
{
    public CreatureMetadata? creature;
    public int count;

    public readonly bool isUsable => creature != null && count > 0;
}

/// <summary>
/// Describes one battle: arena, armies, players, scripts and rewards. Each mode of the game derives its own configuration.
/// </summary>
public abstract partial class BattleConfiguration : IDisposable
{
    /// <summary>The value for "use the creature's own morale".</summary>
    public const int OwnMorale = -5;

    // The highest slot numbers that any mode uses.
    protected const int PlayerSlots = 100;
    protected const int EnemySlots = 7;

    private const int HighLevel = 14;

    /// <summary>The map node and its event that started the battle, or null.</summary>
    public string? nodeName;
    public string? eventName;

    public bool isCoopBattle;
    public int storyFuryPercent;
    public float storyFuryTimer;

    /// <summary>The name of the arena's scene.</summary>
    public string scene = "battle";

    /// <summary>Whether the start popup offers the instant auto-battle for diamonds.</summary>
    public virtual bool isAutoBattleAllowed => false;

    /// <summary>Whether the first victory makes the instant auto-battle available.</summary>
    public virtual bool allowsAutoBattleLater => false;

    /// <summary>Whether the player can let the AI play his side during the battle.</summary>
    public virtual bool isAiBattleAllowed => false;

    /// <summary>Tells the player what a defeat costs him on the map; null if it costs nothing there.</summary>
    public virtual string? defeatNote => null;

    public virtual bool disableTasks => false;
    public virtual bool coopOnly => false;
    public virtual bool teamBattle => false;

    /// <summary>The number of the squad that fights; -1 for the player's current squad.</summary>
    public virtual int GetPreset() => -1;

    /// <summary>"PvE", "PvP", or null for battles that analytics ignore.</summary>
    public abstract string? category { get; }

    public virtual void Dispose() { }

    public virtual bool GetPlayerSlot(int index, out BattleSlotConfiguration slot, out int outerMorale)
    {
        outerMorale = OwnMorale;
        return GetCurrentPlayerSlot(index, out slot, -1, -1);
    }

    public abstract bool GetEnemySlot(int index, out BattleSlotConfiguration slot, out int outerMorale);

    /// <summary>The enemy's stack as it will stand on the field, after the adjustments at the start of the battle.</summary>
    public virtual bool PreviewEnemySlot(int index, out BattleSlotConfiguration slot, out int outerMorale) =>
        GetEnemySlot(index, out slot, out outerMorale);

    public virtual bool GetAllySlot(int index, out BattleSlotConfiguration slot) =>
        GetCurrentPlayerSlot(index, out slot, -1, -1);

    public virtual bool GetEnemyAllySlot(int index, out BattleSlotConfiguration slot) =>
        GetCurrentPlayerSlot(index, out slot, -1, -1);

    /// <summary>Returns a stack of the player's squad; -1 stands for the current squad or equipment.</summary>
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

    /// <summary>Called when the battle scene is created: adds battle scripts and seeds the random numbers.</summary>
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

    /// <summary>Adds the component that controls a side to the host. Null lets the arena choose it.</summary>
    public virtual BattlePlayerBase? CreateBattlePlayer(PlayerLocation location, GameObject host) => location switch
    {
        PlayerLocation.Right => host.AddComponent<BattleCpuPlayer>(made => made.side = PlayerSide.Enemy),
        PlayerLocation.Left => host.AddComponent<BattlePlayer>(made => made.side = PlayerSide.Player),
        _ => null,
    };

    /// <summary>Called when a battle scene takes over the configuration.</summary>
    public virtual void Grab() { }

    /// <summary>Adds the ids of the crafting materials that the battle can drop.</summary>
    public virtual void GetPossibleItemResources(List<string> target) { }

    /// <summary>Recomputes the stack sizes in modes that generate the player's army.</summary>
    public virtual void RefreshArmy() { }

    /// <summary>Starts the cooperative battle with a clan member.</summary>
    public virtual void StartClanBattle() { }

    /// <summary>Whether the army is weak enough to ask clan members for help.</summary>
    public virtual bool CheckArmyStars() => true;
}
