namespace Hexbanner;

/// <summary>A ring grows by its number, as amulets do.</summary>
public partial class ItemRing : Item;

/// <summary>A ring with one look at every level.</summary>
public sealed partial class ItemRingCustom : Item;
