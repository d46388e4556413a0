/*
 * Lets the player write a text and reports it to the server. Send checks the text and locks the
 * popup, then Report waits for the reply behind a loading popup. Success closes the popup and
 * stops further requests for a rating; failure shows a message and unlocks it for another try.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>Sends the player's suggestions to the server.</summary>
public class FeedbackTextPopup : Popup
{
    public QvButtonBase closeButton;
    public QvButtonBase sendButton;
    public InputField message;
    /// <summary>
    /// True from sending until a failure, so that a second tap can't start another report; after
    /// success it stays set.
    /// </summary>
    private bool _locking;

    protected override void OnConfigure()
    {
        closeButton.Tap = CloseHandler;
        sendButton.Tap = _ => Send();
    }

    protected override void OnAppear() => message.ActivateInputField();

    private void Send()
    {
        // The lock is only taken after the text has passed the check, so a rejected text can be
        // corrected and sent.
        if (_locking || !PlayerTextValidation.TryRead(message, out var text))
            return;
        _locking = true;
        StartCoroutine(Report(text));
    }

    private IEnumerator Report(string text)
    {
        // Disposed when the coroutine finishes, on success as well as on failure.
        using var request = Remote.ReportFeedback(text);
        yield return LoadingPopup.WaitFor(request, Localization.GetMessage("Common.Loading"), 0);
        if (request.status == RemoteRequestStatus.OK)
        {
            Player.current.variables[FeedbackPopup.Given] = true;
            Close();
            yield break;
        }
        AlertPopup.Create(Localization.GetMessage("UnitRefill.NoConnection"));
        _locking = false;
    }

    [Template("Popups/FeedbackTextPopup")]
    private static FeedbackTextPopup Template() => Kit.Popup<FeedbackTextPopup>((it, at) =>
    {
        it.closeButton = Kit.Window(at, Localization.GetMessage("FeedbackTextPopup.Title"), 680, 400);
        it.message = Kit.TextArea(at, 0, 38, 580, 200, 400, Localization.GetMessage("FeedbackTextPopup.Placeholder"));
        it.sendButton = Kit.Button(at, Localization.GetMessage("FeedbackTextPopup.Send"), 0, -126, 260, 62, ButtonLook.Main);
    });

    [Example("feedback-text")]
    private static void Show()
    {
        ExampleGround.Show();
        Spawn(Prototype<FeedbackTextPopup>());
    }
}
