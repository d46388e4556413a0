namespace Hexbanner;

/// <summary>
/// What a creature class is outside the battle: its price, rank and people. It stands beside the
/// <c>Creature</c> on the class's template, so that whoever knows the class name knows both.
/// </summary>
public sealed partial class CreatureMetadata : Component
{
    /// <summary>Key of the class's texts and of the player's units; the name of its template too.</summary>
    public string className = "";

    public QvSpriteBundle? iconSpriteBundle;
    public string iconSprite = "";

    /// <summary>Bosses never join a player.</summary>
    public bool isBoss;

    /// <summary>How much of the hero's leadership one creature takes.</summary>
    public int leadership = 1;

    public int cost = 1;

    /// <summary>The tier, 1 to <see cref="MaxCreatureLevel"/>.</summary>
    public int level = 1;

    /// <summary>How much stronger than its leadership the creature is.</summary>
    public float coolness = 1;

    /// <summary>The player level from which the creature is given, offered or recruited.</summary>
    public int minLevel;

    public CreatureRareness rareness;
    public CreatureFaction faction;

    /// <summary>The place in the faction's list; a negative one hides the creature from players.</summary>
    public int factionOrder;

    public CreatureProfession profession;
    public CreatureGender gender;

    /// <summary>The passive abilities that players read about.</summary>
    public List<CreaturePassive> passives = [];

    /// <summary>Shooters aren't hindered by this creature next to them.</summary>
    public bool allowIgnoreProximity;

    /// <summary>The server variable that unlocks the creature, or nothing.</summary>
    public string unlockKey = "";
}
