namespace Hexbanner;

/// <summary>Takes a line for every damage, healing and random draw of a battle that two devices compute.</summary>
public abstract class BattleLog
{
    public abstract void Log(JObject entry);
}
