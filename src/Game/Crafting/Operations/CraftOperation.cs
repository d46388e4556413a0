using System.Collections;

namespace Hexbanner;

/// <summary>Exchanges money and ingredients for something that the server confirms.</summary>
public abstract class CraftOperation : ItemOperation
{
    protected GameCost _cost;
    protected List<CraftingResourceCost> _resourceCost = [];

    public override bool explainsShortage => true;
    public override string delayKey => "ExchangeOrder.PaidAndOnItsWay";

    /// <summary>The prefix of its names in the action log.</summary>
    protected abstract string logName { get; }

    /// <summary>Takes the whole price, or nothing if the player can't pay it.</summary>
    protected abstract bool Pay();

    protected abstract JObject MakeBalance();

    protected virtual void AddDetails(JObject json) { }

    public override bool Apply()
    {
        if (!Pay())
        {
            AlertPopup.Create(Localization.GetMessage("CraftItemsPopupItem.NotEnoughResources"));
            return false;
        }
        var log = MakeLog(isSpent: true);
        log["balance"] = _resourceBalance = MakeBalance();
        Player.current.LogAction(logName + "Apply", log);
        return true;
    }

    public override void Rollback()
    {
        Player.current.ReturnCost(_cost);
        foreach (var entry in _resourceCost)
            entry.resource.Add(entry.amount);
        Player.current.LogAction(logName + "RollBack", MakeLog(isSpent: false));
    }

    private JObject MakeLog(bool isSpent)
    {
        var log = new JObject();
        _cost.AddToLog(log, isSpent);
        log["timestamp"] = _timeStamp;
        log["item"] = _item;
        AddDetails(log);
        AddIngredients(log);
        return log;
    }

    /// <summary>
    /// Asks whether the hero should wear the product, but only while the smithy is open: after a restart, the product of an unfinished
    /// craft can arrive on any screen.
    /// </summary>
    protected static IEnumerator OfferToEquip(Item item, Func<Item, CraftingSession, PromptPopup?> offer)
    {
        if (EngineObject.FindObjectOfType<CraftItemsPopup>() is { } smithy)
            yield return Utilities.WaitForPopup(offer(item, new CraftingSession { itemsPopup = smithy }));
    }

    protected void AddIngredients(JObject log) => _resourceCost.ForEach(entry => entry.resource.Log(log, entry.amount));

    public override JObject ToJson()
    {
        var json = base.ToJson();
        json["cost"] = _cost.ToJson();
        AddDetails(json);
        AddIngredients(json);
        json["balance"] = _resourceBalance;
        return json;
    }

    /// <summary>Unknown ingredients are left out.</summary>
    public override void FromJson(JObject json)
    {
        base.FromJson(json);
        GameCost.TryReadFromJson(json.Object("cost"), out _cost);
        _resourceCost = [];
        foreach (var entry in json.Array("itemResources") ?? [])
            Add(CraftingResourceItemResource.Get(entry.String("id")), entry.Int("amount"));
        foreach (var entry in json.Array("items") ?? [])
            if (Item.Find(entry.String("id")) is { } item)
                Add(item.GetResource(), entry.Int("amount"));
    }

    private void Add(CraftingResource? resource, int amount)
    {
        if (resource is not null)
            _resourceCost.Add(new(resource, amount));
    }
}
