/*
 * Collects the chest of one stage of the main event, which costs nothing. Apply and Rollback
 * therefore only write log entries, and the player's state first changes in Consume, which applies
 * the contents found in the confirmation. The static readers turn JSON records into results,
 * handling the kinds that differ for this event and leaving the others to ChestOperation. The same
 * readers serve confirmations and saves, which keep the contents under different keys.
 */
namespace Hexbanner;

public enum EventmainChestType { EventMainCommon }

/// <summary>
/// Collects the chest of a stage of the main event. No popup follows, since the event's screen has shown the contents before.
/// </summary>
[OperationType(15)]
public sealed class EventmainChestOperation : NumberedOperation
{
    /// <summary>
    /// The names of these members are compared with the type in the server's records, so renaming
    /// one would stop its items from being recognised here.
    /// </summary>
    private static readonly CraftingRecipeType[] _itemTypes =
        [CraftingRecipeType.Weapon, CraftingRecipeType.Armor, CraftingRecipeType.Boots, CraftingRecipeType.Belt];

    private int _eventId;
    private int _stage;
    private int _totalStages;
    private EventmainChestType _chestType;
    /// <summary>
    /// Null while no contents are known. They come from the constructor, from a save, or from the
    /// confirmation, which replaces the earlier ones.
    /// </summary>
    private List<ChestResult>? _chestResult;

    public EventmainChestOperation(JObject json) => FromJson(json);

    public EventmainChestOperation(long timestamp, EventmainChestType chestType, long serverId, int eventId, int stage,
        int totalStages, List<ChestResult>? chestResult)
    {
        _timeStamp = timestamp;
        _chestType = chestType;
        _serverId = serverId;
        _eventId = eventId;
        _stage = stage;
        _totalStages = totalStages;
        _chestResult = chestResult;
    }

    public override object subject => (type, _eventId, _stage);

    /// <summary>
    /// A late confirmation gets a message; one on time gives null.
    /// </summary>
    public override string? GetReceipt(JObject confirmation, bool isLate) =>
        isLate ? Localization.GetMessage("ExchangeOrder.EventPrizes") : null;

    public override bool Apply()
    {
        var log = MakeLog();
        if (_chestResult is not null)
            Chest.FillLog(log, _chestResult);
        Player.current.LogAction("operations.EventmainChestApply", log);
        return true;
    }

    public override void Rollback() => Player.current.LogAction("operations.EventmainChestRollBack", MakeLog());

    public override bool Consume(JObject json)
    {
        // Without contents in the confirmation nothing is applied, and ReportResult logs those
        // held from before, or an empty list.
        if (json.Array("chestResult") is { } contents)
        {
            _chestResult = ExtractResult(contents, isLimited: false, _chestType);
            Chest.ApplyChestResult(_chestResult);
        }
        ReportResult();
        return true;
    }

    public void ReportResult()
    {
        var log = MakeLog();
        Chest.FillLog(log, _chestResult ?? []);
        Player.current.LogAction("operations.EventmainChestConsume", log);
    }

    private JObject MakeLog()
    {
        var log = new JObject { ["timestamp"] = _timeStamp };
        AddDetails(log);
        return log;
    }

    private void AddDetails(JObject json)
    {
        json["serverId"] = _serverId;
        // Saved as a number, so the existing members of the enum must keep their values for old
        // saves to load correctly.
        json["chestType"] = (int)_chestType;
        json["eventId"] = _eventId;
        json["stage"] = _stage;
        json["totalStages"] = _totalStages;
    }

    /// <param name="isLimited">Has no effect for these chests.</param>
    public static List<ChestResult> ExtractResult(JArray arr, bool isLimited, EventmainChestType chestType) =>
        ChestOperation.Read(arr, (record, banned) => Read(record, chestType, banned));

    /// <summary>
    /// Tries the kinds with special handling first and passes the rest on, read as for a Clan
    /// chest. The banned list matters only to that last call. A creature that is not known gives
    /// null instead of a result.
    /// </summary>
    private static ChestResult? Read(JValue? record, EventmainChestType chestType, List<string> banned)
    {
        var kind = record.String("type");
        if (kind == "diamonds")
            return new ChestResultDiamonds(record.Int("diamonds", 1), "Chest" + chestType);
        if (kind == "unit")
            return CreatureMetadata.Find(record.Object("unit").String("id")) is { } creature
                ? new ChestResultUnitClan(creature, record.Object("unit").Int("count", 1), false, record.Object("unit").Bool("special"))
                : null;
        // Array.Find returns the enum's default value when nothing matches, and "is var" accepts
        // any value, so the name has to be compared again. "Belt" finds Belt and passes; "gold"
        // gets the default value, whose name differs, and goes on to the general reader.
        if (Array.Find(_itemTypes, type => type.ToString() == kind) is var item && item.ToString() == kind)
            return new ChestResultItem(item, record.Object("item").String("id"));
        return ChestOperation.Read(record, isLimited: false, ChestType.Clan, banned);
    }

    public override JObject ToJson()
    {
        var json = new JObject { ["timestamp"] = _timeStamp, ["type"] = type };
        AddDetails(json);
        if (_chestResult is not null)
            Chest.FillLog(json, _chestResult);
        return json;
    }

    public override void FromJson(JObject json)
    {
        _timeStamp = json.Long("timestamp");
        _serverId = json.Long("serverId", -1);
        _chestType = (EventmainChestType)json.Int("chestType");
        _eventId = json.Int("eventId");
        _stage = json.Int("stage");
        _totalStages = json.Int("totalStages");
        // Has to come after _chestType is read, because the reader puts the chest type into the
        // reason of diamonds. Saves hold the contents under "results", confirmations under
        // "chestResult".
        if (json.Array("results") is { } results)
            _chestResult = ExtractResult(results, isLimited: false, _chestType);
    }
}
