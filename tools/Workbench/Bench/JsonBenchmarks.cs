using System.Diagnostics;

namespace Hexbanner.Workbench;

internal static class JsonBenchmarks
{
    private const int Rounds = 40;

    /// <summary>Writes and reads a document like the save of a long-time player.</summary>
    [Benchmark("json")]
    private static IEnumerable<Measured> Save()
    {
        var units = new JArray();
        for (var i = 0; i < 7000; i++)
            units.Add(new JObject
            {
                ["id"] = "Creature" + i % 119,
                ["count"] = i * 7919,
                ["factor"] = i / 7.0,
                ["isUsed"] = i % 2 == 0,
                ["seen"] = DateTime.UnixEpoch.AddMinutes(i),
                ["name"] = "Мира",
            });
        var (writing, reading) = (double.MaxValue, double.MaxValue);
        for (var round = 0; round < Rounds; round++)
        {
            var start = Stopwatch.GetTimestamp();
            var text = units.ToJson();
            writing = Math.Min(writing, Stopwatch.GetElapsedTime(start).TotalMilliseconds * 1e6 / text.Length);
            start = Stopwatch.GetTimestamp();
            JValue.FromJson(text);
            reading = Math.Min(reading, Stopwatch.GetElapsedTime(start).TotalMilliseconds * 1e6 / text.Length);
        }
        yield return new Measured("JSON of 1 MB: written", writing, "ms", 20, 100);
        yield return new Measured("JSON of 1 MB: read", reading, "ms", 20, 100);
    }
}
