namespace Hexbanner;

/// <summary>A shop that sells the creatures which the player already owns.</summary>
public sealed class ShopEventCustom : ShopEventBase
{
    private const int CountSlots = 5;

    /// <summary>The total leadership of the creatures for sale in each slot.</summary>
    public int leadership;

    protected override void FillShop()
    {
        if (_stock.Length == 0)
            _stock = new InfoCreature?[CountSlots];
        var owned = Player.current.unitsAvailable;
        for (var i = 0; i < _stock.Length && i < owned.Count; i++)
        {
            if (_stock[i] is not null || CreatureMetadata.Find(owned[i].name) is not { } creature)
                continue;
            var amount = creature.leadership > 0 ? Math.Max(1, leadership / creature.leadership) : 1;
            _stock[i] = new() { creatureName = owned[i].name, startAmount = amount, amount = amount };
        }
    }
}
