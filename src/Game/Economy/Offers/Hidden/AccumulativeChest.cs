using System.Globalization;

namespace Hexbanner;

public enum WarriorChestTimer { Unlimited = -1, Monthly = 1 }

/// <summary>The state of the warrior's chest, which collects diamonds, as the server reports it.</summary>
/// <param name="maxFreeDiamonds">The most diamonds that it can hold when it opens for free.</param>
/// <param name="end">When it opens for free, in seconds of <see cref="Time.real"/>.</param>
/// <param name="openFree">Whether it isn't for sale but opens for free at that time.</param>
public sealed record AccumulativeChest(
    int currentDiamonds, int maxDiamonds, int maxFreeDiamonds, double end, bool openFree, JObject? offerData, WarriorChestTimer timer)
{
    public double secondsLeft => end - Time.real;

    public bool isFull => currentDiamonds >= maxDiamonds;

    public static AccumulativeChest Read(JObject? reply) => new(
        reply.Int("currentDiamonds"), reply.Int("maxDiamonds"), reply.Int("maxFreeDiamonds"), Time.real + reply.Int("secondsLeft"),
        reply.Bool("openFree"), reply.Object("offerData"), (WarriorChestTimer)reply.Int("timer", (int)WarriorChestTimer.Unlimited));

    /// <summary>The text without its exclamation mark, unless the chest is full.</summary>
    internal string GetCollectText(string key)
    {
        var text = Localization.GetMessage(key);
        return isFull ? text : text.Replace("!", "");
    }

    internal string GetAmountText(string colourOfFull) => string.Format(
        CultureInfo.InvariantCulture, Tables.ColorTemplate, isFull ? colourOfFull : "adebe8", Math.Min(currentDiamonds, maxDiamonds));
}
