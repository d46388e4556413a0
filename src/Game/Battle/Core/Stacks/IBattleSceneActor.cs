namespace Hexbanner;

public enum BattleSceneActorType { Creature, InstantCreature }

/// <summary>Something that takes turns: an entry of the initiative line.</summary>
public interface IBattleSceneActor
{
    string name { get; }
    BattlePlayerBase? startPlayer { get; }
    BattlePlayerBase? player { get; }

    // The keys of the order, the first the most important. Higher initiative and speed act first,
    // lower power and random number too.
    int initiative { get; }
    int speedOrder { get; }
    int powerOrder { get; }
    int randomOrder { get; }

    /// <summary>Acts after everybody who doesn't wait.</summary>
    bool isWaitingOrder { get; }

    BattleSceneActorType type { get; }

    /// <summary>The entry is to leave the line.</summary>
    bool expired { get; }

    /// <summary>Joins the running round even where others are refused.</summary>
    bool isPhantom { get; }

    void StartTurn();
    void FinishTurn();
}
