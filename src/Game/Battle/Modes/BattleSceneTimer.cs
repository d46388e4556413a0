namespace Hexbanner;

/// <summary>The clock of a turn in live battles.</summary>
public partial class BattleSceneTimer : Component
{
    public bool isPlayer;
    public PlayerSide side;
    public float enemyTimer;
    public float playerTimer;
    public int currentRound;
    public Tables.TurnTimeData turnTime = Tables.TurnTime;
    public QvSprite? enemyTurn;
    public QvSprite? playerTurn;

    /// <summary>Turns that ran out one after the other.</summary>
    public int defenseCount;

    /// <summary>The clock is shown and has run out.</summary>
    public bool isOver => false;

    /// <summary>The seconds for a new turn, from those left over.</summary>
    public float Increment(float time) => time;

    public void Tick() { }
    public void StopTick() { }
}
