/*
 * Finds the methods marked with CommandAttribute in this assembly and runs the one named by the
 * first word. Each command gets a temporary save folder of its own, which is deleted when it ends.
 * Without any word, or with an unknown one, the list of commands is printed.
 */
using System.Reflection;

namespace Hexbanner.Workbench;

/// <summary>
/// Registers a static method as a command. It takes the remaining <see cref="Arguments"/> and returns the exit code.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class CommandAttribute(string name, string usage, string purpose) : Attribute
{
    public string name { get; } = name;
    public string usage { get; } = usage;
    public string purpose { get; } = purpose;
}

internal static class Commands
{
    /// <summary>
    /// Sorted by name for the list. Whether a method fits Func&lt;Arguments, int&gt; only shows
    /// when its command is run.
    /// </summary>
    private static readonly (CommandAttribute Command, MethodInfo Method)[] all =
    [
        .. AttributedMethods.Find<CommandAttribute>(typeof(Commands).Assembly)
            .OrderBy(found => found.Mark.name, StringComparer.Ordinal),
    ];

    public static int Run(string[] words)
    {
        if (words.Length > 0)
            foreach (var (command, method) in all)
                if (command.name == words[0])
                    return Run(command, method.CreateDelegate<Func<Arguments, int>>(), words[1..]);
        foreach (var (command, _) in all)
            Console.WriteLine($"{command.name} {command.usage}\n    {command.purpose}");
        // Printing the list is a success only if no command was asked for; an unknown name gives
        // 2, like wrong usage.
        return words.Length == 0 ? 0 : 2;
    }

    private static int Run(CommandAttribute command, Func<Arguments, int> method, string[] words)
    {
        // Tools must not use the save folder of the developer's own game.
        var saves = Directory.CreateTempSubdirectory("hexbanner-");
        App.saveFolder = saves.FullName;
        try
        {
            return method(new Arguments(words, command.usage));
        }
        catch (UsageException error)
        {
            Console.Error.WriteLine(error.Message);
            return 2;
        }
        finally
        {
            // The command may have removed the folder itself.
            if (Directory.Exists(saves.FullName))
                saves.Delete(true);
        }
    }
}
