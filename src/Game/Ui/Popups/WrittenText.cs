using System.Text.RegularExpressions;

namespace Hexbanner;

/// <summary>Text that a player writes to somebody else.</summary>
internal static partial class WrittenText
{
    [GeneratedRegex(@"^[\w @!%:?*()+\-=#$^&.,<>]+\z")]
    private static partial Regex Allowed();

    /// <summary>The trimmed text of an input field. If it is empty or has a character that isn't allowed, an alert says so.</summary>
    public static bool TryRead(InputField field, out string text)
    {
        text = field.text.Trim();
        if (Allowed().IsMatch(text))
            return true;
        AlertPopup.Create(Localization.GetMessage(text == "" ? "CustomMessagePopup.EnterMsg" : "CustomMessagePopup.IncorrectMsg"));
        return false;
    }
}
