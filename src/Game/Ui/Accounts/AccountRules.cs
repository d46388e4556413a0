using System.Text.RegularExpressions;

namespace Hexbanner;

/// <summary>Input validation of the account forms.</summary>
internal static partial class AccountRules
{
    public const int MaxNameLength = 20;

    [GeneratedRegex(@"^[\w ]*\z")]
    private static partial Regex Name();

    [GeneratedRegex(@"^[ -~]*\z")]
    private static partial Regex Password();

    /// <summary>Matches an e-mail address with a quoted or plain local part, and an IP address or a host name.</summary>
    [GeneratedRegex("""
        ^(?:".+?(?<!\\)"@|[A-Za-z0-9](?:\.(?!\.)|[-!#$%&'*+/=?^{}|~`\w])*(?<=[A-Za-z0-9])@)
        (?:\[(?:[0-9]{1,3}\.){3}[0-9]{1,3}\]|(?:[A-Za-z0-9][-\w]*\.)+[A-Za-z0-9][-A-Za-z0-9]{0,22}[A-Za-z0-9])\z
        """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex Email();

    public static bool IsName(string name) => name.Trim().Length >= GameConfig.minNameLength && Name().IsMatch(name.Trim());

    /// <summary>Tells the player which names are valid.</summary>
    /// <param name="extra">The details of the error "invalid_name", if the server has refused one.</param>
    public static string ExplainName(JObject? extra = null) => Localization.GetMessageFormat(
        "RegisterEmailPopup.NameValidation", extra.Int("minNameLength", GameConfig.minNameLength), MaxNameLength);

    public static bool IsPassword(string password) =>
        password.Length >= GameConfig.minPasswordLength && Password().IsMatch(password);

    /// <summary>The validation error of an address; null for a valid one.</summary>
    public static string? FindEmailError(string email) =>
        string.IsNullOrWhiteSpace(email) ? "email_required" : Email().IsMatch(email.Trim()) ? null : "invalid_email";

    /// <summary>Compares two addresses like the server.</summary>
    public static bool IsSameEmail(string? one, string? other) =>
        string.Equals(one?.Trim(), other?.Trim(), StringComparison.OrdinalIgnoreCase);

    /// <summary>Tells a player who has tried too often when he can try again.</summary>
    /// <param name="extra">The details of the error "too_often".</param>
    public static string ExplainWait(JObject? extra) => RemoteError.ReadWait(extra) is { } wait
        ? Localization.GetMessageFormat("AuthenticateEmailPopup.TooOften", Utilities.MakeTime((long)Math.Ceiling(wait.TotalSeconds)))
        : Localization.GetMessage("AuthenticateEmailPopup.UnknownError");

    /// <summary>Keeps the button pressed while the server processes the form.</summary>
    public static void SetHeld(this QvSpriteButton button, bool isHeld)
    {
        button.keepPressed = isHeld;
        button.ShouldReceiveInput = !isHeld;
    }
}
