using System.Text.RegularExpressions;

namespace Hexbanner;

/// <summary>What the forms check before they ask the server.</summary>
internal static partial class AccountRules
{
    [GeneratedRegex(@"^[\w ]*\z")]
    private static partial Regex Name();

    [GeneratedRegex(@"^[ -~]*\z")]
    private static partial Regex Password();

    /// <summary>A quoted or a plain name; an address of numbers or of labels.</summary>
    [GeneratedRegex("""
        ^(?:".+?(?<!\\)"@|[A-Za-z0-9](?:\.(?!\.)|[-!#$%&'*+/=?^{}|~`\w])*(?<=[A-Za-z0-9])@)
        (?:\[(?:[0-9]{1,3}\.){3}[0-9]{1,3}\]|(?:[A-Za-z0-9][-\w]*\.)+[A-Za-z0-9][-A-Za-z0-9]{0,22}[A-Za-z0-9])\z
        """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex Email();

    public static bool IsPlainName(string name) => Name().IsMatch(name);

    public static bool IsName(string name) => name.Trim().Length >= GameConfig.minNameLength && IsPlainName(name.Trim());

    public static bool IsPassword(string password) =>
        password.Length >= GameConfig.minPasswordLength && Password().IsMatch(password);

    /// <summary>What is wrong with an address, or null.</summary>
    public static string? FindEmailFault(string email) =>
        string.IsNullOrWhiteSpace(email) ? "email_required" : Email().IsMatch(email.Trim()) ? null : "invalid_email";

    /// <summary>While the server is asked, the button stays down.</summary>
    public static void SetHeld(this QvSpriteButton button, bool isHeld)
    {
        button.keepPressed = isHeld;
        button.ShouldReceiveInput = !isHeld;
    }
}
