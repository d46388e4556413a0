/*
 * Gives damage, defence or initiative to stacks whose creature's class name is listed. The base
 * class matches the names and turns them into titles for the description; the subclasses supply
 * the amount and the attribute it goes to.
 */
namespace Hexbanner;

/// <summary>An item's bonus for a list of creatures, or for all when the list is empty.</summary>
public abstract class CreaturesItemEffectBase : ItemEffect
{
    public CreatureName[] creatures = [];

    /// <summary>
    /// An empty list accepts any stack, unlike the empty arrays of the faction and profession
    /// bonuses, which accept none.
    /// </summary>
    public override bool CanAffect(CreatureStack? stack) =>
        stack != null && (creatures.Length == 0
            || Array.Exists(creatures, one => one.name == stack.creature.metadata.className));

    /// <summary>The titles joined as in a sentence: "A, B and C".</summary>
    protected string GetSelection()
    {
        var titles = new List<string>();
        // A name without metadata is left out of the text. A name listed twice shows up twice
        // there, though the bonus is still given once, because CanAffect only asks whether some
        // entry matches.
        foreach (var creature in creatures)
            if (CreatureMetadata.Find(creature.name) is { } kind)
                titles.Add(Highlight(kind.title));
        return Utilities.JoinWords(titles);
    }
}

public sealed class CreaturesDamageItemEffect : CreaturesItemEffectBase
{
    public int value;

    public override string GetDescription() => GetDamageText(value) + " " + GetSelection();

    public override void Affect(CreatureStack target, CreatureAttributes attributes) => AddDamage(attributes, value);
}

public sealed class CreaturesDefenseItemEffect : CreaturesItemEffectBase
{
    public CreatureDefenseItemEffectType type;
    public int value;

    public override string GetDescription() => GetDefenseText(type, value) + " " + GetSelection();

    public override void Affect(CreatureStack target, CreatureAttributes attributes) =>
        AddDefense(attributes, type, value);
}

public sealed class CreaturesInitiativeItemEffect : CreaturesItemEffectBase
{
    public int value;

    public override string GetDescription() => GetInitiativeText(value) + " " + GetSelection();

    public override void Affect(CreatureStack target, CreatureAttributes attributes) => attributes.initiative += value;
}
