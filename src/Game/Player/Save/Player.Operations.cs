namespace Hexbanner;

/// <summary>
/// Pending operations: they were applied, but the server hasn't confirmed them yet. They are saved with the player.
/// </summary>
public sealed partial class Player
{
    /// <summary>
    /// Applies an operation and adds it to the pending ones; false if it is pending already, or the player can't pay.
    /// </summary>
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

    /// <summary>Rolls back the operations that the server has refused.</summary>
    public void RollbackExchangeOperations(JArray? operationsJson) => Settle(operationsJson, (op, _) =>
    {
        op.Rollback();
        return true;
    });

    /// <summary>Gives the goods of the operations that the server has confirmed.</summary>
    public void ConsumeExchangeOperations(JArray? operationsJson)
    {
        // Only if something has changed: otherwise an operation that can't be settled would cause endless saves.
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
        foreach (var json in (list as JArray)?.OfType<JObject>() ?? [])
            if (ExchangeOperation.Create(json) is { } op)
                _exchangeOperations.Add(op);
    }

    /// <summary>
    /// Settles the listed operations. One that throws an exception stays pending and doesn't affect the others.
    /// </summary>
    /// <returns>Whether any operation was removed.</returns>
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
