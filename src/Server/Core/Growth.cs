namespace Hexbanner.Server;

/// <summary>Amounts that grow with the player's level, so that they always correspond to the same playing time.</summary>
internal static class Growth
{
    /// <summary>Reads an amount: a plain number, or {"goldUnits": n} for n times the gold of about one battle.</summary>
    public static JValue? Resolve(Call call, JValue? value) =>
        value is JObject rule && rule.Value("goldUnits") is { } units ? Gold(call, units.Double()) : value;

    /// <summary>The leadership of a typical full stack at a level.</summary>
    public static double StackLeadership(int level) => 150 + 50 * level;

    public static int Gold(Call call, double units)
    {
        var rule = call.Server.Rules["status"].Object("goldUnit");
        var step = rule.Int("roundTo", 1);
        var gold = units * (rule.Double("base") + rule.Double("perLevel") * call.Account.Level);
        return (int)Math.Round(gold / step) * step;
    }
}
