/*
 * Lets the player pick one of three matching modes and hands the choice to the opener. The opener
 * sets goldFactor, chosen and onPick right after spawning, and OnConfigure then uses the first two
 * for the note and the highlighted button. A tap runs Pick, which reports the mode and closes the
 * popup; the close button reports nothing.
 */
namespace Hexbanner;

/// <summary>Asks how often the player wants to meet others live.</summary>
public sealed class Duels2PopupPvpSettings : Popup
{
    private const float ChoiceWidth = 500;

    public QvSpriteButton closeButton;
    public TextButton onlyButton, oftenButton, rarelyButton;
    public QvTextMesh note;

    /// <summary>The gold of live duels, as a multiple of what other duels pay.</summary>
    public float goldFactor = 1;

    /// <summary>What the player has chosen before; its button is highlighted.</summary>
    public DuelsMatchingMode chosen;

    public Action<DuelsMatchingMode>? onPick;

    [Template("Popups/Duels2PopupPvpSettings")]
    private static Duels2PopupPvpSettings Template() => Kit.Popup<Duels2PopupPvpSettings>((it, at) =>
    {
        var window = Kit.Window(at, "Duels2PopupPvpSettings.Title", WindowStyle.Paper, 620);
        it.closeButton = window.close;
        it.note = Kit.Text(window.content, "Duels2PopupPvpSettings.Note", TextLook.Paper, 24, wrapWidth: 520);
        Kit.Cell(window.content, 1, 4);
        var choices = Kit.Column(window.content, gap: 18);
        it.onlyButton = AddChoice(choices, "Duels2PopupPvpSettings.Only");
        it.oftenButton = AddChoice(choices, "Duels2PopupPvpSettings.Often");
        it.rarelyButton = AddChoice(choices, "Duels2PopupPvpSettings.Rarely");
    });

    private static TextButton AddChoice(Transform column, string key)
    {
        var button = Kit.Button(column, key, ButtonLook.Info);
        // One width for the three buttons, whatever the length of their texts.
        button.smallestWidth = ChoiceWidth;
        return button;
    }

    [Example("duels-settings")]
    private static void Show()
    {
        ExampleGround.Show();
        // A factor of 1.5 shows the note with numbers, in its form for fractions.
        Spawn(Prototype<Duels2PopupPvpSettings>()).goldFactor = 1.5f;
    }

    protected override void OnConfigure()
    {
        // With a factor of 1 there is no bonus to tell of, and the text from the template stays.
        if (goldFactor != 1)
            note.text = Localization.GetMessageFormat("Duels2Popup.PvpSettingsNote", DescribeFactor(), DescribeTimes());
        closeButton.Tap = CloseHandler;
        Offer(onlyButton, DuelsMatchingMode.OnlineOnly);
        Offer(oftenButton, DuelsMatchingMode.OnlineOften);
        Offer(rarelyButton, DuelsMatchingMode.OnlineRarely);
    }

    private void Offer(TextButton button, DuelsMatchingMode mode)
    {
        button.look = mode == chosen ? ButtonLook.Main : ButtonLook.Info;
        button.Tap = _ => Pick(mode);
    }

    /// <summary>
    /// True for 2, false for 1.5.
    /// </summary>
    private bool isWhole => goldFactor == MathF.Floor(goldFactor);

    private string DescribeFactor() => Utilities.FormatDecimal(goldFactor);

    /// <summary>
    /// For 3, Decline picks among the three forms of the word; 1.5 has no whole count to go by and
    /// takes the second form.
    /// </summary>
    private string DescribeTimes()
    {
        var few = Localization.GetMessage("Common.Once2");
        return isWhole
            ? QvText.Decline((int)goldFactor, Localization.GetMessage("Common.Once"), few, Localization.GetMessage("Common.OnceMany"))
            : few;
    }

    private void Pick(DuelsMatchingMode mode)
    {
        // Must come before Close, because OnClose drops the callback.
        onPick?.Invoke(mode);
        Close();
    }

    protected override void OnClose() => onPick = null;
}
