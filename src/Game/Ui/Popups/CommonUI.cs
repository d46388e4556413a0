/*
 * Gives all screens one palette and the means to reach the shared popups and sprites. Callers go
 * through the static current property, which loads the template registered at the end of the
 * class: a bare game object that carries only this component. The colours are fixed when the
 * component is created, and GetRarenessColor chooses among them by rareness and background.
 */
namespace Hexbanner;

/// <summary>What the whole user interface shares: colours, sprites, and popups that many screens open.</summary>
public sealed partial class CommonUI : Component
{
    /// <summary>
    /// The name has to match the one in the Template attribute below; the result is assumed not to
    /// be null.
    /// </summary>
    public static CommonUI current => Templates.Load<CommonUI>("CommonUI")!;

    /// <summary>
    /// Can be null, so users have to cope with a missing bundle.
    /// </summary>
    public QvSpriteBundle? commonUIBundle => QvSpriteBundle.Load(Kit.Common);

    // For texts on paper; the light variants are for dark backgrounds.
    public Color positiveColor { get; } = Color.Hex("#265C1C");
    public Color negativeColor { get; } = Color.Hex("#94241E");
    public Color positiveLightColor { get; } = Color.Hex("#A6E86F");
    public Color negativeLightColor { get; } = Color.Hex("#FF9C84");
    public Color uiLightColor { get; } = Color.Hex("#FFF4DA");
    public Color uiDarkColor { get; } = Color.Hex("#4A2E2A");
    public Color uiLightGrayColor { get; } = Color.Hex("#C9BFE0");
    public Color uiDarkGrayColor { get; } = Color.Hex("#5A3C2E");
    public Color goldColor { get; } = Color.Hex("#FFD27A");
    public Color diamondsColor { get; } = Color.Hex("#8FE0FF");
    public Color darkDiamondsColor { get; } = Color.Hex("#005092");
    public Color rareColor { get; } = Color.Hex("#8CC6FF");
    /// <summary>
    /// Also the colour of rare names on light backgrounds, where rareColor serves dark ones.
    /// </summary>
    public Color rareRefillColor { get; } = Color.Hex("#1D5088");
    public Color eliteColor { get; } = Color.Hex("#D5A6FA");
    public Color legendaryColor { get; } = Color.Hex("#FFB648");
    public Color orangeColor { get; } = Color.Hex("#F0A52E");
    /// <summary>
    /// Doubles as the colour of legendary names on light backgrounds.
    /// </summary>
    public Color darkOrangeColor { get; } = Color.Hex("#863B05");
    public Color playerFieldColor { get; } = Color.Hex("#2E56A0");
    public Color whiteColor { get; } = Color.white;
    /// <summary>
    /// Same value as uiDarkColor but set separately, so changing one leaves the other.
    /// </summary>
    public Color defaultTextColor { get; } = Color.Hex("#4A2E2A");

    /// <summary>The colour for the name of a creature; null for common ones.</summary>
    public Color? GetRarenessColor(CreatureRareness rareness, bool darkOnLight) => rareness switch
    {
        CreatureRareness.Legend => darkOnLight ? darkOrangeColor : legendaryColor,
        CreatureRareness.Elite => darkOnLight ? Color.Hex("#6E32A0") : eliteColor,
        CreatureRareness.Rare => darkOnLight ? rareRefillColor : rareColor,
        _ => null,
    };

    [Template("CommonUI")]
    private static CommonUI Template() => new GameObject("CommonUI").AddComponent<CommonUI>();
}
