using System.Reflection;
using System.Text.RegularExpressions;

namespace Hexbanner.Workbench;

/// <summary>Marks a static method that takes the remaining words and returns the exit code.</summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class CommandAttribute(string name, string usage, string purpose) : Attribute
{
    public string name { get; } = name;
    public string usage { get; } = usage;
    public string purpose { get; } = purpose;
}

internal static class Commands
{
    private static readonly (CommandAttribute Command, MethodInfo Method)[] all =
    [
        .. MarkedMethods.Find<CommandAttribute>(typeof(Commands).Assembly)
            .OrderBy(found => found.Mark.name, StringComparer.Ordinal),
    ];

    public static int Run(string[] words)
    {
        if (words.Length > 0)
            foreach (var (command, method) in all)
                if (command.name == words[0])
                    return Run(command, method.CreateDelegate<Func<Arguments, int>>(), new Arguments(words[1..]));
        foreach (var (command, _) in all)
            Console.WriteLine($"{command.name} {command.usage}\n    {command.purpose}");
        return words.Length == 0 ? 0 : 2;
    }

    private static int Run(CommandAttribute command, Func<Arguments, int> method, Arguments arguments)
    {
        foreach (var option in arguments.optionNames)
            if (!Regex.IsMatch(command.usage, $@"--{Regex.Escape(option)}\b"))
            {
                Console.Error.WriteLine($"There is no option --{option}; see: {command.name} {command.usage}");
                return 2;
            }
        // Tools never touch the saves of whoever runs them.
        var saves = Directory.CreateTempSubdirectory("hexbanner-");
        App.saveFolder = saves.FullName;
        try
        {
            return method(arguments);
        }
        catch (UsageException error)
        {
            Console.Error.WriteLine(error.Message);
            return 2;
        }
        finally
        {
            saves.Delete(true);
        }
    }
}
