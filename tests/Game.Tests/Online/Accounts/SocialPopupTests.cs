/*
 * Drives the account popup and the VK friends popup through their buttons and reads the visible
 * result. Account cases go through Open, which prepares a game with simulated networks and, except
 * for guests, registers it first. The friends case needs no server account: a simulated VK plugin
 * answers its page requests. Frames have to run between clicks, since replies, popups and scene
 * changes take time.
 */
namespace Hexbanner.Tests;

/// <summary>The account popup and the VK friends popup.</summary>
public sealed class SocialPopupTests : OnlineTest
{
    /// <summary>
    /// The simulated networks must be in place before registration, because they supply both the
    /// plugin's token and the server's check of it. A guest skips registration.
    /// </summary>
    private SocialPopup Open(int registration)
    {
        Begin();
        server!.SignInCheck = new SampleNetworks();
        Configure();
        if (registration != RegisterProvider.Guest)
        {
            Finish(RegisterProvider.GetRegisterProvider(registration, false).Register(MakeHost()));
            // Wait until the city is loaded.
            RunSeconds(5);
        }
        var popup = Popup.Spawn(Popup.Prototype<SocialPopup>());
        RunSeconds(2);
        return popup;
    }

    [Fact]
    public void AnAccountDeletionCanBeCancelledBeforeItIsDue()
    {
        var popup = Open(RegisterProvider.Vk);
        Click(popup._deleteButton);
        RunSeconds(2);
        Click(EngineObject.FindObjectOfType<PromptPopup>()!.yesButton);
        RunSeconds(4);
        EngineObject.FindObjectOfType<AlertPopup>()!.Close();
        RunSeconds(3);
        // Confirming the deletion ends the session and leads back to the lobby, so the player must
        // sign in again to cancel it.
        Assert.Equal(("lobby", false), (Scenes.current, player.isOnline));
        Finish(RegisterProvider.GetRegisterProvider(RegisterProvider.Vk, false).QuickLogin(MakeHost(), null));
        // Fourteen days are 1,209,600 seconds; the tolerance of 60 covers the time that passes
        // before the check.
        Assert.Equal(14 * 86400, player.cache.deleteAccountTimer, 60d);
        Scenes.Load("main");
        RunSeconds(5);
        // Entering the main scene with a deletion pending raises this prompt, and yes resets the
        // timer to zero.
        Click(EngineObject.FindObjectOfType<PromptPopup>()!.yesButton);
        RunSeconds(2);
        Assert.Equal(0, player.cache.deleteAccountTimer);
    }

    [Theory]
    [InlineData(RegisterProvider.Guest, true, false, false)]
    [InlineData(RegisterProvider.Vk, false, true, true)]
    [InlineData(RegisterProvider.Google, false, false, true)]
    public void TheAccountPopupShowsTheButtonsOfEachAccountType(int registration, bool canRegister, bool canRename, bool canDelete)
    {
        var popup = Open(registration);
        Assert.Equal((canRegister, canRename, canDelete),
            (popup._registerButton.gameObject.activeSelf, popup._changeNickButton.gameObject.activeSelf, popup._deleteButton.gameObject.activeSelf));
    }

    [Theory]
    [InlineData(4, "0 1 2", "3", false)]
    [InlineData(3, "0 1 2", "0 1 2", false)]
    [InlineData(7, "0 1 2", "3 4 5", true)]
    public void VkFriendsAreShownInPagesOfThree(int count, string first, string second, bool hasMore)
    {
        var plugins = new SamplePlugins();
        plugins["VKManager", "request"] = arguments =>
        {
            var offset = int.Parse(arguments[1].String("offset")!);
            // The clamp cuts the last page short. With 4 friends, offset 3 gives one item, "3";
            // with 3 friends it gives none, and the popup then keeps its first page; with 7 it
            // gives "3 4 5" and one friend remains.
            var items = Enumerable.Range(offset, Math.Clamp(count - offset, 0, 3))
                .Select(i => (JValue)new JObject { ["first_name"] = i.ToString() }).ToJArray();
            var reply = new JObject { ["response"] = new JObject { ["items"] = items } };
            return plugins.Send("QvVKManager", "_QvVKSdk_Request_Callback_A", new JObject { ["data"] = reply.ToJson() });
        };
        MakeHost();
        var popup = Popup.Spawn(Popup.Prototype<VkInvitePopup>());
        RunSeconds(3);
        Assert.Equal(first, Names());
        Assert.False(popup.upButton.IsEnabled);
        Click(popup.downButton);
        RunSeconds(3);
        Assert.Equal((second, hasMore), (Names(), popup.downButton.IsEnabled));

        // Unused slots are faded out rather than removed, so a short page is read by opacity.
        string Names() => string.Join(' ', popup.slots
            .Where(slot => slot.opacityController.opacity > 0).Select(slot => slot.description.text!.Trim()));
    }
}
