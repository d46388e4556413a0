/*
 * Asks a question and reports the answer, but doesn't upgrade the spell itself. The opener sets
 * the public fields, and OnConfigure copies them into the texts. Only the OK button sets `result`,
 * and does so before Close, because OnClose hands the popup to onResult; closing in another way
 * reports false. ConfigureDesctiption works without a popup and compares two descriptions number
 * by number.
 */
using System.Text.RegularExpressions;

namespace Hexbanner;

/// <summary>Asks whether to upgrade a spell, and shows the changes.</summary>
public sealed partial class UpgradeSpellPopup : Popup
{
    private const int DescriptionWrap = 25;

    public QvTextMesh _title;
    public QvTextMesh _description;
    public QvTextMesh _cost;
    public QvTextMesh _costRunes;
    public QvSprite _image;
    public QvSpriteButton okButton;
    public QvSpriteButton closeButton;

    // Set by who opens the popup.
    public QvSpriteBundle? iconSpriteBundle;
    public string iconSprite = "";
    public string title = "";
    public string description = "";
    public string descriptionNextLevel = "";
    public int cost;
    public int costRunes;

    /// <summary>Called once when the popup closes; see <see cref="result"/>.</summary>
    public Action<UpgradeSpellPopup>? onResult;

    public bool result { get; private set; }

    /// <summary>
    /// Takes a number with grouped digits, such as "1 250", as one match. The lookahead rejects a
    /// group that has more digits after it: "5 1000" gives 5 and 1000, not "5 100" and 0.
    /// </summary>
    [GeneratedRegex("[0-9]{1,3}(?: [0-9]{3})+(?![0-9])|[0-9]+")]
    private static partial Regex Number();

    protected override void OnConfigure()
    {
        _title.text = title;
        _cost.text = Tables.FormatAmount(cost);
        _costRunes.text = costRunes.ToString();
        _description.text = QvText.WrapEvenly(ConfigureDesctiption(description, descriptionNextLevel), DescriptionWrap);
        _image.ChangeBundle(iconSpriteBundle, iconSprite);
        closeButton.Tap = CloseHandler;
        okButton.Tap = _ =>
        {
            result = true;
            Close();
        };
    }

    protected override void OnClose() => onResult?.Invoke(this);

    /// <summary>The description of the current level, with the change to the next level after each number.</summary>
    public static string ConfigureDesctiption(string current, string next)
    {
        // With one text missing there is nothing to compare, so the other one is returned alone.
        if (current == "" || next == "")
            return current + next;
        var numbers = Number().Matches(next);
        // Numbers are paired by their position, which makes sense only if both texts have equally
        // many.
        if (numbers.Count != Number().Count(current))
            return current;
        var place = 0;
        // Replace goes from left to right, so `place` stays in step with the numbers of the next
        // level. For "10 damage" and "12 damage" the change is 12 - 10 = 2, and +2 follows the 10.
        return Number().Replace(current, now => now.Value + FormatChange(Read(numbers[place++]) - Read(now)));
    }

    /// <summary>
    /// Removes the spaces between groups: "1 250" is read as 1250. The number has to fit into an
    /// int, otherwise Parse throws.
    /// </summary>
    private static int Read(Match number) => int.Parse(number.Value.Replace(" ", ""));

    private static string FormatChange(int change) => change switch
    {
        0 => "",
        > 0 => $"<color=#1b8200>+{Tables.FormatAmount(change)}</color>",
        _ => $"<color=#bf1e13>{Tables.FormatAmount(change)}</color>",
    };
}
