/*
 * Builds the rich-text labels of creatures for the screens: the stack amount against what the
 * current equipment preset lets the player lead, and names coloured by rareness.
 */
namespace Hexbanner;

public sealed partial class CreatureMetadata
{
    /// <summary>The amount, and the maximum that the player can lead.</summary>
    public string GetAmountLabel(int amount, string positiveColor, string neutralColor, bool showPlus)
    {
        var max = GetMaxCreatures(Player.current.currentEquipPreset);
        var isFull = amount >= max;
        // An excess is hidden unless showPlus is set: 120 of 100 reads 100/100, or 120/100 with
        // it.
        var shown = Utilities.FormatK(isFull && !showPlus ? max : amount, 1000, 2);
        return $"<color={(isFull ? positiveColor : neutralColor)}>{shown}</color>/{Utilities.FormatK(max, 1000, 2)}";
    }

    /// <summary>
    /// Without a colour for the rareness, the text comes back unpainted.
    /// </summary>
    public static string ColorRarenessText(CreatureRareness rareness, string text) =>
        CommonUI.current.GetRarenessColor(rareness, false) is { } color ? Utilities.Paint(color, text) : text;

    public static string GetRarenessLabel(CreatureRareness rareness) =>
        ColorRarenessText(rareness, Localization.GetMessage(RarenessLabels[(int)rareness]));
}
