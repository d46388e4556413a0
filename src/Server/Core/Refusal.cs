namespace Hexbanner.Server;

/// <summary>The exception that ends a request with an error code for the client. The transaction is rolled back.</summary>
public sealed class Refusal(string code, JObject? extra = null, string? detail = null) : Exception(code)
{
    public const string InvalidInput = "invalid_input";
    public const string ServerError = "server_error";

    public string Code { get; } = code;
    public JObject? Extra { get; } = extra;

    /// <summary>Tells the client how long the player has to wait before he can try again.</summary>
    public static Refusal TooOften(DateTime now, TimeSpan wait) =>
        new("too_often", new JObject { ["currentTime"] = now, ["availableTime"] = now + wait });

    public JObject ToJson()
    {
        var error = new JObject { ["code"] = Code };
        if (detail is not null)
            error["subcode"] = detail;
        if (Extra is not null)
            error["extra"] = Extra;
        return error;
    }
}
