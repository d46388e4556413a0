using Hexbanner.Server;

namespace Hexbanner.Workbench;

/// <summary>
/// A clan mate of the player whose requests are mutated. Whatever the server has accepted from the other one, these requests must
/// succeed, take no longer than before, and not get much longer replies.
/// </summary>
internal sealed class SecondPlayer
{
    private const int MaxMegabytesMore = 8;
    private const int MaxLettersMore = 10_000;
    private const double MaxSecondsMore = 0.5;
    private const string Address = "127.0.0.2";

    private readonly Dictionary<string, Form> round = [];
    private readonly Dictionary<string, Cost> usual = [];
    private readonly string data;

    /// <summary>Creates his account in the clan of the first player, with a copy of that player's game.</summary>
    public SecondPlayer(GameServer server, long first, JObject save, JObject army)
    {
        requests = RequestSender.Join(server, Address, level: 1);
        data = requests.Encrypt(save);
        requests.Ask(server, "save", ("data", data));
        requests.Ask(server, "joinClan", ("id", $"{server.Db.Number("select clan from clan_member where account = ?1", first)}"));
        Add("getProfile", ("id", $"{first}"));
        Add("getClan");
        Add("getClanMessages", ("from", "0"));
        // Mode 2 asks for a recorded army.
        Add("matchDuel", ("army", requests.Encrypt(army)), ("mode", "2"), ("duelsBattleMode", "0"), ("eventType", "-1"));
        Add("getLadder", ("cluster", "1"));
    }

    /// <summary>For further requests of his.</summary>
    public RequestSender requests { get; }

    private readonly record struct Cost(double Seconds, long Bytes, int Letters);

    /// <summary>Saves his game again. Returns the error code, or null.</summary>
    public string? Save(GameServer server, JArray parcels) =>
        requests.Send(server, "save", ("data", data), ("consumedParcels", parcels.ToJson())).Object("error").String("code");

    /// <summary>Measures his requests before the first player does anything unusual.</summary>
    public void Remember(GameServer server)
    {
        foreach (var (action, form) in round)
            usual[action] = Measure(server, action, form, out _);
    }

    /// <summary>Sends his usual requests. Returns what is wrong with them.</summary>
    public IEnumerable<string> Visit(GameServer server)
    {
        foreach (var (action, form) in round)
        {
            var before = usual[action];
            var now = Measure(server, action, form, out var reply);
            var code = reply.Object("error").String("code");
            if (code is Server.Refusal.ServerError or Server.Refusal.InvalidInput)
                yield return $"{action} of another player fails with \"{code}\"";
            if (now.Seconds - before.Seconds is > MaxSecondsMore and var later)
                yield return $"{action} of another player takes {later:0.0} s longer than before";
            if ((now.Bytes - before.Bytes) >> 20 is > MaxMegabytesMore and var more)
                yield return $"{action} of another player needs {more} MB more than before";
            if (now.Letters - before.Letters is > MaxLettersMore and var longer)
                yield return $"the reply to {action} of another player is {longer:N0} letters longer than before";
            if (Read(action, reply) is { } fault)
                yield return $"the game of another player can't read the reply to {action}: {fault}";
        }
    }

    private static Cost Measure(GameServer server, string action, Form form, out JObject reply)
    {
        // Not the elapsed time, because the machine can be busy.
        var (start, allocated) = (Environment.CpuUsage.TotalTime, GC.GetAllocatedBytesForCurrentThread());
        reply = server.Answer(action, form, Address);
        return new(
            (Environment.CpuUsage.TotalTime - start).TotalSeconds, GC.GetAllocatedBytesForCurrentThread() - allocated, reply.ToJson().Length);
    }

    /// <summary>Reads the records of other players as the game does. Returns the exception, or null.</summary>
    private static string? Read(string action, JObject reply)
    {
        try
        {
            if (reply.Object("result") is { } result && action is "getProfile" or "matchDuel")
                DuelsEnemy.Read(action == "matchDuel" ? result.Object("enemy") : result, true);
            return null;
        }
        catch (Exception error) when (error is InvalidCastException or NullReferenceException or ArgumentException)
        {
            return error.Message;
        }
    }

    private void Add(string action, params (string Name, string Value)[] fields) => round[action] = requests.MakeForm(fields);
}
