using System.Diagnostics;
using Hexbanner.Studio;

try
{
    switch (args)
    {
        case ["bake"]: Make(Places.Content); break;
        case ["bake", var folder]: Make(Path.GetFullPath(folder)); break;
        case ["check"]: return Check();
        case ["show"]: Packages.Install(); Show.Everything(); break;
        case ["show", .. var names]: Packages.Install(); Work.Together(names.Select(name => (Action)(() => Show.One(name)))); break;
        default:
            Console.WriteLine("""
                bake [FOLDER]    brings the game's content up to date, in artifacts/content if no folder is given
                check            tells which names of wanted.txt have no picture
                show [NAME ...]  draws sheets into artifacts/show: all clips of a creature, a bundle of sprites, a scene, an effect, the icons with a word in their names
                """);
            return 1;
    }
    return 0;
}
catch (RecipeMistakes mistakes)
{
    Console.Error.WriteLine(mistakes.Message);
    return 1;
}

static void Make(string content)
{
    var watch = Stopwatch.StartNew();
    if (!Bake.Run(content, ContentStore.OfUser))
        return;
    var files = new DirectoryInfo(content).GetFiles("*", SearchOption.AllDirectories);
    Console.WriteLine($"content: {files.Length} files, {files.Sum(f => f.Length) / 1048576.0:0.0} MB, in {watch.Elapsed.TotalSeconds:0.0} s");
}

static int Check()
{
    var missing = WantedNames.Missing(Places.Content).ToList();
    missing.ForEach(Console.WriteLine);
    return missing.Count == 0 ? 0 : 1;
}
