namespace Hexbanner;

/// <summary>Fills numbers of a creature's passive into its text. Stands beside the creature's definition.</summary>
public abstract class CreaturePassiveDescription : Component
{
    /// <summary>The passive of which this one tells; the texts of the others stay as they are.</summary>
    public CreaturePassive passive;

    public virtual string ProcessDescription(string passive, string description) =>
        passive == this.passive.id ? Fill(description) : description;

    protected abstract string Fill(string description);
}

/// <summary>Fills its numbers into the text of every passive of the creature that asks for them.</summary>
public abstract class SharedPassiveDescription : CreaturePassiveDescription
{
    public override string ProcessDescription(string passive, string description) => Fill(description);
}
