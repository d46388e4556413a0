namespace Hexbanner.Server;

/// <summary>Legal texts, and actions for which this server only needs a minimal reply.</summary>
internal static class Notices
{
    /// <summary>If a text is missing here, the client shows its own.</summary>
    [Action("GetPrivacy")]
    private static JObject GetPrivacy(Call call)
    {
        var documents = call.Server.Rules["legal"].Object(call.Text("type", 20)) ?? throw new Refusal("not_found");
        var text = documents.String(call.Language) ?? documents.String(AiNames.English);
        return new JObject { ["data"] = new JObject { ["text"] = text } };
    }

    /// <summary>Attribution data, which is discarded.</summary>
    [Action("reportCampaignInfo")]
    private static JObject? ReportCampaignInfo(Call call) => null;
}
