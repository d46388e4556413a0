namespace Hexbanner;

/// <summary>Operations that have taken effect and that the server hasn't confirmed yet. They are saved with the player.</summary>
public sealed partial class Player
{
    /// <summary>Carries an operation out; false when the same one is pending, or the player can't pay.</summary>
    public bool AddExchangeOperation(ExchangeOperation op)
    {
        if (FindExchangeOperation(op) is not null || !op.Apply())
            return false;
        _exchangeOperations.Add(op);
        return true;
    }

    public ExchangeOperation? FindExchangeOperation(ExchangeOperation op) => _exchangeOperations.Find(op.Equals);

    public void RemoveExchangeOperation(ExchangeOperation op) => _exchangeOperations.Remove(op);

    public ExchangeOperation? FindExchangeOperationByJson(JObject? json) =>
        json is null ? null : _exchangeOperations.Find(op => op.IdentifiedByJson(json));

    /// <summary>Undoes what the server has refused.</summary>
    public void RollbackExchangeOperations(JArray? operationsJson) => Settle(operationsJson, (op, _) =>
    {
        op.Rollback();
        return true;
    });

    /// <summary>Gives what the server has confirmed.</summary>
    public void ConsumeExchangeOperations(JArray? operationsJson)
    {
        // One that can't be settled would ask for the next save at once, and so again and again.
        shouldSave |= Settle(operationsJson, (op, json) => op.Consume(json));
    }

    public void ResetExchangeOperations() => _exchangeOperations.Clear();

    public void WriteExchangeOperations(JObject save)
    {
        if (_exchangeOperations.Count > 0)
            save["exchangeOperations"] = _exchangeOperations.Select(op => (JValue)op.ToJson()).ToJArray();
    }

    public void ReadExchangeOperations(JObject save)
    {
        ResetExchangeOperations();
        var stored = save.Value("exchangeOperations");
        // Some saves wrap the list in an object of the same name.
        var list = stored is JObject wrapped ? wrapped.Value("exchangeOperations") : stored;
        foreach (var json in list as JArray ?? [])
            if (json is not null && ExchangeOperation.Create((JObject)json) is { } op)
                _exchangeOperations.Add(op);
    }

    /// <summary>Ends the operations that the server names. One that fails doesn't keep the others from it, and stays.</summary>
    /// <returns>Whether any has ended.</returns>
    private bool Settle(JArray? operationsJson, Func<ExchangeOperation, JObject, bool> end)
    {
        var known = _exchangeOperations.Count;
        foreach (var json in operationsJson?.OfType<JObject>() ?? [])
            try
            {
                if (FindExchangeOperationByJson(json) is { } op && end(op, json))
                    RemoveExchangeOperation(op);
            }
            catch (Exception error)
            {
                if (!RemoteError.WarnIfUnreadable(error))
                    Log.Exception(error, hostBehaviour, $"operation {json.Value("type")}");
            }
        return _exchangeOperations.Count < known;
    }
}
