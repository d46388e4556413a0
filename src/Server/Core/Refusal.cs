namespace Hexbanner.Server;

/// <summary>The exception that ends a request with an error code for the client. The transaction is rolled back.</summary>
public sealed class Refusal(string code, JObject? extra = null, string? detail = null) : Exception(code)
{
    public const string InvalidInput = "invalid_input";
    public const string ServerError = "server_error";

    public string Code { get; } = code;
    public JObject? Extra { get; } = extra;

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
