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

    /// <summary>The place on the map and its event that started the battle, or null.</summary>
    public string? nodeName;
    public string? eventName;

    public bool isCoopBattle;
    public int storyFuryPercent;
    public float storyFuryTimer;

    /// <summary>The arena.</summary>
    public string scene = "battle";

    public virtual bool isAutoBattleAllowed => false;
    public virtual bool isAiBattleAllowed => false;
    public virtual bool disableTasks => false;
    public virtual bool coopOnly => false;
    public virtual bool teamBattle => false;
    public virtual int GetPreset() => -1;

    /// <summary>"PvE", "PvP" or null.</summary>
    public abstract string? category { get; }

    public virtual void Dispose() { }

    public virtual bool GetPlayerSlot(int index, out BattleSlotConfiguration slot, out int outerMorale) =>
        throw new NotImplementedException();

    public abstract bool GetEnemySlot(int index, out BattleSlotConfiguration slot, out int outerMorale);

    public virtual bool GetAllySlot(int index, out BattleSlotConfiguration slot) => throw new NotImplementedException();

    public virtual bool GetEnemyAllySlot(int index, out BattleSlotConfiguration slot) =>
        throw new NotImplementedException();

    /// <summary>The scene comes alive: scripts and a seeded random source are installed here.</summary>
    public virtual void AwakeBattleScene(BattleScene scene) => throw new NotImplementedException();

    public virtual void BattleStart(BattleScene scene) { }
    public virtual void BattleEnd(BattleScene scene, bool win) { }

    /// <summary>Fills in <see cref="BattleResult"/>.</summary>
    public virtual void ConfigureBattleResult(BattleScene scene) => throw new NotImplementedException();

    /// <summary>The mode's own side for a place, added to the host; null leaves it to the arena.</summary>
    public virtual BattlePlayerBase? CreateBattlePlayer(PlayerLocation location, GameObject host) =>
        throw new NotImplementedException();

    public virtual void Grab() { }
}
