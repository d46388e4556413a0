/*
 * Turns a DuelsConfiguration into the texts of the league, ladder and attack panels. ShowDefenses,
 * ShowLeague and ShowLadder write separate labels and don't depend on each other's order. Names
 * pass through Fit, which borrows the target label for measuring, so a panel's final text has to
 * be set after its last name was fitted. The ladder consists of two labels side by side, whose
 * lines must match one to one.
 */
using System.Text;

namespace Hexbanner;

// The league, the ladder around the player, and the last attacks on his army.
public sealed partial class Duels2Popup
{
    private const float MaxWidthDefenseName = 210;
    private const float MaxWidthLadderName = 210;

    public QvTextMesh rankLabel, leagueLabel, ladderLabel, numLabel, defensesLabel, countGold, countDiamonds;
    public QvSprite leagueIcon;

    /// <summary>The most attacks that the panel has room for.</summary>
    private const int MaxDefenses = 5;

    private void ShowDefenses(DuelsConfiguration config) => defensesLabel.text = config.defenses is { } defenses
        ? string.Join('\n', defenses.Take(MaxDefenses).Select(DescribeDefense))
        : QvText.WrapEvenly(Localization.GetMessage("Duels2Popup.NoDefenses"), 30);

    private string DescribeDefense(DuelsDefense defense)
    {
        var colors = CommonUI.current;
        // The win is the attacker's, so a won attack gets the negative color.
        var (color, key) = defense.win ? (colors.negativeColor, "Duels2Popup.Won") : (colors.positiveColor, "Duels2Popup.Lost");
        // A delta of 5 gives (+5), one of −5 gives (−5), and 0 adds nothing.
        var delta = defense.rankDelta == 0 ? "" : $" ({defense.rankDelta:+0;−0})";
        var name = Fit(defensesLabel, defense.name, MaxWidthDefenseName);
        return $"{name}: <color=#{color.ToHex()}>{Localization.GetMessage(key)}{delta}</color>";
    }

    /// <summary>
    /// Puts the escaped name into the label, has it scaled there, and returns what the label then
    /// holds. The label's former text is lost.
    /// </summary>
    private static string Fit(QvTextMesh label, string name, float width)
    {
        label.text = name.EscapeMarkup();
        Utilities.ScaleTextWidth(label, width);
        return label.text;
    }

    private void ShowLeague(DuelsConfiguration config)
    {
        _playerRating = (config.ladder ?? []).FirstOrDefault(entry => entry.isSelf).rating;
        var league = player.GetLeague();
        rankLabel.text = Tables.FormatAmount(_playerRating);
        leagueIcon.Play(league.Icon);
        leagueLabel.text = DescribeLeague(league);
        countGold.text = Tables.FormatAmount(league.GoldMin);
        var (low, high) = (league.DiamondsMin, league.DiamondsMax);
        // A blessing turns the span into one number: with a maximum of 10 and a bonus of 5, both
        // ends become 15.
        if (player.blessing.hasBlessing)
            low = high = (int)(high + player.blessing.GetBonusValue(BlessBonusType.ChestDuel, -1, true));
        countDiamonds.text = TextValues.Span(low, high);
    }

    private static string DescribeLeague(Tables.LeagueInfo league)
    {
        var title = Localization.GetMessageFormat("Duels2Popup.League", league.GetLocalizedTitle());
        // Type 2 is added to the title as a number, while type 0 leaves the title alone.
        return league.Type >= 1 ? $"{title} {league.Type}" : title;
    }

    private void ShowLadder(DuelsConfiguration config)
    {
        var (names, ratings) = (new StringBuilder(), new StringBuilder());
        if (config.ladder is { } ladder)
        {
            var next = player.GetNextLeague(out var hasNext);
            if (hasNext)
            {
                names.Append(DescribeLeague(next)).Append('\n');
                ratings.Append(Localization.GetMessageFormat("Duels2Popup.From", next.RatingMin)).Append('\n');
            }
            var own = Array.FindIndex(ladder, entry => entry.isSelf);
            var (lowest, highest) = (player.GetLeague().RatingMin, hasNext ? next.RatingMin : -1);
            if (own >= 2)
            {
                names.Append("...\n");
                // The empty line keeps the ratings level with the names.
                ratings.Append('\n');
            }
            var ownColor = "#" + CommonUI.current.playerFieldColor.ToHex();
            // Two rows on either side of the own one: index 3 gives 1 to 5. Without an own row the
            // range is −2 to 2, and WritePlayer drops the indexes that don't exist. The own row
            // gets the limits 0 and −1, so that the bounds of the league don't hide it.
            for (var i = Math.Max(0, own) - 2; i <= Math.Max(0, own) + 2; i++)
                if (i == own)
                    WritePlayer(config, i, ownColor, names, ratings, 0, -1);
                else
                    WritePlayer(config, i, null, names, ratings, lowest, highest);
        }
        (ladderLabel.text, numLabel.text) = (names.ToString().TrimEnd('\n'), ratings.ToString().TrimEnd('\n'));
    }

    /// <summary>Adds a row of the ladder. False for one that there isn't, or that belongs to another league.</summary>
    private bool WritePlayer(
        DuelsConfiguration config, int index, string? color, StringBuilder names, StringBuilder ratings, int lowest, int highest)
    {
        // As uint, −1 becomes 4294967295, so one comparison rejects an index at both ends. A
        // highest below 1 means that there is no upper limit.
        if (config.ladder is not { } ladder || (uint)index >= (uint)ladder.Length || ladder[index].rating < lowest
            || (highest >= 1 && ladder[index].rating > highest))
            return false;
        var (open, close) = color is null ? ("", "") : ($"<color={color}>", "</color>");
        names.Append(open).Append(Fit(ladderLabel, ladder[index].name, MaxWidthLadderName)).Append(close).Append('\n');
        ratings.Append(open).Append(Tables.FormatAmount(ladder[index].rating)).Append(close).Append('\n');
        return true;
    }
}
