/*
 * Pays for one attempt to win a special creature and books its outcome. Payment, refund and the
 * common part of saving lie in the base class; this class adds the creature's name and handles the
 * confirmation. Consume gives the drawn creatures to the player, shows them, updates the attempts,
 * and removes the special creature if it was won.
 */
namespace Hexbanner;

/// <summary>An attempt to win a special creature. Each one without success raises the chance of the next.</summary>
[OperationType(16)]
public sealed class CreatureLotteryOperation : CreatureDrawOperation
{
    private string _unitId = "";

    public CreatureLotteryOperation(JObject json) => FromJson(json);

    /// <param name="unitId">The class name of the special creature.</param>
    public CreatureLotteryOperation(long timestamp, GameCost cost, string unitId)
    {
        _timeStamp = timestamp;
        _cost = cost;
        _unitId = unitId;
    }

    public override object subject => (type, _unitId);
    protected override string reason => "CreatureLottery";

    public override bool Consume(JObject json)
    {
        var player = Player.current;
        var attempts = json.Int("attempts");
        var hasWon = json.Bool("success");
        List<ChestResult> results =
        [
            .. ReadCreatures(json.Array("chestResult"))
                .Select(drawn => new ChestResultUnitClan(drawn.creature, drawn.count, isSpecial: false, isPrize: false)),
        ];
        Chest.ApplyChestResult(results);
        CommonUI.current.MakeChestResultPopup(results, ChestResultType.Creatures);
        // The number of attempts comes from the server rather than from a local count. It is
        // stored and announced before a win removes the special creature, so listeners of the
        // first event still find the entry in place.
        player.RefreshSpecialUnits(_unitId, attempts);
        player.onCreatureLotteryConsume.Fire(attempts);
        if (hasWon)
        {
            player.RemoveSpecialUnit(_unitId);
            player.onSuccessfulCreatureLotteryConsume.Fire();
        }
        LogResults(results);
        return true;
    }

    protected override void AddDetails(JObject json) => json["unitId"] = _unitId;

    public override void FromJson(JObject json)
    {
        base.FromJson(json);
        // A missing name becomes an empty string, so that comparisons and GetHashCode need no null
        // check.
        _unitId = json.String("unitId") ?? "";
    }

    /// <summary>
    /// Matches a JSON record to this operation by type, timestamp and creature. The last two are
    /// also what Equals and GetHashCode use, so all three have to change together.
    /// </summary>
    public override bool IdentifiedByJson(JObject? json) => json is not null && json.Int("type") == type
        && json.Long("timestamp") == _timeStamp && json.String("unitId") == _unitId;

    public override bool Equals(object? obj) =>
        obj is CreatureLotteryOperation other && other._timeStamp == _timeStamp && other._unitId == _unitId;

    public override int GetHashCode() => HashCode.Combine(_timeStamp, _unitId);
}
