namespace Hexbanner;

public enum PlayerReadResult { OK, UnknownError, NoOperation, Empty, VersionTooBig }

/// <summary>Serializes the player as a JSON document, which is the same on disk and on the server.</summary>
public sealed partial class Player
{
    public const int CompatibilityVersion = 57;

    public static PlayerReadResult CheckJson(JObject? json) =>
        json is null ? PlayerReadResult.Empty
        : json.Value("version") is JNumber version && version.ToInt() > CompatibilityVersion ? PlayerReadResult.VersionTooBig
        : PlayerReadResult.OK;

    /// <summary>The document shares objects with the player, so serialize it at once if it is to be kept.</summary>
    public JObject WriteJson()
    {
        var save = new JObject(80) { ["version"] = CompatibilityVersion, ["userId"] = userId };
        WriteBalances(save);
        WriteProgress(save);
        WriteArmy(save);
        save["variables"] = variables;
        save["worldMapData"] = worldMapData;
        WriteReports(save);
        WriteItems(save);
        SpellsWrite(save);
        WriteEquipment(save);
        WriteSquads(save);
        WriteItemResources(save);
        WriteParts(save);
        save["seenUnits"] = seenUnits.Select(name => (JValue)name).ToJArray();
        save["parcelsConsumed"] = _parcelsConsumed.Select(id => (JValue)id).ToJArray();
        if (pendingDuel is { enemyId: not 0 })
            save["pendingDuel"] = pendingDuel.ToJson();
        WriteExchangeOperations(save);
        RandomWrite(save);
        save["logCounter"] = _logCounter;
        save["timestampUtc"] = Clock.utcNow;
        return save;
    }

    /// <summary>
    /// Loads the player from a document; <paramref name="timestampUtc"/> is the time at which it was written. If an exception is
    /// thrown, the player is empty.
    /// </summary>
    public void ReadJson(JObject json, out DateTime timestampUtc)
    {
        Reset();
        try
        {
            RunFixes(json);
            timestampUtc = json.DateTimeUtc("timestampUtc", Clock.utcNow);
            if (timestampUtc - Clock.utcNow is var error && error > StoredTimes.Tolerance)
            {
                // The server knows its reserved operations by their times.
                var operations = json.Value("exchangeOperations");
                json.Remove("exchangeOperations");
                StoredTimes.MoveBack(json, Clock.utcNow, error);
                if (operations is not null)
                    json["exchangeOperations"] = operations;
                timestampUtc = Clock.utcNow;
            }
            ReadAll(json, timestampUtc);
            hasContent = true;
        }
        catch
        {
            Reset();
            throw;
        }
    }

    /// <summary>The order matters: squads refer to creatures, and equipment to items.</summary>
    private void ReadAll(JObject json, DateTime timestampUtc)
    {
        userId = json.Int("userId");
        ReadBalances(json);
        ReadArmy(json);
        // If the key is missing, the runes are full. The maximum doesn't include the spells yet, which are read later.
        runes = json.Int("runes", -1) is >= 0 and var saved ? saved : this.GetMaxRunes();
        ReadProgress(json);
        ReadSquads(json);
        ReadReports(json);
        ReadFactions(json);
        variables = json.Object("variables") ?? new JObject();
        worldMapData = json.Object("worldMapData") ?? new JObject();
        ReadItems(json);
        SpellsRead(json);
        ReadEquipment(json);
        ReadItemResources(json);
        ReadParts(json, timestampUtc);
        ReadExchangeOperations(json);
        RandomRead(json);
        RefreshFactions();
        UpdateMorale();
        freezedFaction = (CreatureFaction)json.Int("freezedFaction");
        TryRevertFaction();
    }

    /// <summary>Writes the parts of the player that have data of their own.</summary>
    private void WriteParts(JObject save)
    {
        var chests = new JObject();
        foreach (var chest in _chests)
            chest.WriteJson(Add(chests, chest.id));
        save["chests"] = chests;
        blessing.WriteJson(Add(save, "blessing"));
        autobattleFree.WriteJson(Add(save, "autobattleFree"));
        foreach (var plugin in _plugins)
            plugin.WriteJson(Add(save, plugin.id));
        duelSettings.WriteJson(Add(save, "duels"));
        unitRefill.WriteJson(Add(save, "unitRefill"));

        static JObject Add(JObject to, string key)
        {
            var record = new JObject();
            to[key] = record;
            return record;
        }
    }

    /// <summary>Reads the parts with data of their own. If the data of one is missing, it is reset.</summary>
    private void ReadParts(JObject? json, DateTime timestampUtc)
    {
        foreach (var chest in _chests)
            chest.ReadJson(json.Object("chests").Object(chest.id));
        blessing.ReadJson(json.Object("blessing"));
        autobattleFree.ReadJson(json.Object("autobattleFree"));
        foreach (var plugin in _plugins)
            plugin.ReadJson(json.Object(plugin.id), timestampUtc);
        duelSettings.ReadJson(json.Object("duels"));
        unitRefill.ReadJson(json.Object("unitRefill"));
        pendingDuel = null;
        if (json.Object("pendingDuel") is { } duel)
            (pendingDuel = new PlayerPendingDuel()).FromJson(duel);
        _logCounter = json.Int("logCounter");
        foreach (var unit in json.Array("seenUnits") ?? [])
            if (unit.String() is { Length: > 0 } name)
                seenUnits.Add(name);
        _parcelsConsumed.AddRange(json.Array("parcelsConsumed")?.Select(id => id.Int()) ?? []);
    }
}
