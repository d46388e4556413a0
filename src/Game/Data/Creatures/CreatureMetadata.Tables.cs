/*
 * Fixes the limits, labels, icons and bonus tables that creature code looks up by number. The
 * arrays are positional: a profession, rareness or shifted morale value is the index, so their
 * order and length must stay in step with the enums and with the count constants here. Morale runs
 * from -4 to 4 and is shifted by 4 to reach the nine entries of its two tables; a morale of -3
 * reads index 1, the icon "moral_minus_3" and a penalty of -0.25.
 */
namespace Hexbanner;

public sealed partial class CreatureMetadata
{
    public const int AvailableFactionsCount = 10;
    public const int RarenessCount = 5;
    public const int ProfessionCount = 4;
    public const int MoraleMax = 4;
    /// <summary>
    /// One below -MoraleMax, so adding 4 gives -1, which is no valid index into the morale tables.
    /// </summary>
    public const int DefaultMorale = -5;
    public const float MoraleForHero = 1;
    public const float MoralePerFriend = 0;
    public const float MoralePerEnemy = 1;
    public const int MoraleCriticalPercent = 5;
    public const int MaxCreatureLevel = 10;

    /// <summary>
    /// Same profession order as LeadershipAttributes, so one index fits both.
    /// </summary>
    public static readonly string[] ProfessionIcons = ["archer", "defender", "mage", "warrior"];

    /// <summary>The damage bonus of a normal attack, by the professions of attacker and target.</summary>
    public static readonly Fix64[,] ProfessionAttackBalance = MakeAttackBalance();

    /// <summary>
    /// The row is the attacker and the column the target. Pairs not set here stay 0, and the bonus
    /// isn't mutual: an archer gets 0.4 against a mage, a mage nothing against an archer.
    /// </summary>
    private static Fix64[,] MakeAttackBalance()
    {
        var balance = new Fix64[ProfessionCount, ProfessionCount];
        balance[(int)CreatureProfession.Archer, (int)CreatureProfession.Mage] = Utilities.ToFix64(0.4f);
        balance[(int)CreatureProfession.Defender, (int)CreatureProfession.Warrior] = Utilities.ToFix64(0.4f);
        balance[(int)CreatureProfession.Mage, (int)CreatureProfession.Defender] = Utilities.ToFix64(0.3f);
        balance[(int)CreatureProfession.Warrior, (int)CreatureProfession.Archer] = Utilities.ToFix64(0.3f);
        return balance;
    }

    /// <summary>
    /// Localization keys, not texts; GetRarenessLabel indexes them by the rareness cast to int.
    /// </summary>
    public static readonly string[] RarenessLabels =
    [
        "CreatureMetadata.Common", "CreatureMetadata.Rare", "CreatureMetadata.Elite", "CreatureMetadata.Legend",
        "CreatureMetadata.Event",
    ];

    /// <summary>The playable factions in display order.</summary>
    public static readonly CreatureFaction[] AvailableFactions =
    [
        CreatureFaction.Knights, CreatureFaction.Northern, CreatureFaction.Pirates, CreatureFaction.Rogues,
        CreatureFaction.Academy, CreatureFaction.Orcs, CreatureFaction.Undead, CreatureFaction.Elves,
        CreatureFaction.Demons, CreatureFaction.Dwarf,
    ];

    /// <summary>The leadership attribute for each profession.</summary>
    public static readonly PlayerAttribute[] LeadershipAttributes =
    [
        PlayerAttribute.LeadershipArchers, PlayerAttribute.LeadershipDefenders, PlayerAttribute.LeadershipMages,
        PlayerAttribute.LeadershipWarriors,
    ];

    /// <summary>Icons, indexed by morale + 4.</summary>
    public static readonly string[] MoraleIcons =
    [
        "moral_minus_4", "moral_minus_3", "moral_minus_2", "moral_minus_1", "moral_zero",
        "moral_plus_1", "moral_plus_2", "moral_plus_3", "moral_plus_4",
    ];

    /// <summary>The share of a stack that is missing in battle, indexed by morale + 4.</summary>
    public static readonly float[] MoraleAmountPenalty = [-0.35f, -0.25f, -0.16f, -0.07f, 0, 0, 0, 0, 0];
}
