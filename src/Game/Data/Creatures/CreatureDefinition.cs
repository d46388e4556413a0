namespace Hexbanner;

/// <summary>What a data file says about one creature class, in the order in which designers think of it.</summary>
internal sealed class CreatureDefinition
{
    public CreatureMetadata metadata;
    public Creature creature;
    public CreatureAction? defaultAction;
    public CreatureAction[] specialActions = [];
    public CreatureScript[] features = [];
    public CreatureScript[] scripts = [];

    /// <summary>What fills the numbers into the texts of the passives.</summary>
    public CreaturePassiveDescription[] passiveTexts = [];

    public void Complete()
    {
        creature.defaultAction = defaultAction;
        creature.specialActions = specialActions;
        metadata.className = metadata.gameObject.name;
        if (creature is CreatureClip seen)
            CreatureDresser.Dress(seen);
    }
}
