/*
 * Asks for a new player name and sends it to the server. OnConfigure prefills the field and wires
 * the buttons, and Change checks the input before it starts the coroutine Send. Two flags steer
 * this: _changedInputField records that the player has typed, and _locking holds off a second
 * request while one is under way. A success is recorded in the player's variables and closes the
 * form; a failure shows an alert and leaves the form open for another try.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>The form for changing the player name, which is possible once.</summary>
public partial class ChangeNicknamePopup : Popup
{
    public QvButtonBase closeButton;
    public QvButtonBase changeNickButton;
    public InputField nickname;
    private Routine? changing;
    private bool _changedInputField;
    private bool _locking;

    public void OnInputFieldChange(string text) => _changedInputField = true;

    protected override void OnConfigure()
    {
        closeButton.Tap = CloseHandler;
        changeNickButton.Tap = _ => Change();
        // A name with a typo is only corrected.
        nickname.text = Player.current.cache.name ?? Localization.GetMessage("ChangeNicknamePopup.Name");
        // Attached after the text is prefilled, so that the prefilled name doesn't count as
        // typing.
        nickname.onValueChanged = OnInputFieldChange;
        nickname.onSubmit = Change;
    }

    protected override void OnAppear() => nickname.ActivateInputField();

    protected override void OnDestroyed()
    {
        // Ends a request coroutine that still waits, since it would go on to use the form after
        // the reply.
        StopCoroutine(changing);
        base.OnDestroyed();
    }

    private void Change()
    {
        // Enter and the button both lead here, so a second press during a request is dropped.
        if (_locking)
            return;
        var name = nickname.text.Trim();
        // The name is trimmed first, so "   " counts as empty. An untouched prefilled name is
        // refused with the same message, even if it is a valid name.
        if (name == "" || !_changedInputField)
            AlertPopup.Create(Localization.GetMessage("ChangeNicknamePopup.EnterName"));
        else if (!AccountRules.IsName(name))
            AlertPopup.Create(AccountRules.ExplainName());
        else
        {
            _locking = true;
            changing = StartCoroutine(Send(name));
        }
    }

    private IEnumerator Send(string name)
    {
        using var request = Remote.ChangeNickname(name);
        yield return LoadingPopup.WaitFor(request, Localization.GetMessage("NodeEventCooldownPopup.Wait") + "...", waitTime: 0.5f);
        if (request.status == RemoteRequestStatus.OK)
        {
            Player.current.variables["change_nickname"] = 1;
            Player.current.Save(false);
            Close(Localization.GetMessage("ChangeNicknamePopup.Changed"));
            yield break;
        }
        AlertPopup.Create(request.error?.code switch
        {
            "invalid_name" => AccountRules.ExplainName(request.error.extra),
            "name_exists" => Localization.GetMessage("ChangeNicknamePopup.AlreadyExist"),
            _ => Localization.GetMessage("ChangeNicknamePopup.Unavailable"),
        });
        // Reached after a failure alone: a success leaves the lock set while the form closes.
        _locking = false;
    }

    [Template("Popups/ChangeNicknamePopup")]
    private static ChangeNicknamePopup Template() => Kit.Popup<ChangeNicknamePopup>((it, at) =>
    {
        it.closeButton = Kit.Window(at, Localization.GetMessage("ChangeNicknamePopup.Title"), width: 600, height: 330);
        Kit.Label(
            at, Localization.GetMessageFormat("ChangeNicknamePopup.Once", AccountRules.MaxNameLength), 0, 84, TextLook.PaperNote, 22, wrapWidth: 520);
        it.nickname = Kit.TextField(at, "", 0, 8, width: 460, maxLength: AccountRules.MaxNameLength);
        it.changeNickButton = Kit.Button(
            at, Localization.GetMessage("ChangeNicknamePopup.Change"), 0, -90, 260, 62, ButtonLook.Main);
    });

    [Example("nickname")]
    private static void Show()
    {
        ExampleGround.Show();
        Spawn(Prototype<ChangeNicknamePopup>());
    }
}
