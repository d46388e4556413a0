namespace Hexbanner.Workbench;

internal static class CheckCommand
{
    [Command("check", "[NAME ...]", "looks for faults in templates, examples and data; without names everywhere")]
    private static int Run(Arguments arguments)
    {
        Startup.Register();
        var checks = Check.FindAll(typeof(Startup).Assembly);
        foreach (var name in arguments.words)
            if (!checks.Exists(check => check.name == name))
                throw new UsageException(
                    $"There is no check \"{name}\", only: {string.Join(", ", checks.Select(check => check.name))}");
        if (arguments.words.Count > 0)
            checks.RemoveAll(check => !arguments.words.Contains(check.name));

        var failed = 0;
        foreach (var check in checks)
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
