namespace Hexbanner;

/// <summary>How far an offer has come for this player.</summary>
public enum OfferStatus { None, Active, Ended, Rejected, Accepted }
