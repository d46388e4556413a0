/*
 * Implements the check command, which runs the chosen checks one after another and prints their
 * errors. The definitions are read first, and a failure there ends the command at once. The exit
 * code is 0 only if no check reports an error.
 */
namespace Hexbanner.Workbench;

internal static class CheckCommand
{
    [Command("check", "[NAME ...]", "finds errors in templates, examples, data files and texts; NAME selects single checks, such as \"map\"")]
    private static int Run(Arguments arguments)
    {
        if (!ReadDefinitions())
            return 1;
        var failed = 0;
        foreach (var check in arguments.Choose(Check.FindAll(typeof(Startup).Assembly), check => check.name))
        {
            var errors = check.Run();
            Console.WriteLine(errors.Count == 0 ? $"{check.name}: OK" : $"{check.name}: {errors.Count} errors");
            foreach (var error in errors)
                Console.WriteLine("    " + error.ReplaceLineEndings("\n    "));
            failed += errors.Count;
        }
        return failed == 0 ? 0 : 1;
    }

    /// <summary>
    /// Returns false if a data file can't be read. Its definitions are then missing, which would cause hundreds of errors in the
    /// checks.
    /// </summary>
    private static bool ReadDefinitions()
    {
        var isComplete = true;
        var output = Log.output;
        // Listens to the log while the definitions are read: one error is enough to clear the
        // flag, and every message is still passed on to the previous output, which is put back
        // afterwards.
        Log.output = (level, text) =>
        {
            isComplete &= level != LogLevel.Error;
            output(level, text);
        };
        Startup.Register();
        Log.output = output;
        if (!isComplete)
            Console.Error.WriteLine("Correct this first. The checks need all definitions.");
        return isComplete;
    }
}
