namespace Hexbanner;

/// <summary>Fills numbers of a hero's spell into its text, for a level of the spell and of the hero.</summary>
public abstract class SpellDescription : Component
{
    public virtual string ProcessDescription(int level, int playerLevel, string description) => description;
}
