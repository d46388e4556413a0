using System.Diagnostics;
using Hexbanner.Studio;

try
{
    switch (args)
    {
        case ["bake"]: Make(StudioPaths.Content); break;
        case ["bake", var folder]: Make(Path.GetFullPath(folder)); break;
        case ["check"]: return Check();
        case ["show"]: Packages.Install(); Preview.Everything(); break;
        case ["show", .. var names]: Packages.Install(); ParallelJobs.Run(names.Select(name => (Action)(() => Preview.One(name)))); break;
        default:
            Console.WriteLine("""
                bake [FOLDER]    updates the game's graphics and sounds in artifacts/content, or in FOLDER
                check            lists the names of recipes/wanted.txt without a resource
                show [NAME ...]  saves previews in artifacts/show. NAME is a creature, a sprite bundle, a scene, an effect, or a part of an icon's name
                """);
            return 1;
    }
    return 0;
}
catch (RecipeErrors errors)
{
    Console.Error.WriteLine(errors.Message);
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
    var missing = WantedNames.Missing(StudioPaths.Content).ToList();
    missing.ForEach(Console.WriteLine);
    return missing.Count == 0 ? 0 : 1;
}
