namespace Hexbanner;

/// <summary>
/// The battle attributes of a stack. The creature's template holds the base values; each stack has its own effective ones,
/// modified by its effects.
/// </summary>
public sealed class CreatureAttributes
{
    // Names of flags. Each source adds 1, so that a flag stays set until its last source is removed.
    public const string SkipTurn = "skipTurn";
    public const string CantMove = "cantMove";
    public const string NoEnemyRetaliation = "noEnemyRetaliation";
    public const string AlwaysRetaliate = "alwaysRetaliate";
    public const string Silence = "silence";
    public const string Berserk = "berserk";
    public const string CantRetaliate = "cantRetaliate";
    public const string NoFear = "noFear";
    public const string CantHeal = "cantHeal";
    public const string Soaring = "soaring";
    public const string BeforeActionRetaliate = "beforeActionRetaliate";

    public int maxHitPoints;
    public int initiative;
    public int speed;
    public int physicalDefense;
    public int magicalDefense;
    public Fix64 damageFactor = Fix64.One;
    public Fix64 physicalDefenseFactor = Fix64.One;
    public Fix64 magicalDefenseFactor = Fix64.One;

    /// <summary>The flags by name, with the number of their sources.</summary>
    public JObject custom = new();

    public int effectiveSpeed => Has(CantMove) || Has(SkipTurn) ? 0 : Math.Max(1, speed);

    public bool Has(string flag) => custom.Count > 0 && custom.Bool(flag);

    /// <summary>Adds a source of a flag, or removes one with -1.</summary>
    public void AddFlag(string flag, int sources = 1) => custom[flag] = custom.Int(flag) + sources;

    public void Assign(CreatureAttributes source)
    {
        maxHitPoints = source.maxHitPoints;
        initiative = source.initiative;
        speed = source.speed;
        physicalDefense = source.physicalDefense;
        magicalDefense = source.magicalDefense;
        damageFactor = source.damageFactor;
        physicalDefenseFactor = source.physicalDefenseFactor;
        magicalDefenseFactor = source.magicalDefenseFactor;
        custom.Clear();
        foreach (var (flag, count) in source.custom)
            custom[flag] = count;
    }
}
