/*
 * Sells a chest in which the player may win the creature of an offer. The base class handles
 * payment, refund and logging, while Apply and Rollback here also move the offer's purchase count
 * up and down. Consume turns the server's draw into results and, on success, swaps one of them for
 * the offered creature before anything is given to the player. The terms of the offer are copied
 * into fields and saved, so the confirmation can be handled after a restart, when the offer may be
 * gone.
 */
namespace Hexbanner;

/// <summary>Buys a chest of a <see cref="CreatureChestOffer"/>.</summary>
[OperationType(6)]
public sealed class CreatureChestOperation : CreatureDrawOperation
{
    private const float XPFactor = 3;

    private CreatureMetadata? _creature;
    private long _serverId;
    private int _minAmount, _maxAmount;
    private int _amount;
    /// <summary>
    /// Carried along for saves and log entries; Consume does not use it.
    /// </summary>
    private int _amountBuy;

    /// <summary>Whether the player had none of the creatures when he paid.</summary>
    private bool _initialProbability;

    public CreatureChestOperation(JObject json) => FromJson(json);

    /// <param name="amount">The number of creatures for a player who has none yet.</param>
    public CreatureChestOperation(long timestamp, CreatureChestOffer offer, GameCost cost, int amount)
    {
        _timeStamp = timestamp;
        _cost = cost;
        _amount = amount;
        _creature = offer.creature;
        _serverId = offer.id;
        _minAmount = offer.minAmount;
        _maxAmount = offer.maxAmount;
        _amountBuy = offer.amountBuy;
        // Taken at construction, before the purchase can change what the player owns. It is also
        // true when there is no creature, because isOwned is false then.
        _initialProbability = !isOwned;
    }

    public override object subject => (type, _serverId);
    public override string shopReason => "NewCreatureChest " + _creature?.className;
    protected override string reason => "CreatureChest";

    private bool isOwned => _creature != null && Player.current.GetAvaliableUnit(_creature.className) is not null;

    public override bool Apply()
    {
        if (!base.Apply())
            return false;
        // Counted after the base class has taken the money, so a failed payment leaves the count
        // as it was and needs no rollback.
        Player.current.offers.CountPurchase(_serverId, 1, price.currency);
        return true;
    }

    public override void Rollback()
    {
        base.Rollback();
        Player.current.offers.CountPurchase(_serverId, -1, price.currency);
    }

    public override bool Consume(JObject json)
    {
        var player = Player.current;
        var results = ExtractResult(json.Array("chestResult"), json.Bool("isLimited"));
        // Runs before the swap below, so it is given the creatures as the server drew them,
        // without the prize.
        Chest.AddPremiumXPResult(results, XPFactor);
        if (json.Bool("success"))
        {
            // A slot of -1 fails the pattern, and the results then stay as drawn, though the
            // attempts are still reset and the event still fires.
            if (FindSuitableSlot(results) is >= 0 and var slot)
            {
                results.RemoveAt(slot);
                // isOwned is asked now, not taken from _initialProbability, so a creature gained
                // since the payment counts. It must run before ApplyChestResult, which may give
                // the player this very creature. An owner gets a seeded random amount between the
                // offer's bounds, others get _amount.
                var amount = isOwned ? player.GetRandomValue(Player.NumSeedChests, _minAmount, _maxAmount) : _amount;
                // The prize goes to the end of the list rather than into the freed slot. With four
                // results and slot 1, the old entries 2 and 3 move to 1 and 2, and the prize
                // becomes entry 3.
                results.Add(new ChestResultUnitSimple(_creature, amount, isPrize: true));
            }
            // The popup may have closed, or the game restarted, since the purchase.
            if (player.offers.activeOffers.FirstOrDefault(offer => offer.id == _serverId) is CreatureChestOffer sold)
                sold.attempts = 0;
            player.onSuccessfulCreatureChest.Fire();
        }
        // Comes after the swap, so that the player gets the prize and not the creature it has
        // replaced.
        Chest.ApplyChestResult(results);
        PlatformExtrasManager.LogOffer("creatureChest-" + _creature?.className, "buy");
        CommonUI.current.MakeChestResultPopup(results, ChestResultType.Creatures);
        LogResults(results);
        return true;
    }

    /// <summary>
    /// Records of other types than "unit" are dropped. Missing records give an empty list, since
    /// the null passes through to ReadCreatures, which treats it as empty.
    /// </summary>
    private static List<ChestResult> ExtractResult(JArray? records, bool isLimited) =>
    [
        .. ReadCreatures(records?.Where(record => record.String("type") == "unit").ToJArray()).Select(drawn => isLimited
            ? new ChestResultUnit(drawn.creature, drawn.count)
            : new ChestResultUnitPremium(drawn.creature, drawn.count)),
    ];

    /// <summary>
    /// The index of the result that the offered creature replaces: one of the same kind, or else of a similar rareness. -1 for
    /// none.
    /// </summary>
    private int FindSuitableSlot(List<ChestResult> results)
    {
        if (_creature == null)
            return -1;
        // Elite and Legend creatures look for a Legend and then an Elite; all others look for a
        // Rare and then a Common.
        var isRare = _creature.rareness is CreatureRareness.Elite or CreatureRareness.Legend;
        Predicate<CreatureMetadata>[] wishes =
        [
            unit => unit.className == _creature.className,
            unit => unit.rareness == (isRare ? CreatureRareness.Legend : CreatureRareness.Rare),
            unit => unit.rareness == (isRare ? CreatureRareness.Elite : CreatureRareness.Common),
        ];
        // Select is lazy, so a later wish is searched only when the earlier ones found nothing.
        // For an offered Elite and a draw of Common, Rare and another Elite, the first two wishes
        // give -1 and the third gives 2.
        return wishes.Select(wish => results.FindIndex(result => result is ChestResultUnitPremium { creature: { } unit } && wish(unit)))
            .FirstOrDefault(place => place >= 0, -1);
    }

    protected override void AddDetails(JObject json)
    {
        json["serverId"] = _serverId;
        json["creature"] = _creature?.className;
        json["minAmount"] = _minAmount;
        json["maxAmount"] = _maxAmount;
        json["amount"] = _amount;
        json["amountBuy"] = _amountBuy;
        json["initialProbability"] = _initialProbability;
    }

    public override void FromJson(JObject json)
    {
        base.FromJson(json);
        _serverId = json.Long("serverId", -1);
        // Without a known creature the field is null. Consume then finds no slot and leaves the
        // draw unchanged.
        _creature = CreatureMetadata.Find(json.String("creature"));
        _minAmount = json.Int("minAmount");
        _maxAmount = json.Int("maxAmount");
        _amount = json.Int("amount");
        _amountBuy = json.Int("amountBuy");
        _initialProbability = json.Bool("initialProbability");
    }

    public override bool IdentifiedByJson(JObject? json) => json is not null && json.Int("type") == type
        && json.Long("timestamp") == _timeStamp && json.Long("serverId") == _serverId;

    /// <summary>
    /// Compares the same two fields as GetHashCode; both must change together, or equal operations
    /// would get lost in hash sets and dictionaries.
    /// </summary>
    public override bool Equals(object? obj) =>
        obj is CreatureChestOperation other && other._timeStamp == _timeStamp && other._serverId == _serverId;

    public override int GetHashCode() => HashCode.Combine(_timeStamp, _serverId);
}
