namespace Hexbanner;

/// <summary>The data of one creature class in a data file, ordered for designers.</summary>
internal sealed class CreatureDefinition
{
    public CreatureMetadata metadata;
    public Creature creature;
    public CreatureAction? defaultAction;
    public CreatureAction[] specialActions = [];
    public CreatureScript[] features = [];
    public CreatureScript[] scripts = [];

    /// <summary>Fills numbers into the descriptions of the passive abilities.</summary>
    public CreaturePassiveDescription[] passiveTexts = [];

    public void Complete()
    {
        creature.defaultAction = defaultAction;
        creature.specialActions = specialActions;
        metadata.className = metadata.gameObject.name;
        if (creature is CreatureClip seen)
            CreatureVisuals.AddTo(seen);
    }
}
