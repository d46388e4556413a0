namespace Hexbanner.Server;

internal static class StatusRules
{
    /// <summary>Numbers that the server may change without a new client.</summary>
    [Status]
    private static void Add(Call call, JObject status)
    {
        foreach (var (key, value) in call.Server.Rules["status"].Object("status")!)
            status[key] = Growth.Resolve(call, value);
        status["vars"] = call.Server.Rules["vars"];
    }
}
