/*
 * Takes offers off the active list and announces the change. Step advances the countdowns and
 * calls CheckEnded once an offer is over. CheckEnded sends offers that the cache has as accepted
 * or rejected to Finish, and expired ones to EndOffer, which queues them for the report to the
 * server. Changes set _shouldReportUpdate, and ReportUpdate turns it into one event, however many
 * changes came before.
 */
namespace Hexbanner;

public sealed partial class Offers
{
    private readonly record struct OfferEndInfo(int id, int amountBuy, bool isAccepted);

    private bool _shouldReportUpdate;

    public void Step(float dt)
    {
        ReportUpdate();
        var isOver = false;
        // The loop doesn't stop at the first finished offer, because the other countdowns must
        // advance too. Removal waits until after it, since changing the list here would break the
        // enumeration.
        foreach (var offer in _activeOffers)
            if (!offer.Step(dt) || IsFinished(offer))
                isOver = true;
        if (!isOver)
            return;
        shouldCheck = true;
        CheckEnded();
        _player.LogAction("offer.checkEnded", new JObject
        {
            ["deltaTime"] = dt,
            ["timezone"] = TimeZoneInfo.Local.BaseUtcOffset.ToString(),
        });
        ReportUpdate();
    }

    private void ReportUpdate()
    {
        if (!_shouldReportUpdate)
            return;
        // Cleared before the event, so that a change made by a listener is reported by a later
        // call.
        _shouldReportUpdate = false;
        onOffersUpdated.Fire(this);
    }

    /// <summary>
    /// Asks the cache directly, as this class's CheckOffer returns Active for an offer in the list.
    /// </summary>
    private bool IsFinished(Offer offer) =>
        _player.cache.offers.CheckOffer(offer.id) is OfferStatus.Accepted or OfferStatus.Rejected;

    /// <summary>Removes the offers that the server has finished, and ends those that have expired.</summary>
    private void CheckEnded()
    {
        var expired = new List<OfferEndInfo>();
        var isChanged = false;
        for (var i = _activeOffers.Count - 1; i >= 0; i--)
        {
            // Ending an offer can remove others from the list.
            if (i >= _activeOffers.Count)
                continue;
            var offer = _activeOffers[i];
            if (IsFinished(offer))
            {
                Finish(offer, i);
                isChanged = true;
            }
            else if (offer.isExpired)
                expired.Add(new(offer.id, offer.amountBuy, offer.isAccepted));
        }
        foreach (var end in expired)
            EndOffer(end.id, end.amountBuy, end.isAccepted);
        if (expired.Count == 0 && !isChanged)
            return;
        _player.Save(false);
        // Starts the waiting time of offers with an embargo, which need an empty list.
        if (_activeOffers.Count == 0)
            lastOfferEndedTimeUtc = Clock.utcNow;
        _shouldReportUpdate = true;
    }

    private void Finish(Offer offer, int place)
    {
        offer.End();
        // End may have changed the list, and removing by a stale index would drop a different
        // offer.
        if (place >= _activeOffers.Count || _activeOffers[place] != offer)
            return;
        _activeOffers.RemoveAt(place);
        var isAccepted = _player.cache.offers.CheckOffer(offer.id) == OfferStatus.Accepted;
        _player.LogAction("offer.ended", new JObject { ["id"] = offer.id, ["accepted"] = isAccepted });
    }

    /// <summary>Ends an offer and reports that to the server with the next save.</summary>
    public void EndOffer(int id, int amount, bool accepted)
    {
        if (id < 1)
            return;
        // An offer that isn't active is still recorded and marked below.
        if (_activeOffers.FindLastIndex(offer => offer.id == id) is >= 0 and var place)
        {
            _activeOffers.RemoveAt(place);
            _shouldReportUpdate = true;
        }
        (accepted ? _accepted : _rejected).recently.Add((id, amount));
        _player.LogAction(accepted ? "offer.accepted" : "offer.rejected", new JObject { ["id"] = id, ["amount"] = amount });
        _player.cache.offers.MarkEnded(id);
    }
}
