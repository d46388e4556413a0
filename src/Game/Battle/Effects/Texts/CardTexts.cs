/*
 * Yields the card texts lazily, so nothing is looked up until a caller enumerates the lines. Both
 * Read overloads give a heading first, then abilities or levels, and end with the effects that
 * ReadEffects finds on the object. ReadAll joins the lines of the creatures and then those of the
 * spells.
 */
namespace Hexbanner;

/// <summary>What the cards of creatures and spells tell, with their numbers: a heading and a line for each ability or level.</summary>
public static class CardTexts
{
    public static IEnumerable<string> Read(CreatureMetadata creature)
    {
        yield return $"{creature.className}: {creature.title}";
        yield return creature.description;
        // Both a null list and null entries are skipped. The null argument stands for the stack,
        // as a card describes no particular one.
        foreach (var action in creature.creature.specialActions ?? [])
            if (action != null)
                yield return $"ability {Localization.GetMessage($"Actions.{action.className}.Title")}: {action.GetDescription(creature, null)}";
        foreach (var passive in creature.passives)
            yield return $"passive {passive.GetTitle()}: {passive.GetDescription(creature)}";
        foreach (var effect in ReadEffects(creature.gameObject))
            yield return effect;
    }

    public static IEnumerable<string> Read(Spell spell)
    {
        yield return $"{spell.className}: {spell.title}, {spell.baseCost} mana";
        // Levels count from 0 and maxLevel is included, so a maxLevel of 2 gives three lines,
        // numbered 1 to 3.
        for (var level = 0; level <= spell.maxLevel; level++)
            yield return $"{level + 1}: {spell.GetDescription(level, 10)}";
        foreach (var effect in ReadEffects(spell.gameObject))
            yield return effect;
    }

    private static IEnumerable<string> ReadEffects(GameObject owner)
    {
        // An effect is built just to read its text, and yields a line only if it exists, has
        // hasDescription set and returns a description.
        foreach (var builder in owner.GetComponentsInChildren<CreatureStackEffectBuilder>(true))
            if (builder.CreateEffect() is { hasDescription: true } effect && effect.GetDescription() is { } told)
                yield return $"effect {told.title}: {told.text}";
    }

    [ShownTexts]
    private static IEnumerable<string> ReadAll() =>
        CreatureMetadata.EnsurePalette().SelectMany(Read).Concat(Spell.FindFilterSort().SelectMany(Read));
}
