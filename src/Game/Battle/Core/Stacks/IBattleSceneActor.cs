namespace Hexbanner;

public enum BattleSceneActorType { Creature, InstantCreature }

/// <summary>Something that takes turns: an entry of the initiative line.</summary>
public interface IBattleSceneActor
{
    string name { get; }
    BattlePlayerBase? startPlayer { get; }
    BattlePlayerBase? player { get; }

    // The sort keys of the turn order, the most important first. Higher initiative and speed act first; lower power and random
    // number act first.
    int initiative { get; }
    int speedOrder { get; }
    int powerOrder { get; }
    int randomOrder { get; }

    /// <summary>Acts after all entries that don't wait.</summary>
    bool isWaitingOrder { get; }

    BattleSceneActorType type { get; }

    /// <summary>The entry has to be removed from the line.</summary>
    bool expired { get; }

    /// <summary>Can join the current round even when others can't.</summary>
    bool isPhantom { get; }

    void StartTurn();
    void FinishTurn();
}
