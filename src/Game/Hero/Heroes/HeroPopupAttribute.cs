/*
 * Shows one hero attribute as an icon, a name and a value. Add builds the line and leaves its
 * title blank; the owner then calls Refresh to fill in the title and value, and does so again
 * whenever the hero or equipment preset changes.
 */
namespace Hexbanner;

/// <summary>One of the hero's attributes, with a tooltip.</summary>
public sealed class HeroPopupAttribute : Component
{
    public PlayerAttribute attribute;
    public StatLine line;
    public QvButtonBase hintButton;

    /// <summary>
    /// The enum's number is the index into the table, so the table's order has to follow the enum.
    /// </summary>
    private Tables.AttributeInfo rules => Tables.Attributes[(int)attribute];

    public static HeroPopupAttribute Add(Transform parent, PlayerAttribute attribute, float width)
    {
        var line = Kit.StatLine(parent, Tables.Attributes[(int)attribute].Icon, "", width);
        var hint = Kit.TapArea(line.transform, 0, 0, width, 42);
        return line.gameObject.AddComponent<HeroPopupAttribute>(
            it =>
            {
                it.attribute = attribute;
                it.line = line;
                it.hintButton = hint;
            });
    }

    public void Refresh(IPlayerProvider? hero, int equipPreset, bool isUnknown)
    {
        line.title.text = rules.GetLocalizedTitle();
        // The unknown flag wins over a given hero; without it, a null hero reads as 0.
        line.Set(isUnknown ? "???" : Tables.FormatAmount(hero?.GetAttributeValue(attribute, equipPreset) ?? 0));
    }

    public string GetTooltip() => rules.GetLocalizedDescription();
}
