using System.Text.RegularExpressions;

namespace Hexbanner;

/// <summary>Validation of texts that players write to others.</summary>
internal static partial class PlayerTextValidation
{
    [GeneratedRegex(@"^[\w @!%:?*()+\-=#$^&.,<>]+\z")]
    private static partial Regex Allowed();

    /// <summary>
    /// The trimmed text of an input field. Shows a message if it is empty or contains characters that aren't allowed.
    /// </summary>
    public static bool TryRead(InputField field, out string text)
    {
        text = field.text.Trim();
        if (Allowed().IsMatch(text))
            return true;
        AlertPopup.Create(Localization.GetMessage(text == "" ? "CustomMessagePopup.EnterMsg" : "CustomMessagePopup.IncorrectMsg"));
        return false;
    }
}
