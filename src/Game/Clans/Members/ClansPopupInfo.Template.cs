/*
 * Builds the window of the clan rules and supplies the line with two arrows that each rule uses.
 * The template creates three such lines, two labels and two action buttons and leaves their
 * content empty or at a default; the other half of the class fills and wires them when the popup
 * is configured. A ChoiceLine keeps no value of its own: Wire passes steps to its owner, and the
 * owner answers by calling Show with the new text and limits.
 */
namespace Hexbanner;

public sealed partial class ClansPopupInfo
{
    private const float IconSize = 40;
    private const float Width = 560;

    public QvSpriteButton closeButton;
    public ChoiceLine rating, entry, languages;
    public QvSprite entryIcon;
    public QvTextMesh foundedLabel, leaderLabel;
    public QvOpacityController saveNode, adNode;
    public TextButton saveButton, adButton;

    [Template("Popups/ClansPopupInfo")]
    private static ClansPopupInfo Template() => Kit.Popup<ClansPopupInfo>((it, at) =>
    {
        var window = Kit.Window(at, "ClansPopupInfo.Title", WindowStyle.Paper, width: 660);
        it.closeButton = window.close;
        it.entry = ChoiceLine.Add(window.content, "ClansPopupInfo.Entry", Width);
        // Has no picture yet, as it changes with the entry type; Refresh chooses it.
        it.entryIcon = Kit.Sprite(it.entry.transform, "", 0, 0);
        it.rating = ChoiceLine.Add(window.content, "ClansPopupInfo.MinRating", Width);
        Kit.Sprite(it.rating.transform, "medal", 0, 0, IconSize);
        it.languages = ChoiceLine.Add(window.content, "ClansPopupInfo.Language", Width);
        Kit.Sprite(it.languages.transform, "world", 0, 0, 56, "Duels");
        it.foundedLabel = Kit.Text(window.content, "", TextLook.PaperNote, 20);
        it.leaderLabel = Kit.Text(window.content, "", TextLook.PaperError, 20, wrapWidth: Width);
        // The two actions sit in nodes of their own so that each can be hidden through its opacity
        // without the other.
        it.adNode = Kit.Node(Kit.Group(window.actions, "ad"));
        it.adButton = Kit.Button(it.adNode.transform, "ClansPopupInfo.Ad", ButtonLook.Info);
        it.saveNode = Kit.Node(Kit.Group(window.actions, "save"));
        it.saveButton = Kit.Button(it.saveNode.transform, "ClansPopupInfo.SaveButton0", ButtonLook.Main);
    });
}

/// <summary>A line with a value and two arrows that change it in steps.</summary>
public sealed class ChoiceLine : Component
{
    private const float Height = 60;

    public QvTextMesh value;
    public QvSpriteButton less, more;

    public static ChoiceLine Add(Transform parent, string titleKey, float width) =>
        Kit.Cell(parent, width, Height).gameObject.AddComponent<ChoiceLine>(it =>
        {
            var at = it.transform;
            Kit.Inset(at, 0, 0, width, Height - 4);
            // Positions count from the middle of the line. At a width of 560 the title starts at
            // -264 and is fitted into 230, the arrows stand at 50 and 250, and the value between
            // them at 150, fitted into 150.
            var title = Kit.Localized(at, titleKey, 16 - width / 2, 0, TextLook.Paper, 22, TextAnchor.MiddleLeft);
            FitText.Add(title, width / 2 - 50);
            it.less = Kit.PictureButton(at, "page_left", 50, 0, 52);
            it.value = Kit.Label(at, "", width / 4 + 10, 0, TextLook.PaperBold, 22);
            FitText.Add(it.value, width / 2 - 130);
            it.more = Kit.PictureButton(at, "page_right", width / 2 - 30, 0, 52);
        });

    /// <param name="move">Gets -1 or 1.</param>
    public void Wire(Action<int> move, Action changed)
    {
        less.Tap = _ => Move(-1);
        more.Tap = _ => Move(1);

        void Move(int steps)
        {
            // The order matters: changed redraws the line from the value that move has just set.
            move(steps);
            changed();
        }
    }

    /// <summary>Shows the value. The arrows are hidden if the player may not change it.</summary>
    public void Show(string text, bool canChange, bool hasLess, bool hasMore)
    {
        value.text = text;
        foreach (var (arrow, isOpen) in ((QvSpriteButton, bool)[])[(less, hasLess), (more, hasMore)])
        {
            // At the end of the range an arrow is disabled but stays visible; without the right to
            // change, both vanish.
            arrow.IsEnabled = canChange && isOpen;
            arrow.GetComponent<QvSprite>()!.opacity = canChange ? 1 : 0;
        }
    }
}
