namespace Hexbanner.Workbench;

internal static class UnusedTexts
{
    [Command("unused-texts", "", "names the texts of the catalogue that no code asks for")]
    private static int Run(Arguments arguments)
    {
        foreach (var fault in TextCheck.FindUnused())
            Console.WriteLine(fault);
        return 0;
    }
}
