namespace Hexbanner.Workbench;

/// <summary>Prints the descriptions of creatures and spells with their numbers, as players see them.</summary>
internal static class ReadTexts
{
    [Command("read", "[NAME ...] [--language ru]", "prints the texts of creatures and spells with their numbers, as players see them; NAME selects some of them")]
    private static int Run(Arguments arguments)
    {
        Startup.Register();
        var code = arguments.Text("language", "en");
        Localization.currentLocale = Localization.ResolveCode(code);
        foreach (var creature in CreatureMetadata.EnsurePalette())
            if (IsWanted(arguments, creature.className))
                Print(creature);
        foreach (var spell in Spell.FindFilterSort())
            if (IsWanted(arguments, spell.className))
                Print(spell);
        return 0;
    }

    private static bool IsWanted(Arguments arguments, string name) =>
        arguments.words.Count == 0 || arguments.words.Contains(name);

    private static void Print(CreatureMetadata creature)
    {
        Console.WriteLine($"\n{creature.className}: {creature.title}\n  {creature.description}");
        foreach (var action in creature.creature.specialActions ?? [])
            if (action != null)
                Console.WriteLine($"  ability {Localization.GetMessage($"Actions.{action.className}.Title")}: {action.GetDescription(creature, null)}");
        foreach (var passive in creature.passives)
            Console.WriteLine($"  passive {passive.GetTitle()}: {passive.GetDescription(creature)}");
        PrintEffects(creature.gameObject);
    }

    private static void Print(Spell spell)
    {
        Console.WriteLine($"\n{spell.className}: {spell.title}, {spell.baseCost} mana");
        for (var level = 0; level <= spell.maxLevel; level++)
            Console.WriteLine($"  {level + 1}: {spell.GetDescription(level, 10)}");
        PrintEffects(spell.gameObject);
    }

    private static void PrintEffects(GameObject owner)
    {
        foreach (var builder in owner.GetComponentsInChildren<CreatureStackEffectBuilder>(true))
            if (builder.CreateEffect() is { hasDescription: true } effect && effect.GetDescription() is { } told)
                Console.WriteLine($"  effect {told.title}: {told.text}");
    }
}
