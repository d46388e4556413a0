using System.Text.Json.Nodes;

namespace Hexbanner.Studio;

/// <summary>Names, authors and licences of third-party fonts and icons, for the credits.</summary>
public sealed class CreditsMaker : Maker
{
    public override string[] Sources => ["Baking/CreditsMaker.cs", "recipes/credits.txt", "package.json"];

    public override IEnumerable<Action> Jobs(Output output) => [() => output.WriteJson("credits.json", Credits())];

    private static List<object> Credits()
    {
        var credits = RecipeFiles.Lines("credits.txt")
            .Select(line => (Line: line, Words: line.Text.Split(" | "))).ToDictionary(c => c.Words[0], c => c.Line);
        return [.. Read("package.json")["dependencies"]!.AsObject().Select(d => credits.TryGetValue(d.Key, out var line)
            ? line.Read(() => Credit(line.Text.Split(" | ")), "npm package | name | authors | link")
            : throw new RecipeError($"credits.txt says nothing of \"{d.Key}\""))];
    }

    private static object Credit(string[] words) => new
    {
        Name = words[1],
        Authors = words[2],
        Link = words[3],
        Licence = (string)Read("package-lock.json")["packages"]![$"node_modules/{words[0]}"]!["license"]!,
    };

    private static JsonNode Read(string file) => JsonNode.Parse(File.ReadAllText(Path.Combine(StudioPaths.Studio, file)))!;
}
