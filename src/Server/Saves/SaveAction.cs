namespace Hexbanner.Server;

internal static class SaveAction
{
    /// <summary>Enough for the numbers of 50,000 parcels. If such a list were refused, the player couldn't save any more.</summary>
    private const int MaxParcelsLength = 500_000;

    /// <summary>
    /// Stores the document, confirms its pending operations and marks the consumed parcels, in one transaction.
    /// </summary>
    [Action("save")]
    private static JObject Save(Call call)
    {
        var last = call.Db.Text("select document from save where account = ?1", call.Account.Id) ?? "";
        // Other players don't wait for the parsing. If another save is stored meanwhile, both documents are parsed again.
        var (document, extra, before) = call.SlowWork.Get(last, () => Read(call, last));
        if (SaveDocument.IsTooNew(document))
            throw new Refusal("invalid_version");
        SaveDocument.Check(document);
        // A delayed copy of an older save. With this error, the client signs in again and loads the newer save.
        if (document.Long("logCounter") < before.Long("logCounter"))
            throw new Refusal("not_authenticated");
        SaveDocument.Store(call, document, extra);
        if (call.LanguageOrNull("ingameLang") is { } language)
            call.Db.Run("update account set language = ?2 where id = ?1", call.Account.Id, language);
        // Reload the account, so that the following steps see the new document.
        call = call.For(Sessions.Find(call.Server, call.Form));
        Parcels.MarkReceived(call, call.JsonOrNull<JArray>("consumedParcels", MaxParcelsLength));
        var confirmed = Orders.Confirm(call, PendingOperations(document));
        foreach (var listener in Features.All.OnSave)
            listener(call, before, document);
        return new JObject { ["exchangeOperations"] = confirmed, ["battlepass"] = Pass.Describe(call) };
    }

    private static (JObject Document, JObject? Extra, JObject Before) Read(Call call, string last)
    {
        var document = call.Payload("data", SaveDocument.MaxBytes(call, call.Account.Created));
        document["userId"] = call.Account.Id;
        return (document.KeepJson(), call.PayloadOrNull("extra"), JValue.FromJson(last) as JObject ?? new());
    }

    private static JArray PendingOperations(JObject document)
    {
        var pending = document.Value("exchangeOperations");
        // Some saves wrap the list in an object of the same name.
        return (pending is JObject wrapped ? wrapped.Value("exchangeOperations") : pending) as JArray ?? [];
    }
}
