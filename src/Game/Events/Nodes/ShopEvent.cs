namespace Hexbanner;

/// <summary>The stock of a shop for players who began with a certain faction.</summary>
public sealed class BigInfoCreature
{
    public CreatureFaction faction;
    public InfoCreature[] creature = [];
}

/// <summary>A shop whose creatures depend on the player's first faction.</summary>
public sealed class ShopEvent : ShopEventBase
{
    public BigInfoCreature[] creatures = [];

    protected override void FillShop()
    {
        if (_stock.Length > 0 || creatures.Length == 0)
            return;
        var first = Player.current.factions.Count > 0 ? Player.current.factions[0].faction : CreatureFaction.Unknown;
        var offered = Array.Find(creatures, entry => entry.faction == first) ?? creatures[^1];
        _stock = [.. offered.creature.Select(offer => new InfoCreature
        {
            creatureName = offer.creatureName,
            startAmount = offer.startAmount,
            amount = offer.startAmount,
        })];
    }
}
