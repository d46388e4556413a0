using System.Diagnostics;
using Hexbanner.Studio;

try
{
    switch (args)
    {
        case ["bake"]: Make(Places.Content); break;
        case ["bake", var folder]: Make(Path.GetFullPath(folder)); break;
        default:
            Console.WriteLine("""
                bake [FOLDER]    brings the game's content up to date, in artifacts/content if no folder is given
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
    if (!Bake.Run(content, ContentStore.OfUser)) return;
    var files = new DirectoryInfo(content).GetFiles("*", SearchOption.AllDirectories);
    Console.WriteLine($"content: {files.Length} files, {files.Sum(f => f.Length) / 1048576.0:0.0} MB, in {watch.Elapsed.TotalSeconds:0.0} s");
}
