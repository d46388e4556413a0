/*
 * Prints each result of TextCheck.FindUnused on its own line, and returns 0 even if there are
 * some.
 */
namespace Hexbanner.Workbench;

internal static class UnusedTexts
{
    [Command("unused-texts", "", "lists the localized texts that no code uses")]
    private static int Run(Arguments arguments)
    {
        foreach (var fault in TextCheck.FindUnused())
            Console.WriteLine(fault);
        return 0;
    }
}
