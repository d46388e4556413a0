namespace Hexbanner;

/// <summary>Fills numbers of a hero's spell into its text, for a level of the spell and of the hero.</summary>
public abstract class SpellDescription : Component
{
    // Two numbers that many spells have, under tokens that never change.
    protected const string X = "#X#";
    protected const string Y = "#Y#";

    public abstract string ProcessDescription(int level, int playerLevel, string description);
}
