/*
 * Measures how long it takes to register the content, load a selection of templates and copy the
 * creature templates, and appends the times to a text log. It asserts nothing, so it fails only on
 * an exception outside the inner catch.
 */
namespace Hexbanner.Tests;
public class ProbeTests
{
    static void Say(string t) => File.AppendAllText("/tmp/probe.txt", t + "\n");
    [Fact]
    public void Probe()
    {
        Log.output = (l, t) => Say(l + ": " + t);
        var w = System.Diagnostics.Stopwatch.StartNew();
        ContentLibrary.Register();
        Say("register " + w.ElapsedMilliseconds);
        w.Restart();
        // A template that fails to load is logged with its path and the loop goes on.
        foreach (var p in Templates.paths.Where(p => p.StartsWith("Creatures/") || p.StartsWith("Spells/") || p.StartsWith("Battle") || p.StartsWith("Items") || p.StartsWith("Recipes") || p.StartsWith("Skin")))
            try { Templates.Load(p); } catch (Exception e) { Say(p + " " + e.ToString()); }
        Say("all templates " + w.ElapsedMilliseconds);
        // Repeated rounds let one-time costs of the first be told from the steady cost.
        for (var i = 0; i < 3; i++)
        {
            w.Restart();
            var n = 0;
            foreach (var p in Templates.paths.Where(p => p.StartsWith("Creatures/")).ToList())
                for (var j = 0; j < 20; j++) { EngineObject.DestroyImmediate(EngineObject.Instantiate(Templates.Load(p)!)); n++; }
            Say($"{n} copies " + w.Elapsed.TotalMilliseconds);
        }
    }
}
