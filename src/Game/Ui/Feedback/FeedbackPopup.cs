/*
 * Asks for one to five stars and acts on the tapped one. OnPreConfigure closes the popup if asking
 * isn't allowed; otherwise OnConfigure sets the handlers and counts the showing. Four or five
 * stars lead to OpenStore, fewer to FeedbackTextPopup, and both ways can set the variable that
 * stops further questions.
 */
namespace Hexbanner;

/// <summary>Asks the player to rate the game. A good rating leads to the store page, a bad one to a feedback form.</summary>
public partial class FeedbackPopup : Popup
{
    /// <summary>
    /// Also set by FeedbackTextPopup, once the server has accepted a text.
    /// </summary>
    internal const string Given = "isFeedbacked";
    private const string Shown = "feedbackShowCounter";

    public QvButtonBase _closeButton;
    public QvButtonBase _feedback1;
    public QvButtonBase _feedback2;
    public QvButtonBase _feedback3;
    public QvButtonBase _feedback4;
    public QvButtonBase _feedback5;

    /// <summary>Depends on the server's settings, and on how often the player was asked before.</summary>
    public static bool IsAvailable()
    {
        var (variables, server) = (Player.current.variables, Player.current.cache.vars);
        // With a server limit of 3, the popup can be shown at counts 0, 1 and 2.
        return !variables.Bool(Given) && variables.Int(Shown) < server.feedbackShowCounter && server.feedbackAndroidAvailable;
    }

    protected override void OnPreConfigure()
    {
        base.OnPreConfigure();
        if (!IsAvailable())
            Close();
    }

    protected override void OnConfigure()
    {
        // A popup that is already done gets no handlers and isn't counted as shown.
        if (_isDone)
            return;
        _closeButton.Tap = CloseHandler;
        // Given isn't set here: a player who leaves the form without sending can be asked again.
        foreach (var button in (QvButtonBase[])[_feedback1, _feedback2, _feedback3])
            button.Tap = _ => Spawn(Prototype<FeedbackTextPopup>());
        foreach (var button in (QvButtonBase[])[_feedback4, _feedback5])
            button.Tap = _ => OpenStore();
        var variables = Player.current.variables;
        // Counts when the popup is shown, so closing it without a rating uses up one attempt too.
        variables[Shown] = variables.Int(Shown) + 1;
    }

    private static void OpenStore()
    {
        Player.current.variables[Given] = true;
        PlatformExtrasManager.LogPushFeedback();
        // The rating counts as given even if the page can't be opened; the player then gets a
        // message of thanks.
        if (!PlatformUtilities.OpenStorePage())
            AlertPopup.Create(Localization.GetMessage("FeedbackPopup.Thanks"));
    }

    [Template("Popups/FeedbackPopup")]
    private static FeedbackPopup Template() => Kit.Popup<FeedbackPopup>((it, at) =>
    {
        it._closeButton = Kit.Window(at, Localization.GetMessage("FeedbackPopup.Title"), 660, 320);
        Kit.Localized(at, "FeedbackPopup.Question", 0, 64, TextLook.Paper, size: 26, wrapWidth: 560);
        // The range runs from -2 to 2, which puts the stars at -212, -106, 0, 106 and 212, the
        // lowest rating on the left.
        QvSpriteButton[] stars = [.. Enumerable.Range(-2, 5).Select(i => Kit.PictureButton(at, "rating_off", i * 106, -58))];
        it._feedback1 = stars[0];
        it._feedback2 = stars[1];
        it._feedback3 = stars[2];
        it._feedback4 = stars[3];
        it._feedback5 = stars[4];
        // StarRow matches stars and lights by index, so both arrays need the same order.
        it.gameObject.AddComponent<StarRow>(row =>
            (row.stars, row.lights) = (stars, [.. stars.Select(star => Kit.Sprite(star.transform, "rating_on", 0, 0))]));
    });

    [Example("feedback")]
    private static void Show()
    {
        ExampleGround.Show();
        // IsAvailable would close the popup without this flag; the counter and the earlier rating
        // are still checked.
        Player.current.cache.StatusFromJson(
            new JObject { ["vars"] = new JObject { ["feedbackAndroidAvailable"] = true } }, update: true);
        Spawn(Prototype<FeedbackPopup>());
    }
}
