/*
 * Shows the lines that SeasonBonuses makes for the current season, or a classic-mode text when it
 * returns null. The text is built once, during configuration, from the current player's cache.
 * SeasonSample fills that cache for the examples here and in the reward popup.
 */
namespace Hexbanner;

/// <summary>Lists the bonuses that creatures have in this season's duels.</summary>
public sealed class ReferencePopup : Popup
{
    public QvSpriteButton closeButton;
    public QvTextMesh bonusLabel;

    [Template("Popups/ReferencePopup")]
    private static ReferencePopup Template() => Kit.Popup<ReferencePopup>((it, at) =>
    {
        var window = Kit.Window(at, "ReferencePopup.Title", WindowStyle.Paper, 720);
        it.closeButton = window.close;
        it.bonusLabel = Kit.Text(window.content, "", TextLook.Paper, 25, wrapWidth: 620);
    });

    [Example("season-bonus")]
    private static void Show()
    {
        ExampleGround.Show();
        SeasonSample.Open();
        Spawn(Prototype<ReferencePopup>());
    }

    protected override void OnConfigure()
    {
        closeButton.Tap = CloseHandler;
        bonusLabel.text = SeasonBonuses.Describe() is { } lines
            ? string.Join('\n', lines.Prepend(Localization.GetMessage("ReferencePopup.SeasonBonus")))
            : Localization.GetMessage("ReferencePopup.ClassicMode");
    }
}

/// <summary>A season with all kinds of bonuses, for examples.</summary>
internal static class SeasonSample
{
    /// <summary>
    /// Loads one bonus for each PvpEffectType into the current player's cache, so all the wordings
    /// of SeasonBonuses can be checked. The type and attr numbers follow the enums' order: type 3
    /// with attr 1 and factor 0.15 is +15% health for a list of creatures.
    /// </summary>
    public static void Open()
    {
        SampleGame.Open(Player.current);
        Player.current.cache.StatusFromJson((JObject)JValue.FromJson("""
            {"vars": {"currentSeason": 12, "seasonBonus": [
                {"type": 2, "attr": 1, "factor": 0.1, "faction": 1, "minLevel": 1, "maxLevel": 5},
                {"type": 0, "attr": 0, "factor": 0.08, "class": 0, "minLevel": 1, "maxLevel": 3},
                {"type": 3, "attr": 1, "factor": 0.15, "id": ["Wulf", "WulfSnow", "WulfDire", "WulfLeader"]},
                {"type": 1, "attr": 0, "factor": 0.25, "id": "Peasant"}]}}
            """)!, update: true);
    }
}
