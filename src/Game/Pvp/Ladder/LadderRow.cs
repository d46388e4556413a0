/*
 * Draws one player of a ranking: place and name, clan, and the ranked value. Add builds the labels
 * and tap areas once, and DuelsTopPopup then calls Show or Clear on the same row for each page.
 * Both therefore have to set the opacity and both buttons, whatever the row held before. The popup
 * assigns the tap handlers itself.
 */
namespace Hexbanner;

/// <summary>A row of the ladder. Taps on the names open the player's profile and his clan's page.</summary>
public sealed class LadderRow : Component
{
    public const float Width = 690, Height = 48;

    private const float NameWidth = 320, ClanWidth = 210;

    public QvOpacityController node;
    public QvTextMesh playerName, clanName, feature;
    public QvButton playerInfoButton, infoButton;

    public static LadderRow Add(Transform at, float y) => Kit.Group(at, "player", 0, y).gameObject.AddComponent<LadderRow>(it =>
    {
        // Measured from the row's centre, this is 30 + 320 - 345 = 5. The name runs from -331 to
        // at most -11 and the clan from 5 to 215, so neither the texts nor their tap areas
        // overlap.
        const float ClanAt = 30 + NameWidth - Width / 2;
        it.node = Kit.Node(it.transform);
        var row = it.transform;
        Kit.Inset(row, 0, 0, Width, Height - 4);
        it.playerName = Kit.Label(row, "", 14 - Width / 2, 0, TextLook.PaperBold, 22, TextAnchor.MiddleLeft);
        it.clanName = Kit.Label(row, "", ClanAt, 0, TextLook.Paper, 20, TextAnchor.MiddleLeft);
        it.feature = Kit.Label(row, "", Width / 2 - 16, 0, TextLook.PaperBold, 22, TextAnchor.MiddleRight);
        it.playerInfoButton = Kit.TapArea(row, (NameWidth - Width) / 2 + 10, 0, NameWidth, Height);
        it.infoButton = Kit.TapArea(row, ClanAt + ClanWidth / 2, 0, ClanWidth, Height);
    });

    public void Clear()
    {
        // Opacity only hides the row, so the buttons are disabled as well to keep an empty row
        // from opening the last player's pages.
        node.opacity = 0;
        playerInfoButton.IsEnabled = false;
        infoButton.IsEnabled = false;
    }

    public void Show(string place, DuelsTopPopup.PlayerInfo player)
    {
        node.opacity = 1;
        Fit(playerName, $"{place}. {player.name.EscapeMarkup()}", NameWidth);
        Fit(clanName, player.clanName?.EscapeMarkup() ?? "-", ClanWidth);
        feature.text = Tables.FormatAmount(player.feature);
        // The row that AddYourselftoTop inserts has id 0, so the player cannot open his own
        // profile from it.
        playerInfoButton.IsEnabled = player.id > 0;
        infoButton.IsEnabled = player.clanId > 0;
        // Set in both cases, or a reused row would keep the highlight after the player's own row
        // has moved off it.
        playerName.color = player.isSelf ? CommonUI.current.positiveColor : TextLook.PaperBold.ink;
        clanName.color = player.isSelf ? CommonUI.current.positiveColor : TextLook.Paper.ink;
        feature.color = playerName.color;
    }

    private static void Fit(QvTextMesh label, string text, float width)
    {
        label.text = text;
        Utilities.ScaleTextWidth(label, width);
    }
}
