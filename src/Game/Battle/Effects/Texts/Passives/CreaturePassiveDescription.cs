namespace Hexbanner;

/// <summary>Fills numbers of a creature's passive into its text. Stands beside the creature's definition.</summary>
public abstract class CreaturePassiveDescription : Component
{
    /// <summary>Leaves the text of any other passive as it is.</summary>
    public virtual string ProcessDescription(string passive, string description) => description;
}
