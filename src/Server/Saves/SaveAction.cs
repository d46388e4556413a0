namespace Hexbanner.Server;

internal static class SaveAction
{
    /// <summary>One transaction confirms the pending operations, takes the parcels off the list and stores the document.</summary>
    [Action("save")]
    private static JObject Save(Call call)
    {
        var document = call.Payload("data");
        if (SaveDocument.IsTooNew(document))
            throw new Refusal("invalid_version");
        SaveDocument.Check(document);
        var before = call.Account.Document;
        // A late copy of an older save. The client then signs in again, and gets the newer game from here.
        if (document.Long("logCounter") < before.Long("logCounter"))
            throw new Refusal("not_authenticated");
        SaveDocument.Store(call, document, call.PayloadOrNull("extra") ?? call.Account.Extra);
        // From here on everybody sees the player as he is now.
        call = call.For(Sessions.Find(call.Server, call.Form));
        Parcels.Take(call, call.JsonOrNull<JArray>("consumedParcels"));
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
