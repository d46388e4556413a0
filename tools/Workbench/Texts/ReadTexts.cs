/*
 * Prints the texts of the creatures first and then of the spells, in the language chosen by the
 * option or else in English. The locale is set before any text is read.
 */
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
                Print(CardTexts.Read(creature));
        foreach (var spell in Spell.FindFilterSort())
            if (IsWanted(arguments, spell.className))
                Print(CardTexts.Read(spell));
        return 0;
    }

    /// <summary>
    /// Without names everything is wanted. Names must equal a className exactly, and an unknown one
    /// just prints nothing.
    /// </summary>
    private static bool IsWanted(Arguments arguments, string name) =>
        arguments.words.Count == 0 || arguments.words.Contains(name);

    /// <summary>
    /// A blank line precedes each card; its first line isn't indented, the others by two spaces.
    /// </summary>
    private static void Print(IEnumerable<string> lines) => Console.WriteLine("\n" + string.Join("\n  ", lines));
}
