namespace Hexbanner;

/// <summary>
/// Fills the numbers of a passive ability into its localized description. A component of the creature's definition.
/// </summary>
public abstract class CreaturePassiveDescription : Component
{
    /// <summary>The passive ability that is described here; the descriptions of others aren't changed.</summary>
    public CreaturePassive passive;

    public virtual string ProcessDescription(string passive, string description) =>
        passive == this.passive.id ? Fill(description) : description;

    protected abstract string Fill(string description);
}

/// <summary>Fills its numbers into the description of every passive ability that contains its tokens.</summary>
public abstract class SharedPassiveDescription : CreaturePassiveDescription
{
    public override string ProcessDescription(string passive, string description) => Fill(description);
}
