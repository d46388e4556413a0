using System.Diagnostics;
using Hexbanner.Studio;

var watch = Stopwatch.StartNew();
var output = new Output(Places.Content);
Parallel.ForEach(Maker.All.SelectMany(m => m.Jobs(output)), job => job());
var files = Directory.GetFiles(Places.Content, "*", SearchOption.AllDirectories);
Console.WriteLine($"baked {files.Length} files, {files.Sum(f => new FileInfo(f).Length) / 1048576.0:0.0} MB, in {watch.Elapsed.TotalSeconds:0.0} s");
