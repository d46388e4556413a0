/*
 * Times SaveManager with a player whose JSON is padded to a million characters. Measure builds the
 * player once, then Best runs the write and the read 60 times each and keeps the quickest. The
 * read needs the save that the writes left, so their order matters, and the player is deleted at
 * the end.
 */
using System.Globalization;

namespace Hexbanner.Workbench;

/// <summary>Measures writing and reading a save of one megabyte.</summary>
internal static class SaveBenchmarks
{
    private const int Runs = 60;

    [Benchmark("save")]
    private static IEnumerable<Measured> Measure()
    {
        var player = MakePlayer();
        yield return new Measured("save of 1 MB: written", Best(() => SaveManager.Save(player, isLocalSave: true)), "ms", 30, 60);
        yield return new Measured("save of 1 MB: read", Best(() => SaveManager.Load().RecoverPlayer(player, null)), "ms", 30, 60);
        // Otherwise the next benchmark would continue with this player.
        SaveManager.Delete(player);
        Remote.ClearRemoteSession();
    }

    private static Player MakePlayer()
    {
        var player = Player.current;
        SampleGame.Begin(player, CreatureFaction.Knights);
        var nodes = new JObject();
        // Each key is the current count, so keys run on from 0 without repeats. The size is only
        // checked after each batch of 500, because that serializes the whole player; the save may
        // thus exceed the limit by up to one batch.
        while (player.WriteJson().ToJson().Length < 1_000_000)
        {
            for (var i = 0; i < 500; i++)
                nodes[nodes.Count.ToString(CultureInfo.InvariantCulture)] = (JValue)JValue.FromJson(
                    """{"enabled":true,"events":{"Battle":{"state":3,"cooldown":1250.5,"army":["Footman","Archer","Bear"]}},"stars":2}""")!;
            player.worldMapData["nodes"] = nodes;
        }
        return player;
    }

    /// <summary>Processor time in milliseconds, which hardly depends on other programs.</summary>
    private static double Best(Action run)
    {
        var best = double.MaxValue;
        for (var i = 0; i < Runs; i++)
        {
            var start = Environment.CpuUsage.TotalTime;
            run();
            best = Math.Min(best, (Environment.CpuUsage.TotalTime - start).TotalMilliseconds);
        }
        return best;
    }
}
