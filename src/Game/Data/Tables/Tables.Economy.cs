using System.Globalization;

namespace Hexbanner;

public static partial class Tables
{
    /// <summary>The time in seconds until the next task, by the task's step.</summary>
    public static readonly float[] TaskCooldown = [7200, 14400, 28800];

    /// <summary>The diamond price of a creature by rarity: the base price, and the increase for each owned creature.</summary>
    public static readonly float[] StoreUnitCoefBase = [0.2f, 0.4f, 0.8f, 1.5f];
    public static readonly float[] StoreUnitCoefInc = [0.008f, 0.03f, 0.07f, 0.15f];

    /// <summary>Base, multiplier and divisor of an army's estimated strength, by rarity.</summary>
    public static readonly long[,] ArmyStrengthRatio = { { 5, 2, 40 }, { 10, 5, 50 }, { 20, 10, 70 }, { 50, 30, 100 } };

    /// <summary>The wait before a lost battle on the map can be tried again.</summary>
    public static readonly TimeSpan AdventureCooldown = TimeSpan.FromMinutes(20);

    public static readonly string[] WorldMapMusic = ["Music/Theme2"];
    public static readonly string[] CityMusic = ["Music/Theme1"];

    /// <summary>The colours of clan members' names, by role.</summary>
    public static readonly Color[] ClansColorRole =
    [
        new Color32(75, 77, 75), new Color32(212, 85, 0), new Color32(59, 24, 3), new Color32(0, 80, 146),
        new Color32(128, 0, 128),
    ];

    /// <summary>Colours a text: {0} is the colour as six hexadecimal digits.</summary>
    public const string ColorTemplate = "<color=#{0}ff>{1}</color>";

    private static NumberFormatInfo? numberFormat;

    /// <summary>Uses a space as thousands separator.</summary>
    public static NumberFormatInfo NumberFormat => numberFormat ??= MakeNumberFormat();

    /// <summary>An amount of gold or diamonds, such as "128 450".</summary>
    public static string FormatAmount(long amount) => amount.ToString("N0", NumberFormat);

    private static NumberFormatInfo MakeNumberFormat()
    {
        var format = (NumberFormatInfo)CultureInfo.InvariantCulture.NumberFormat.Clone();
        format.NegativeSign = "−";
        format.NumberGroupSeparator = " ";
        format.CurrencyGroupSeparator = " ";
        return format;
    }

    /// <summary>The price in diamonds for skipping a cooldown.</summary>
    public static int GetTimerUnlockCost(int minutes) => Math.Max(1, (int)(minutes * 0.1f + 0.5f));

    public static int GetTimerUnlockCostDuel(int minutes) => Math.Max(1, minutes);

    /// <summary>Slots are displayed from the centre outwards: 50 is the centre, 49 left of it, 51 right of it.</summary>
    public static int GetUnitSlotForDisplayOrder(int order)
    {
        var distance = order - 50;
        return distance >= 0 ? 2 * distance : -2 * distance - 1;
    }
}
