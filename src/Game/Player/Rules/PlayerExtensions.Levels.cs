/*
 * Reads the limits and experience factors of levels from the "restrictions" variable, with the
 * defaults given here, and works out how many runes a hero can hold. That maximum is built from
 * the learned spells and a blessing, and it in turn decides the last recovery round in battle.
 */
namespace Hexbanner;

public static partial class PlayerExtensions
{
    private const int MinRunes = 10;

    public static int GetMaxLevel(this Player player) => Restrictions(player).Int("maxLevel", 30);
    public static int GetPrimaryMaxLevel(this Player player) => Restrictions(player).Int("primaryMaxLevel", 25);
    public static int GetSecondaryMaxLevel(this Player player) => Restrictions(player).Int("secondaryMaxLevel", 30);
    public static float PrimaryXPFactorStart(this Player player) => Restrictions(player).Float("primaryXPFactorStart", 1);
    public static float PrimaryXPFactorEnd(this Player player) => Restrictions(player).Float("primaryXPFactorEnd", 0.6f);
    public static float SecondaryXPFactor(this Player player) => Restrictions(player).Float("secondaryXPFactor", 0.005f);

    public static int GetMaxRunes(this ISpellProvider? player)
    {
        // The bonus is calculated by the current player's blessing, but with the points of the
        // hero that is passed in.
        var blessed = player is IBlessBonus owner
            ? Player.current.blessing.GetBonusValue(BlessBonusType.ExtraRunes, owner.blessPoints, owner.self)
            : 0;
        // A null hero gets the 10 basic runes. The cast drops the fraction of the bonus: 7 spells
        // and a bonus of 2.8 give 10 + 7 + 2 = 19.
        return MinRunes + player.GetLearnedSpellCount() + (int)blessed;
    }

    /// <summary>
    /// Counts the names in all spell trees for which the hero has an available spell; no hero or no
    /// trees gives 0.
    /// </summary>
    public static int GetLearnedSpellCount(this ISpellProvider? player) =>
        player?.GetSpellNames()?.Sum(tree => tree.Count(name => player.GetAvailableSpell(name) is not null)) ?? 0;

    /// <summary>The last round of a battle in which the hero regains runes.</summary>
    public static int GetMaxRuneRecoveryRound(this ISpellProvider? player) => (player.GetMaxRunes() - 11) / 2 + 4;
}
