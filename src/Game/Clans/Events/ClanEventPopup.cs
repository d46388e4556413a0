/*
 * Turns each entry of hints into a row with an icon and a text. The template builds an empty
 * column and the OK button, and OnConfigure then fills the column, so hints must be set before it
 * runs.
 */
namespace Hexbanner;

/// <summary>Explains how members earn points in the clan event, and what the chest needs.</summary>
public sealed class ClanEventPopup : Popup
{
    private const float IconSize = 52;
    private const float TextWidth = 420;

    public TextButton okButton;
    public Transform lines;

    /// <summary>The lines to show, each with the name of its icon.</summary>
    public List<(string sprite, string text)> hints = [];

    [Template("Popups/ClanEventPopup")]
    private static ClanEventPopup Template() => Kit.Popup<ClanEventPopup>((it, at) =>
    {
        var window = Kit.Window(at, "ClanEventPopup.Title", WindowStyle.Paper, width: 600, hasClose: false);
        it.lines = Kit.Column(window.content, gap: 14, TextAlignment.Left);
        it.okButton = Kit.Button(window.actions, "Common.Ok", ButtonLook.Main);
        // The window has no close button, so the cancel action is tied to this one.
        it.okButton.TriggerOnCancel = true;
    });

    protected override void OnConfigure()
    {
        okButton.Tap = CloseHandler;
        foreach (var (sprite, text) in hints)
        {
            var line = Kit.Row(lines, gap: 14);
            Kit.Sprite(Kit.Cell(line, IconSize, IconSize), "", 0, 0).ShowFitted(FindBundle(sprite), sprite, IconSize);
            Kit.Label(line, text, 0, 0, TextLook.Paper, 21, TextAnchor.MiddleLeft, TextWidth);
        }
    }

    /// <summary>
    /// Tries the common bundle, then Duels, then Shop, and takes the first that loads and has an
    /// animation of that name. Null if none has it.
    /// </summary>
    private static QvSpriteBundle? FindBundle(string sprite) =>
        Array.Find([Kit.Common, "Duels", "Shop"], bundle => QvSpriteBundle.Load(bundle)?.FindAnimation(sprite, out _) == true) is { } found
            ? QvSpriteBundle.Load(found)
            : null;
}
