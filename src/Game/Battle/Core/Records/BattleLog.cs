namespace Hexbanner;

/// <summary>
/// Receives a line for every damage, healing and random number of a battle that two devices compute in parallel.
/// </summary>
public abstract class BattleLog
{
    public abstract void Log(JObject entry);
}
