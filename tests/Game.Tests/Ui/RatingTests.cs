/*
 * Tests the popups for ratings, written feedback, legal text, credits and languages. A test opens
 * a popup, taps its controls and then looks at the player's variables, the alert shown or the
 * popup itself. Requests to the server end up in sent, where the test plays the server: it calls
 * Answer or Fail on a request and so decides when and how the popup goes on.
 */
namespace Hexbanner.Tests;

public class RatingTests : PopupTest
{
    /// <summary>
    /// The status sets feedbackShowCounter to 2, which is the number of rating popups
    /// TheRatingRequestIsLimited gets before Open returns null.
    /// </summary>
    public RatingTests() => Player.current.cache.StatusFromJson(
        new JObject { ["vars"] = new JObject { ["feedbackAndroidAvailable"] = true, ["feedbackShowCounter"] = 2 } }, true);

    [Fact]
    public void TheRatingRequestIsLimited()
    {
        Tap(Open<FeedbackPopup>()._feedback2);
        Assert.False(Player.current.variables.Bool("isFeedbacked"));
        Open<FeedbackPopup>();
        // The popup with the poor rating is still found beside the new one, so two popups exist
        // when the third is refused.
        Assert.Equal(2, EngineObject.FindObjectsOfType<FeedbackPopup>().Count);
        Assert.True(Open<FeedbackPopup>() == null);
        Assert.Equal(2, Player.current.variables.Int("feedbackShowCounter"));
    }

    [Fact]
    public void AGoodRatingEndsFurtherRequests()
    {
        Tap(Open<FeedbackPopup>()._feedback5);
        Assert.Equal(Text("FeedbackPopup.Thanks"), TakeAlert());
        Assert.False(FeedbackPopup.IsAvailable());
    }

    [Fact]
    public void FeedbackIsKeptUntilItWasSent()
    {
        var popup = Open<FeedbackTextPopup>();
        Tap(popup.sendButton);
        Assert.Equal(Text("CustomMessagePopup.EnterMsg"), TakeAlert());
        popup.message.text = "Don't";
        Tap(popup.sendButton);
        Assert.Equal(Text("CustomMessagePopup.IncorrectMsg"), TakeAlert());
        popup.message.text = " More dragons, please! ";
        Tap(popup.sendButton);
        Assert.Equal("More dragons, please!", sent.Single().Form.String("body"));
        // A failed request must leave the popup and its text in place, because the next tap sends
        // the same message again as sent[1].
        sent.Single().Request.Fail(new RemoteError("no_host"));
        Assert.Equal(Text("UnitRefill.NoConnection"), TakeAlert());
        Tap(popup.sendButton);
        sent[1].Request.Answer(new JObject());
        RunSeconds(3);
        Assert.True(popup == null && Player.current.variables.Bool("isFeedbacked"));
    }

    [Fact]
    public void TheServersLegalTextReplacesTheBuiltInOne()
    {
        var popup = Open(Templates.Load<LegalPrivacyPopup>("Popups/LegalPrivacyPopup"));
        // The popup stays invisible until the server has replied, so the player doesn't see the
        // text being exchanged.
        Assert.False(popup.isVisible);
        sent.Single().Request.Answer(
            new JObject { ["result"] = new JObject { ["data"] = new JObject { ["text"] = "We know nothing." } } });
        RunSeconds(3);
        Assert.Equal((true, "We know nothing."), (popup.isVisible, popup._text.text));
    }

    [Fact]
    public void CreditNamesAlternate()
    {
        var popup = (CreditsPopup)Open<CreditsPopup>();
        var names = popup._qaContainer!.gameObject.GetComponentsInChildren<QvOpacityController>();
        Assert.Equal([1f, 0f, 0f, 0f], names.Select(name => name.opacity));
        // The opacities are compared exactly, so the extra 0.6 seconds let the change of names
        // finish after the wait.
        RunSeconds(popup._waitTime + 0.6f);
        Assert.Equal([0f, 1f, 0f, 0f], names.Select(name => name.opacity));
    }

    [Fact]
    public void ChangingTheLanguageReturnsToTheLobby()
    {
        Open<LanguagesPopup>();
        var slots = EngineObject.FindObjectsOfType<LanguageSlot>();
        // The first slot's button is disabled, which leaves the second as the one to tap.
        Assert.Equal([false, true], slots.Select(slot => slot.languageTag.IsEnabled));
        Tap(slots[1].languageTag);
        RunSeconds(2);
        Assert.Equal((LocalizationLanguage.Russian, "lobby"), (Localization.currentLocale, Scenes.current));
    }
}
