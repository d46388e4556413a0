using System.Diagnostics;

namespace Hexbanner.Workbench;

/// <summary>Measures opening and scrolling a long clan chat.</summary>
internal static class ChatBenchmarks
{
    [Benchmark("chat")]
    private static IEnumerable<Measured> Measure()
    {
        const int Times = 20;
        const int Messages = 200;
        new GameObject("camera").AddComponent<Camera>();
        SampleGame.Begin(Player.current, CreatureFaction.Knights);
        var result = new JObject { ["messages"] = Enumerable.Range(1, Messages).Select(Make).ToJArray() };
        var times = new List<double>();
        ClansPopupChat chat = null!;
        for (var i = 0; i < Times; i++)
        {
            if (chat != null)
                EngineObject.Destroy(chat.gameObject);
            HeadlessHost.Run();
            var start = Stopwatch.GetTimestamp();
            chat = Popup.Spawn(Popup.Prototype<ClansPopupChat>());
            SampleReplies.Give(chat, "getClanMessages", result);
            var slowest = 0.0;
            for (var frame = 0; frame < 60; frame++)
            {
                HeadlessHost.Run();
                slowest = Math.Max(slowest, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
                start = Stopwatch.GetTimestamp();
            }
            times.Add(slowest);
        }
        yield return new Measured($"slowest frame while a chat of {Messages} messages opens", times.Order().ElementAt(Times / 2), "ms", 16, 33);
        HeadlessHost.RunSeconds(3);
        var (milliseconds, bytes) = FrameCost.Measure(300, () => chat.scroll.offset = (chat.scroll.offset + 60) % (chat.scroll.length - chat.scroll.height));
        yield return new Measured($"frame while {Messages} messages scroll", milliseconds, "ms", 2, 4);
        yield return new Measured("memory allocated by a frame that scrolls over what was seen before", bytes, "B", 0, 1024);
    }

    private static JValue Make(int id) => new JObject
    {
        ["id"] = id,
        ["type"] = id % 10 == 0 ? 2 : 0,
        ["author"] = "Mirelle",
        ["body"] = "The raid starts at eight. Bring everyone who can hold a shield, and somebody who can hold two.",
        ["resourceId"] = "iron",
        ["totalAmount"] = 10,
    };
}
