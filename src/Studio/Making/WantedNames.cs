using System.Text.Json.Nodes;

namespace Hexbanner.Studio;

/// <summary>Compares the generated content with wanted.txt: the names to which the game's code refers.</summary>
public sealed class WantedNames(string content)
{
    private readonly Dictionary<string, HashSet<string>> found = [];

    public static IEnumerable<string> Missing(string content) => new WantedNames(content).Missing();

    private IEnumerable<string> Missing() =>
        from section in RecipeFiles.Sections("wanted.txt")
        from line in section.Lines
        from name in line.Words.SelectMany(word => SpriteFile.Series(word + " ")).Select(n => n.TrimEnd())
        where !Has(section, name)
        select new RecipeError($"{section.Kind} {section.Name} lacks \"{name}\"") { Line = line }.ToString();

    private bool Has(Section section, string name) => section.Kind switch
    {
        "bundle" => Known($"SpriteBundles/{section.Name}", SpritesOf).Contains(name),
        "clips" => HasClip($"CreaturesSwf/default/{section.Name}", name),
        "skins" => Exists($"SkinSwf/{section.Name}/{name}.json"),
        "effects" => Read("Effects/names")[name] is { } effect && Exists($"SpriteBundles/BattleEffects/{effect}.png"),
        "sounds" => SoundsOf(section.Name).Any(
            sound => sound.Name == name
            && (Exists($"Sounds/{sound.Path}.qoa") || Exists($"Sounds/{sound.Path}.ogg"))),
        "music" => Exists($"Music/{name}.ogg"),
        "backdrops" => Exists($"Backdrops/{Read("Backdrops/names")["names"]![name] ?? name}.jpg"),
        _ => throw new RecipeError($"no kind \"{section.Kind}\"; allowed: bundle, clips, skins, effects, sounds, music, backdrops"),
    };

    /// <summary>"clip:label,label" requires the clip and each of its labels.</summary>
    private bool HasClip(string set, string text)
    {
        var words = text.Split(':', ',');
        var clips = Known(set, LabelsOf);
        return words.Skip(1).Select(label => $"{words[0]}:{label}").Prepend(words[0]).All(clips.Contains);
    }

    private HashSet<string> Known(string path, Func<JsonNode, IEnumerable<string>> names)
    {
        if (!found.TryGetValue(path, out var known))
            found[path] = known = Exists(path + ".json") ? [.. names(Read(path))] : [];
        return known;
    }

    private IEnumerable<string> SpritesOf(JsonNode bundle) =>
        bundle["atlasNames"]!.AsArray()
            .SelectMany(atlas =>
                Read($"SpriteBundles/{(((string)atlas!).Contains('/') ? "" : "Atlases/")}{atlas}")
                ["animations"]!.AsArray())
            .Select(a => (string)a!["name"]!);

    private IEnumerable<string> LabelsOf(JsonNode set)
    {
        foreach (var animation in set["animations"]!.AsArray())
        {
            string name = (string)animation!["name"]!, asset = (string)animation["asset"]!;
            var slash = asset.LastIndexOf('/');
            yield return name;
            var clip = Read(asset[..slash])["clips"]!.AsArray().Single(c => (string)c!["name"]! == asset[(slash + 1)..])!;
            foreach (var label in clip["labels"]!.AsArray())
                yield return $"{name}:{label!["name"]}";
        }
    }

    private IEnumerable<(string Name, string Path)> SoundsOf(string list) =>
        File.ReadLines(Path.Combine(content, $"Sounds/{list}.txt"))
            .Select(line => line.Split(" = ")).Select(words => (words[0], words[1]));

    private bool Exists(string file) => File.Exists(Path.Combine(content, file));

    private JsonNode Read(string path) => JsonNode.Parse(File.ReadAllBytes(Path.Combine(content, path + ".json")))!;
}
