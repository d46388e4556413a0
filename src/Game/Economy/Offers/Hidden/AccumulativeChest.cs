using System.Globalization;

namespace Hexbanner;

public enum WarriorChestTimer { Unlimited = -1, Monthly = 1 }

/// <summary>The player's savings in the warrior's chest, as the server tells them.</summary>
/// <param name="maxFreeDiamonds">The most that it holds when it opens by itself.</param>
/// <param name="end">When it opens by itself, by <see cref="Time.unscaled"/>.</param>
/// <param name="openFree">It isn't for sale, but opens by itself.</param>
public sealed record AccumulativeChest(
    int currentDiamonds, int maxDiamonds, int maxFreeDiamonds, double end, bool openFree, JObject? offerData, WarriorChestTimer timer)
{
    public double secondsLeft => end - Time.unscaled;

    public bool isFull => currentDiamonds >= maxDiamonds;

    public static AccumulativeChest Read(JObject? reply) => new(
        reply.Int("currentDiamonds"), reply.Int("maxDiamonds"), reply.Int("maxFreeDiamonds"), Time.unscaled + reply.Int("secondsLeft"),
        reply.Bool("openFree"), reply.Object("offerData"), (WarriorChestTimer)reply.Int("timer", (int)WarriorChestTimer.Unlimited));

    /// <summary>Only a full chest is worth a shout.</summary>
    internal string GetCollectText(string key)
    {
        var text = Localization.GetMessage(key);
        return isFull ? text : text.Replace("!", "");
    }

    internal string GetAmountText(string colourOfFull) => string.Format(
        CultureInfo.InvariantCulture, Tables.ColorTemplate, isFull ? colourOfFull : "adebe8", Math.Min(currentDiamonds, maxDiamonds));
}
