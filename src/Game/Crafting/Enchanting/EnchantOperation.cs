namespace Hexbanner;

/// <summary>Raises the level of an owned item, if the server confirms it.</summary>
public abstract class EnchantOperation : ItemOperation
{
    /// <summary>The level from which the item is raised.</summary>
    private int _level;

    protected EnchantOperation() { }

    protected EnchantOperation(long timestamp, string item, int level)
    {
        ArgumentNullException.ThrowIfNull(item);
        _timeStamp = timestamp;
        _item = item;
        _level = level;
    }

    public override string offlineKey => "RecoverEmailPasswordPopup.NetworkNotReachable";

    /// <summary>The prefix of its names in the action log.</summary>
    protected abstract string logName { get; }

    protected PlayerItemData? owned => Player.current.GetItem(Item.Find(_item)) is { amount: > 0 } item ? item : null;

    /// <summary>Called when the server has confirmed the success, even if the item has changed meanwhile.</summary>
    protected virtual void Succeed(JObject json) { }

    protected virtual void Upgrade(PlayerItemData item) => Player.current.UpgradeItem(item);

    protected virtual void AddDetails(JObject json) { }

    /// <returns>False when an earlier enchantment of the item has to be confirmed first.</returns>
    public bool ConsumeInternal(JObject json, out bool success, out bool ignore)
    {
        success = false;
        ignore = json.Bool("success");
        if (!ignore)
            return true;
        Succeed(json);
        if (owned is not { } item || _level < 0 || _level >= item.item.upgradeLevels || item.level > _level)
            return true;
        if (item.level < _level)
            return false;
        Upgrade(item);
        success = true;
        ignore = false;
        return true;
    }

    protected void LogOutcome(bool success, bool ignore)
    {
        var log = MakeLog();
        log["result"] = ignore ? "ignored" : success ? "success" : "failure";
        Player.current.LogAction(logName + "Consume", log);
    }

    protected void ShowResult(bool success)
    {
        if (Item.Find(_item) is { } item)
            CommonUI.current.MakeEnchantResultPopup(item, success);
    }

    protected JObject MakeLog()
    {
        var log = new JObject { ["timestamp"] = _timeStamp, ["item"] = _item, ["level"] = _level };
        AddDetails(log);
        return log;
    }

    public override JObject ToJson()
    {
        var json = base.ToJson();
        json["level"] = _level;
        AddDetails(json);
        return json;
    }

    public override void FromJson(JObject json)
    {
        base.FromJson(json);
        _level = json.Int("level");
    }
}
