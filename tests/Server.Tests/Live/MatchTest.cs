/*
 * Starts duels through normal requests and follows them over a live connection. A test can pass
 * the reply of Match to Register, which needs its registration token, then call Wait and read the
 * messages that have gathered in the returned list.
 */
namespace Hexbanner.Server.Tests;

/// <summary>A base for tests of matchmaking.</summary>
public abstract class MatchTest : ServerTest
{
    protected static JObject Army(int footmen = 40) => new()
    {
        ["version"] = 57,
        ["mana"] = 12,
        ["army"] = new JArray { new JObject { ["id"] = "Footman", ["count"] = footmen }, null, null, null, null },
        ["faction"] = "Knights",
        ["spells"] = new JObject(),
    };

    /// <summary>
    /// The form keeps the last value of a name, so a "mode" among the extra fields wins over the
    /// argument.
    /// </summary>
    protected static JObject Match(TestPlayer player, int mode, params (string, object)[] fields) =>
        player.Ask("matchDuel", MakeForm(player, [("mode", mode), .. fields]));

    /// <param name="fields">They replace default fields of the same name.</param>
    protected static (string, object)[] MakeForm(TestPlayer player, params (string, object)[] fields) =>
        [("army", player.Payload(Army())), ("packed", "0"), ("duelsBattleMode", 0), ("eventType", -1), .. fields];

    protected void Wait(int seconds)
    {
        // Wait(3) gives three ticks one second apart; a single skip of three seconds would give
        // the server only one.
        for (var i = 0; i < seconds; i++)
        {
            Clock.Skip(TimeSpan.FromSeconds(1));
            Server.Tick();
        }
    }

    /// <summary>Registers for a live battle.</summary>
    /// <returns>All messages that the client receives, also later ones.</returns>
    protected List<JObject> Register(JObject match)
    {
        var line = new RecordingConnection();
        Server.Live.Open(line);
        var register = new JObject { ["c"] = "register", ["token"] = match["registration"], ["trimLeadership"] = true };
        Server.Live.Receive(line, register.ToJson());
        return line.Heard;
    }

    private sealed class RecordingConnection : LiveConnection
    {
        public List<JObject> Heard { get; } = [];
        protected internal override void Send(string text) => Heard.Add((JObject)JValue.FromJson(text)!);
        /// <summary>
        /// A close joins the same list as the messages, which keeps its place in their order; code
        /// and reason are dropped.
        /// </summary>
        protected internal override void Close(int code, string reason) => Heard.Add(new JObject { ["c"] = "closed" });
    }
}
