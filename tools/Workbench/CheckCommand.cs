namespace Hexbanner.Workbench;

internal static class CheckCommand
{
    [Command("check", "[NAME ...]", "looks for faults in templates, examples and data; without names everywhere")]
    private static int Run(Arguments arguments)
    {
        Startup.Register();
        var failed = 0;
        foreach (var check in arguments.Choose(Check.FindAll(typeof(Startup).Assembly), check => check.name))
        {
            var faults = check.Run();
            Console.WriteLine(faults.Count == 0 ? $"{check.name}: fine" : $"{check.name}: {faults.Count} faults");
            foreach (var fault in faults)
                Console.WriteLine("    " + fault.ReplaceLineEndings("\n    "));
            failed += faults.Count;
        }
        return failed == 0 ? 0 : 1;
    }
}
