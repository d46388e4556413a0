namespace Hexbanner;

/// <summary>Fills the numbers of a hero's spell into its description, for a level of the spell and of the hero.</summary>
public abstract class SpellDescription : Component
{
    // The tokens of two numbers that many spells have.
    protected const string X = "#X#";
    protected const string Y = "#Y#";

    public abstract string ProcessDescription(int level, int playerLevel, string description);
}
