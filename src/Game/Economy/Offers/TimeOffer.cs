namespace Hexbanner;

/// <summary>An offer with a deadline. Its countdown pauses while the game is closed.</summary>
public abstract class TimeOffer : Offer
{
    public DateTime endsOnUtc;
    public double _seconds;

    public override double? secondsLeft => _seconds;
    public override bool isExpired => _seconds <= 0;

    public override bool ReadRequest(OfferInfoCache info, JObject? request)
    {
        if (!base.ReadRequest(info, request))
            return false;
        _seconds = request.Double("duration");
        if (isExpired && info.activeTo < DateTime.MaxValue)
            _seconds = (info.activeTo - Clock.utcNow).TotalSeconds;
        if (isExpired)
            return false;
        endsOnUtc = Clock.utcNow.AddSeconds(_seconds);
        return true;
    }

    public override bool ReadJson(JObject obj, DateTime baseTimestampUtc)
    {
        if (!base.ReadJson(obj, baseTimestampUtc))
            return false;
        endsOnUtc = obj.DateTimeUtc("endsOn");
        _seconds = Math.Max(0, (endsOnUtc - baseTimestampUtc).TotalSeconds);
        return true;
    }

    public override void WriteJson(JObject obj)
    {
        base.WriteJson(obj);
        // Calculated anew for each save: since the countdown pauses while the game is closed, the first date would be too early.
        obj["endsOn"] = Clock.utcNow.AddSeconds(_seconds);
    }

    public override bool Step(float dt)
    {
        _seconds = Math.Max(0, _seconds - dt);
        return !isExpired;
    }

    public override void End()
    {
        _seconds = 0;
        Player.current.cache.offers.MarkEnded(id);
    }
}
