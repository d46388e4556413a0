namespace Hexbanner.Server;

/// <summary>
/// Lists the offers of the calendar. The client decides by their conditions which ones it shows, and then requests the details.
/// </summary>
internal static class Offers
{
    /// <summary>More offers than can end in the five days that a game can be played without the server.</summary>
    private const int MaxEnded = 200;

    [Status]
    private static void Add(Call call, JObject status)
    {
        // The list is left out of replies about a single offer, because the client looks for new offers whenever it gets a list.
        if (call.Form.Texts.ContainsKey("offer"))
            return;
        var shown = call.Db.All(
            "select id, state, ends from offer where account = ?1 and (state > 0 or ends <= ?2)",
            row => (Id: row.GetInt32(0), State: row.GetInt32(1), IsOver: !row.IsDBNull(2) && row.GetTime(2) <= call.Now),
            call.Account.Id, call.Now);
        status["offers"] = new JObject
        {
            ["available"] = OfferCalendar.FindOpen(call.Server).Select(offer => (JValue)Announce(call, offer)).ToJArray(),
            ["accepted"] = shown.Where(offer => offer.State == ShownOffer.Accepted).Select(offer => (JValue)offer.Id).ToJArray(),
            // The client's countdown pauses while the game is closed, but offers of the calendar end for everybody at the same
            // time.
            ["rejected"] = shown.Where(offer => offer.State != ShownOffer.Accepted).Select(offer => (JValue)offer.Id).ToJArray(),
        };
    }

    private static JObject Announce(Call call, OpenOffer offer)
    {
        var description = new JObject { ["id"] = offer.Id, ["type"] = offer.Type };
        description.AppendExtra(call.Server.Rules["offers"].Object("description"));
        if (offer.Parent > 0)
            description["parentId"] = offer.Parent;
        if (offer.Product is { } product)
            description["product"] = product;
        if (offer.When is { } when)
            description["when"] = when;
        // All of them have begun. After the clock was ahead, the client's date can be earlier than the server's.
        if (offer.Ends is { } ends)
            description["to"] = ends;
        return description;
    }

    /// <summary>Returns the goods and prices for this player. They stay the same when he asks again.</summary>
    [Action("describeOffer")]
    private static JObject Describe(Call call)
    {
        var offer = OfferCalendar.Find(call.Server, call.Int("offer")) ?? throw new Refusal("not_available");
        var shown = ShownOffers.Find(call, offer.Id);
        if (shown is null)
            ShownOffers.Add(call, shown = Make(call, offer));
        var reply = new JObject().AppendExtra(shown.Body)!;
        reply["duration"] = offer.Ends is { } ends ? (ends - call.Now).TotalSeconds : OfferCalendar.DurationOf(call.Server, offer.Id);
        return reply;
    }

    /// <summary>Creates the details. If there is nothing for this player, the offer counts as rejected.</summary>
    private static ShownOffer Make(Call call, OpenOffer offer)
    {
        var picks = new OfferPicks(call, offer);
        var body = new JObject { ["type"] = offer.Type, ["data"] = picks.Resolve(offer.Rule.Object("data")) };
        if (picks.IsEmpty)
            return new(offer.Id, new JObject { ["type"] = offer.Type }, offer.Ends, ShownOffer.Rejected, 0);
        if (offer.Rule.Value("maxAmount") is { } most)
            body["maxAmount"] = most;
        if (offer.Parent > 0)
            body["isVisible"] = false;
        if (offer.Rule.Array("children") is { } parts)
            body["children"] = parts.Select((_, place) => (JValue)(offer.Id + place + 1)).ToJArray();
        return new(offer.Id, body, offer.Ends, ShownOffer.Active, 0);
    }

    /// <summary>Returns how many presents of an offer the player has received.</summary>
    [Action("refreshOffer")]
    private static JObject Refresh(Call call)
    {
        var offer = ShownOffers.Find(call, call.Int("offer")) ?? throw new Refusal("not_available");
        if (offer.Ends <= call.Now || offer.State != ShownOffer.Active)
            throw new Refusal("offer_ended");
        return new()
        {
            ["maxAmount"] = offer.MaxAmount,
            ["amount"] = offer.Given,
            ["now"] = call.Now,
            ["activeTo"] = offer.Ends,
            ["data"] = offer.Data,
        };
    }

    /// <summary>
    /// Handles the offers that the client reports as ended, and deletes those that neither side needs any more.
    /// </summary>
    [OnSave]
    private static void End(Call call, JObject before, JObject after)
    {
        foreach (var (field, state) in new[] { ("offersRejected", ShownOffer.Rejected), ("offersAccepted", ShownOffer.Accepted) })
            foreach (var ended in (call.JsonOrNull<JArray>(field) ?? []).Take(MaxEnded))
                ShownOffers.SetState(call, ended.Int("id"), state);
        var active = (after.Object("offers").Array("activeOffers") ?? []).Select(offer => offer.Int("id")).ToHashSet();
        foreach (var id in call.Db.All(
            "select id from offer where account = ?1 and ends <= ?2", row => row.GetInt32(0), call.Account.Id, call.Now))
            if (!active.Contains(id))
                ShownOffers.Remove(call, id);
    }
}
