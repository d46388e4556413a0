namespace Hexbanner;

public enum BattleImmediateCommandType { BuyMana }

/// <summary>A command that a side executes immediately while it is still deciding.</summary>
public sealed class BattleImmediateCommand : ICompletable
{
    public BattleImmediateCommandType type { get; private init; }

    /// <summary>The amount of mana to buy.</summary>
    public int intValue { get; private init; }

    public bool IsCompleted { get; private set; }
    public bool IsSuccess { get; private set; }

    public static BattleImmediateCommand BuyMana(int amount) =>
        new() { type = BattleImmediateCommandType.BuyMana, intValue = amount };

    public void Complete(bool success)
    {
        IsSuccess = success;
        IsCompleted = true;
    }

    public void WriteJson(JObject json)
    {
        json["t"] = (int)type;
        json["i"] = intValue;
    }

    /// <summary>Null for unknown commands.</summary>
    public static BattleImmediateCommand? ReadJson(JObject json) =>
        json.Int("t") == (int)BattleImmediateCommandType.BuyMana ? BuyMana(json.Int("i")) : null;
}
