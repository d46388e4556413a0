/*
 * Lists the available account providers as a column of buttons and hands the chosen one to the
 * opener. OnConfigure creates the buttons through the template's functions, and Select stores the
 * choice in provider, calls onResult and closes the popup. The opener has to set type before the
 * popup is configured, since it decides the title and which providers are left out.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>
/// Register leaves out the providers that GameConfig prohibits for it and changes the title;
/// NewGame lists all that are available.
/// </summary>
public enum RegType { NewGame, Register }

public enum SNPopupResult { Unknown, Vk, Email, Fb }

/// <summary>Lets the player choose an account provider to sign in with.</summary>
public partial class SelectRegTypePopup : Popup
{
    private const int Apple = 4;

    /// <summary>From this number of providers on, the buttons are placed closer together.</summary>
    private const int ManyProviders = 4;

    public QvButtonBase _closeButton;

    /// <summary>Creates a provider's button in a parent. Apple's has a different look.</summary>
    public Func<Transform, ProviderButton> _vkButton;
    public Func<Transform, ProviderButton> _appleWayButton;

    public Transform center;
    public QvTextMesh title;
    public RegType type;
    public RegisterProvider? provider;
    public SNPopupResult result;
    public Action<SelectRegTypePopup>? onResult;

    /// <summary>Runs until the popup is destroyed, because a choice only sets <see cref="provider"/>. For coroutines to yield.</summary>
    public Routine WaitForResult() => StartCoroutine(WaitWhileUnknown());

    protected override void OnOpen() => result = SNPopupResult.Unknown;

    protected override void OnConfigure()
    {
        _closeButton.Tap = CloseHandler;
        title.text = Localization.GetMessage(
            type == RegType.Register ? "SocialPopup.ContentRegisterText0" : "SelectRegTypePopup.EnterGame");
        var count = RegisterProvider.GetCountAvailableProvider();
        var isTight = count >= ManyProviders;
        // The height of the first button; the division drops the remainder. Three providers give
        // 30 * 1 + 35 * 2 = 100, so the buttons stand at 100, 0 and -100. Four give 20 * 1 + 35 *
        // 3 = 125 and, in steps of 90, end at -145.
        var y = (isTight ? 20f : 30) * ((count - 1) / 2) + 35 * (count - 1);
        for (var i = 0; i < count; i++)
        {
            var id = RegisterProvider.GetIdAvailableProvider(i);
            // A provider left out leaves no gap, because y moves on only after a button was added.
            if (type == RegType.Register && GameConfig.prohibitedRegisterProvider?.Contains(id) == true)
                continue;
            AddButton(id, y);
            y -= isTight ? 90 : 100;
        }
    }

    private void AddButton(int id, float y)
    {
        var (button, label, logo) = (id == Apple ? _appleWayButton : _vkButton)(center);
        button.transform.localPosition = new Vector3(0, y, 0);
        RegisterProvider.SetLabel(label, id);
        logo.Play(id == Apple ? "apple2" : RegisterProvider.GetIcon(id));
        // Carries the provider's id to Select, which all the buttons share.
        button.Index = id;
        button.Tap = Select;
    }

    private void Select(QvButtonBase chosen)
    {
        var picked = RegisterProvider.GetRegisterProvider(chosen.Index, false);
        // The popup stays open, so that the player can choose another provider.
        if (!picked.CheckAvailable())
            return;
        provider = picked;
        var report = onResult;
        // Cleared before the call, so that a second tap before the popup is gone doesn't report
        // again. The provider is already set, because the handler reads it from the popup.
        onResult = null;
        report?.Invoke(this);
        Close();
    }

    private IEnumerator WaitWhileUnknown()
    {
        while (result == SNPopupResult.Unknown)
            yield return null;
    }
}

/// <summary>
/// The parts of a new button that AddButton fills in. It takes them apart by position, so their
/// order matters.
/// </summary>
public sealed record ProviderButton(QvButtonBase button, QvTextMesh label, QvSprite logo);
