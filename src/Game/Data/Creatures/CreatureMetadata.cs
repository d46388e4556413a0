namespace Hexbanner;

/// <summary>
/// The data of a creature class outside the battle: price, rank and faction. It is on the same template as the <c>Creature</c>
/// component, so that both can be found by the class name.
/// </summary>
public sealed partial class CreatureMetadata : Component
{
    /// <summary>The key of the class's texts and of the player's units, and the name of its template.</summary>
    public string className = "";

    public QvSpriteBundle? iconSpriteBundle;
    public string iconSprite = "";

    /// <summary>Players can't own bosses.</summary>
    public bool isBoss;

    /// <summary>The leadership required for one creature.</summary>
    public int leadership = 1;

    public int cost = 1;

    /// <summary>The tier from 1 to <see cref="MaxCreatureLevel"/>.</summary>
    public int level = 1;

    /// <summary>The strength of the creature relative to its leadership.</summary>
    public float coolness = 1;

    /// <summary>The player level from which the creature is available.</summary>
    public int minLevel;

    public CreatureRareness rareness;
    public CreatureFaction faction;

    /// <summary>The position in the faction's list; creatures with a negative one are hidden from players.</summary>
    public int factionOrder;

    public CreatureProfession profession;
    public CreatureGender gender;

    /// <summary>The passive abilities with a description.</summary>
    public List<CreaturePassive> passives = [];

    /// <summary>Ranged creatures next to this one aren't restricted by it.</summary>
    public bool allowIgnoreProximity;

    /// <summary>The server variable that unlocks the creature, if any.</summary>
    public string unlockKey = "";
}
