namespace Hexbanner.Workbench;

/// <summary>
/// Lets two players take turns on this device: one signs out, and the other signs in. The second one registers before his first game.
/// After each change, the player's state is compared with his own last save.
/// </summary>
internal sealed class TurnTaker(InProcessServer world) : TapPlayer
{
    public const int Players = 2;

    private const int MinutesOfTurn = 10;
    private const string Second = "Bertha";

    private double begun;

    /// <summary>The player to whom the device is handed over; null while one of them plays.</summary>
    private string? next;

    private static Player player => Player.current;

    /// <summary>Whether the players are changing. Nothing may be tapped at random then, because that could begin a third game.</summary>
    public bool isOn => next is not null;

    /// <summary>Call it before every frame, except while an example is shown.</summary>
    public void Watch()
    {
        var isPlaying = MetagameScreen.current != null && player.isOnline;
        if (isPlaying && next is not null && FindAccount(next) == player.userId)
        {
            SoakCoverage.Report("players", next);
            next = null;
            begun = Time.unscaled;
        }
        else if (isPlaying && next is null && Time.unscaled > begun + MinutesOfTurn * 60 && FindAccount(Registering.Name) is { } first)
            next = player.userId == first ? Second : Registering.Name;
        // The game was killed when one had left, and the other had not come yet.
        else if (next is null && LobbyScreen.current is { panel1.opacity: > 0 } && FindAccount(Registering.Name) is not null)
            next = Registering.Name;
    }

    protected override Vector2? FindWayOn()
    {
        if (MetagameScreen.current is { controlsLocked: false } screen)
            return PixelOf(((screen as CityScreen)?.topBars ?? ((WorldMap)screen).topBars).settingsButton.transform);
        if (LobbyScreen.current is not { } lobby)
            return base.FindWayOn();
        var button = lobby.panel1.opacity > 0 ? lobby.playAsVK : lobby.panel2.opacity > 0 ? lobby.play
            : lobby.nameText.text == next ? lobby.continuee : lobby.contLogout;
        return PixelOf(button.transform);
    }

    protected override Vector2? FindPopupButton()
    {
        QvButtonBase? button = FindTopPopup() switch
        {
            SettingsPopup settings => settings._profileButton,
            PromptPopup question when LobbyScreen.current != null => question.yesButton,
            SelectRegTypePopup ways => Registering.FindEmail(ways),
            AuthenticateEmailPopup form => Fill(form),
            RegisterEmailPopup form => Fill(form),
            _ => null,
        };
        return button == null ? base.FindPopupButton() : button.ShouldReceiveInput ? PixelOf(button.transform) : null;
    }

    private QvSpriteButton Fill(AuthenticateEmailPopup form)
    {
        if (FindAccount(next!) is null)
            return form.registerButton;
        form._emailInput.text = AddressOf(next!);
        form._passwordInput.text = Registering.Password;
        return form.loginButton;
    }

    private QvSpriteButton Fill(RegisterEmailPopup form)
    {
        form._nameInput.text = next!;
        form._emailInput.text = AddressOf(next!);
        form._passwordInput.text = form._passwordConfirmationInput.text = Registering.Password;
        return form._registerButton;
    }

    private static string AddressOf(string name) => $"{name.ToLowerInvariant()}@hexbanner.example";

    /// <summary>The number of a player's registered account.</summary>
    private long? FindAccount(string name) =>
        world.database.Number("select account from email_login where email = ?1", AddressOf(name)) is not 0 and var account ? account : null;
}
