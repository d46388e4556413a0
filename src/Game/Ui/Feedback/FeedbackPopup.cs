namespace Hexbanner;

/// <summary>Asks how the player likes the game. Who does is sent to the store, everybody else is asked why not.</summary>
public partial class FeedbackPopup : Popup
{
    internal const string Given = "isFeedbacked";
    private const string Shown = "feedbackShowCounter";

    public QvButtonBase _closeButton;
    public QvButtonBase _feedback1;
    public QvButtonBase _feedback2;
    public QvButtonBase _feedback3;
    public QvButtonBase _feedback4;
    public QvButtonBase _feedback5;

    /// <summary>The server offers it, and the player has neither answered nor been asked too often.</summary>
    public static bool IsAvailable()
    {
        var (variables, server) = (Player.current.variables, Player.current.cache.vars);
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
        if (_isDone)
            return;
        _closeButton.Tap = CloseHandler;
        foreach (var button in (QvButtonBase[])[_feedback1, _feedback2, _feedback3])
            button.Tap = _ => Spawn(Prototype<FeedbackTextPopup>());
        foreach (var button in (QvButtonBase[])[_feedback4, _feedback5])
            button.Tap = _ => OpenStore();
        var variables = Player.current.variables;
        variables[Shown] = variables.Int(Shown) + 1;
    }

    private static void OpenStore()
    {
        Player.current.variables[Given] = true;
        PlatformExtrasManager.LogPushFeedback();
        if (!PlatformUtilities.OpenStorePage())
            AlertPopup.Create(Localization.GetMessage("FeedbackPopup.Thanks"));
    }

    [Template("Popups/FeedbackPopup")]
    private static FeedbackPopup Template() => Kit.Popup<FeedbackPopup>((it, at) =>
    {
        it._closeButton = Kit.Window(at, Localization.GetMessage("FeedbackPopup.Title"), 760, 300);
        Kit.Localized(at, "FeedbackPopup.Question", 0, 54, TextLook.Paper, 26, wrapWidth: 660);
        (it._feedback1, it._feedback2, it._feedback3, it._feedback4, it._feedback5) =
            (Rating(at, 1), Rating(at, 2), Rating(at, 3), Rating(at, 4), Rating(at, 5));
    });

    private static QvSpriteButton Rating(Transform at, int stars)
    {
        var button = Kit.Button(at, "", (stars - 3) * 134, -56, 124, 64, ButtonLook.Info);
        Kit.Picture(button.transform.GetChild(0), "star_" + stars, 0, 0, 100);
        return button;
    }

    [Example("feedback")]
    private static void Show()
    {
        ExampleGround.Show();
        Player.current.cache.StatusFromJson(
            new JObject { ["vars"] = new JObject { ["feedbackAndroidAvailable"] = true } }, update: true);
        Spawn(Prototype<FeedbackPopup>());
    }
}
