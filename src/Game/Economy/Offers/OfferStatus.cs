namespace Hexbanner;

/// <summary>The state of an offer for this player.</summary>
public enum OfferStatus { None, Active, Ended, Rejected, Accepted }
