namespace Hexbanner.Server;

/// <summary>Texts of the server, and questions to which it has little to say.</summary>
internal static class Notices
{
    /// <summary>The game has texts of its own for what isn't here.</summary>
    [Action("GetPrivacy")]
    private static JObject GetPrivacy(Call call)
    {
        var documents = call.Server.Rules["legal"].Object(call.Text("type", 20)) ?? throw new Refusal("not_found");
        var text = documents.String(call.TextOrNull("language", 10) ?? "en") ?? documents.String("en");
        return new JObject { ["data"] = new JObject { ["text"] = text } };
    }

    /// <summary>The status names none, so nobody has a reason to ask.</summary>
    [Action("describeRemoteMessage")]
    private static JObject DescribeRemoteMessage(Call call) => throw new Refusal("not_found");

    /// <summary>Where players come from is nobody's business here: nothing of it is kept.</summary>
    [Action("reportCampaignInfo")]
    private static JObject? ReportCampaignInfo(Call call) => null;
}
