namespace Hexbanner.Server;

internal static class SaveAction
{
    private const int MaxBytes = 2 << 20;

    /// <summary>
    /// Stores the document, confirms its pending operations and marks the consumed parcels, in one transaction.
    /// </summary>
    [Action("save")]
    private static JObject Save(Call call)
    {
        var document = call.Payload("data", MaxBytes);
        if (SaveDocument.IsTooNew(document))
            throw new Refusal("invalid_version");
        SaveDocument.Check(document);
        var before = call.Account.Document;
        // A delayed copy of an older save. With this error, the client signs in again and loads the newer save.
        if (document.Long("logCounter") < before.Long("logCounter"))
            throw new Refusal("not_authenticated");
        SaveDocument.Store(call, document, call.PayloadOrNull("extra"));
        if (call.LanguageOrNull("ingameLang") is { } language)
            call.Db.Run("update account set language = ?2 where id = ?1", call.Account.Id, language);
        // Reload the account, so that the following steps see the new document.
        call = call.For(Sessions.Find(call.Server, call.Form));
        Parcels.MarkReceived(call, call.JsonOrNull<JArray>("consumedParcels"));
        var confirmed = Orders.Confirm(call, PendingOperations(document));
        foreach (var listener in Features.All.OnSave)
            listener(call, before, document);
        return new JObject { ["exchangeOperations"] = confirmed };
    }

    private static JArray PendingOperations(JObject document)
    {
        var pending = document.Value("exchangeOperations");
        // Some saves wrap the list in an object of the same name.
        return (pending is JObject wrapped ? wrapped.Value("exchangeOperations") : pending) as JArray ?? [];
    }
}
