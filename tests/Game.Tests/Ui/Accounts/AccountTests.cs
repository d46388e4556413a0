/*
 * Checks the account popups: registration, password recovery, nickname change, reserve email and
 * the choice of a sign-in. A test opens a popup, fills its fields and taps a button, and the
 * request then appears in sent instead of reaching a server. The test plays the server by calling
 * Answer or Fail on that request, and compares the error text, the alert or the callback that
 * follows. TakeAlert returns the text of the open alert and closes it, which lets the popup go on.
 * Single on sent also proves that nothing was sent twice.
 */
namespace Hexbanner.Tests;

public class AccountTests : PopupTest
{
    /// <summary>
    /// The last part of a domain may have up to 24 letters: the address with 24 passes, the one
    /// with 25 fails. Spaces around an address are ignored, but a line break inside it is refused,
    /// as it would begin a new header in a mail. A blank input has an error of its own.
    /// </summary>
    [Theory]
    [InlineData("a@b.cd", null)]
    [InlineData(" aldwin.the-bold@castle.example ", null)]
    [InlineData("\"al dwin\"@castle.example", null)]
    [InlineData("aldwin@[127.0.0.1]", null)]
    [InlineData("a@b.abcdefghijklmnopqrstuvwx", null)]
    [InlineData("a@b.abcdefghijklmnopqrstuvwxy", "invalid_email")]
    [InlineData("al..dwin@castle.example", "invalid_email")]
    [InlineData("aldwin.@castle.example", "invalid_email")]
    [InlineData("aldwin@castle", "invalid_email")]
    [InlineData("aldwin@castle.example\nBcc: all", "invalid_email")]
    [InlineData("  ", "email_required")]
    public void EmailAddressesAreValidated(string email, string? error) => Assert.Equal(error, AccountRules.FindEmailError(email));

    [Fact]
    public void TheRegistrationFormShowsItsFirstInvalidFieldAndThenTheServersError()
    {
        var popup = OpenRegister();
        // The other fields are empty as well, but the name is checked first. Two letters are too
        // few, and the message names the minimum of 3.
        popup._nameInput.text = "Al";
        Tap(popup._registerButton);
        Assert.Equal(1, popup._errorText.opacity);
        Assert.Contains("3", popup._errorText.text);
        Fill(popup, "Aldwin", "a@b.cd", "dragonfly", "dragonflies");
        Tap(popup._registerButton);
        Assert.Equal(Text("RegisterEmailPopup.PasswordsNotMatch"), popup._errorText.text);
        // Both mistakes were found by the form itself, so no request has gone out.
        Assert.Empty(sent);
        Fill(popup, "Aldwin", "a@b.cd", "dragonfly", "dragonfly");
        Tap(popup._registerButton);
        // Sending hides the old error and locks the button until the reply arrives.
        Assert.Equal((0f, false), (popup._errorText.opacity, popup._registerButton.ShouldReceiveInput));
        // The length in the message comes from the reply, 7, and not from the limit of 3 that the
        // form itself checks.
        sent.Single().Request.Fail(new RemoteError("invalid_name", null, new JObject { ["minNameLength"] = 7 }));
        Run(1);
        Assert.Contains("7", popup._errorText.text);
        Assert.True(popup._registerButton.ShouldReceiveInput);
    }

    [Fact]
    public void EnterSubmitsTheRegistrationOnceAndAConnectionErrorIsShown()
    {
        var popup = OpenRegister();
        Fill(popup, "Aldwin", "a@b.cd", "dragonfly", "dragonfly");
        // The second Enter comes while the first request is still unanswered, and must not send
        // another.
        for (var i = 0; i < 2; i++)
        {
            popup._passwordConfirmationInput.ActivateInputField();
            InputFeed.Type("\n");
            Run(2);
        }
        sent.Single().Request.Fail(new RemoteError("http_error"));
        Run(1);
        // The label has line breaks where the compared text has spaces.
        Assert.Equal(Text("RegisterEmailPopup.NoServer"), popup._errorText.text?.Replace('\n', ' '));
    }

    [Fact]
    public void ASuccessfulRegistrationIsReportedAfterItsAlertIsClosed()
    {
        var popup = OpenRegister();
        var reported = 0;
        popup.onRegister = (_, _) => reported++;
        Fill(popup, "Aldwin", "a@b.cd", "dragonfly", "dragonfly");
        Tap(popup._registerButton);
        Assert.Equal("Aldwin", sent.Single().Form.String("name"));
        sent.Single().Request.Answer(new JObject { ["result"] = new JObject { ["success"] = true } });
        // The callback has to wait for the alert, so that the opener does not go on before the
        // player has read it.
        Assert.Equal(0, reported);
        Assert.Equal(Text("RegisterEmailPopup.RecoverConfirmationCode"), TakeAlert());
        Assert.Equal(1, reported);
        Assert.True(popup == null);
    }

    [Fact]
    public void ARegistrationWithoutASessionIsCancelled()
    {
        var popup = OpenRegister();
        var cancelled = 0;
        popup.onCancel = _ => cancelled++;
        Fill(popup, "Aldwin", "a@b.cd", "dragonfly", "dragonfly");
        Tap(popup._registerButton);
        sent.Single().Request.Fail(new RemoteError("not_authenticated"));
        // Without a session another attempt would be useless, so this error does not return to the
        // form: it shows an alert, calls onCancel and closes the popup.
        Assert.Equal(Text("RegisterEmailPopup.NewGame"), TakeAlert());
        Assert.Equal(1, cancelled);
        Assert.True(popup == null);
    }

    [Fact]
    public void InCheckModeTheRegistrationFormStaysOpenForItsOpener()
    {
        var popup = OpenRegister();
        // In this mode the form reports the reply at once and shows no alert. It stays open with
        // its button locked, so closing it is up to the opener.
        popup.checkMode = true;
        // The status starts as an error, so OK can only come from the callback.
        var status = RemoteRequestStatus.Error;
        popup.onRegister = (_, request) => status = request.status;
        Fill(popup, "Aldwin", "a@b.cd", "dragonfly", "dragonfly");
        Tap(popup._registerButton);
        sent.Single().Request.Answer(new JObject());
        Run(2);
        Assert.Equal(RemoteRequestStatus.OK, status);
        Assert.False(popup._registerButton.ShouldReceiveInput);
    }

    [Fact]
    public void AReplyToAClosedFormIsIgnored()
    {
        var popup = Open<RecoverEmailPasswordPopup>();
        popup.Configure("a@b.cd");
        Tap(popup._recoverButton);
        // The popup is gone before its request is answered. The late reply must not touch it or
        // open an alert.
        popup.Close();
        RunSeconds(1);
        sent.Single().Request.Answer(new JObject());
        RunSeconds(1);
        Assert.Null(EngineObject.FindObjectOfType<AlertPopup>());
    }

    [Fact]
    public void ThePlayerIsShownTheMessageToHisOwnAddress()
    {
        var folder = Directory.CreateTempSubdirectory("hexbanner-mail-");
        // The folder is a static setting, so the finally block clears it again for the tests that
        // follow.
        GameServerConfig.letterFolder = folder.FullName;
        try
        {
            string Write(string name, string receiver, int day)
            {
                var letter = Path.Combine(folder.FullName, name);
                File.WriteAllText(letter, $"To: {receiver}\nA new password, good for one day: dragonfly\n");
                // The file times are set by hand, because two files written in quick succession
                // could carry the same time.
                File.SetLastWriteTimeUtc(letter, new DateTime(2026, 5, day, 0, 0, 0, DateTimeKind.Utc));
                return letter;
            }
            var own = Write("7.txt", "Aldwin@hexbanner.example", day: 1);
            // The letter to the other receiver is newer, so picking the latest file without
            // reading its address would show the wrong one.
            Write("8.txt", "berta@hexbanner.example", day: 2);
            var popup = Open<RecoverEmailPasswordPopup>();
            // The address differs from the letter in its case and has a space in front, and must
            // match all the same.
            popup.Configure(" aldwin@hexbanner.example");
            Tap(popup._recoverButton);
            sent.Single().Request.Answer(new JObject());
            Assert.Equal(Localization.GetMessageFormat("RecoverEmailPasswordPopup.OwnServer", own), TakeAlert());
        }
        finally
        {
            GameServerConfig.letterFolder = null;
            folder.Delete(recursive: true);
        }
    }

    [Fact]
    public void WhoRequestsTooManyPasswordsIsToldHowLongToWait()
    {
        var popup = Open<RecoverEmailPasswordPopup>();
        popup.Configure("a@b.cd");
        Tap(popup._recoverButton);
        var now = Clock.utcNow;
        // availableTime lies 140 seconds after currentTime, which is shown as 2m 20s.
        sent.Single().Request.Fail(new RemoteError(
            "too_often", extra: new JObject { ["currentTime"] = now, ["availableTime"] = now.AddSeconds(140) }));
        Assert.Equal(Localization.GetMessageFormat("AuthenticateEmailPopup.TooOften", "2m 20s"), TakeAlert());
    }

    [Fact]
    public void ADoubleTapSendsANewNicknameOnce()
    {
        var popup = Open<ChangeNicknamePopup>();
        Tap(popup.changeNickButton);
        // An empty name is answered by the form itself. No request goes out, as the Single below
        // confirms.
        Assert.Equal(Text("ChangeNicknamePopup.EnterName"), TakeAlert());
        popup.nickname.ActivateInputField();
        InputFeed.Type("Morgana");
        Run(1);
        // DoTap is called twice with no frame in between, so the lock must take effect within the
        // first call and not at the next update.
        popup.changeNickButton.DoTap();
        popup.changeNickButton.DoTap();
        Assert.Equal("Morgana", sent.Single().Form.String("nickname"));
        sent.Single().Request.Answer(new JObject());
        Assert.Equal(Text("ChangeNicknamePopup.Changed"), TakeAlert());
        // After the change the player's variable change_nickname is 1, and closing the alert has
        // closed the popup too.
        Assert.True(Player.current.variables.Int("change_nickname") == 1 && popup == null);
    }

    [Fact]
    public void AFailedReserveEmailCanBeSentAgain()
    {
        var popup = Open<ReserveEmailPopup>();
        // Opening the popup already counts as showing it, whether or not an address is sent.
        Assert.Equal(1, Player.current.totalReserveShow);
        popup._emailInput.text = "a@b.cd";
        Tap(popup._registerButton);
        sent.Single().Request.Fail(new RemoteError("email_in_use"));
        Assert.Equal(Text("RegisterEmailPopup.EmailOccupied"), TakeAlert());
        // The failure must have unlocked the button and kept the address, or this tap would send
        // nothing and sent[1] would not exist.
        Tap(popup._registerButton);
        sent[1].Request.Answer(new JObject());
        RunSeconds(3);
        Assert.True(popup == null);
        Assert.NotNull(EngineObject.FindObjectOfType<ReserveEmailConfirmationPopup>());
    }

    [Fact]
    public void OnlyTheSignInsOfThisDeviceAreOffered()
    {
        Assert.Equal([RegisterProvider.Email], Offered());
        var plugins = new SamplePlugins();
        // The plugin has to answer the question for its button to appear. The answer itself may be
        // false, as the player need not be logged in there yet.
        plugins["VKManager", "isLoggedIn"] = _ => false;
        plugins["FacebookManager", "isLoggedIn"] = _ => false;
        Assert.Equal([RegisterProvider.Email, RegisterProvider.Vk, RegisterProvider.Fb], Offered());
    }

    /// <summary>The account types by their buttons, from top to bottom.</summary>
    private static IEnumerable<int> Offered()
    {
        var popup = Open<SelectRegTypePopup>();
        // The order in which the components are found need not be the order on the screen, so the
        // buttons are sorted by height, topmost first.
        var offered = popup.center.gameObject.GetComponentsInChildren<QvSpriteButton>()
            .OrderByDescending(button => button.transform.localPosition.Y).Select(button => button.Index).ToList();
        // The popup is closed and given time to disappear, so that the next call starts without
        // it.
        popup.Close();
        RunSeconds(1);
        return offered;
    }

    /// <summary>
    /// The template is named differently from the class, so it is loaded by its path.
    /// </summary>
    private static RegisterEmailPopup OpenRegister() =>
        Open(Templates.Load<RegisterEmailPopup>("Popups/RegisterUserProfilePopup"));

    private static void Fill(RegisterEmailPopup form, string name, string email, string password, string again)
    {
        form._nameInput.text = name;
        form._emailInput.text = email;
        form._passwordInput.text = password;
        form._passwordConfirmationInput.text = again;
    }
}
