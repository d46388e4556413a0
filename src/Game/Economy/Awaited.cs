// What the game's data asks of single exchange operations, until these land themselves: delete this file then.
namespace Hexbanner;

public enum ChestResultType { Creatures, Spells, Resources, Random, HeavenForge }

public abstract class AwaitedOperation(long timestamp) : ExchangeOperation
{
    public long timestamp { get; } = timestamp;
    public override bool Apply() => true;
    public override void Rollback() { }
    public override JObject ToJson() => new() { ["timestamp"] = timestamp };
    public override void FromJson(JObject json) { }
    public override bool IdentifiedByJson(JObject? json) => json.Long("timestamp") == timestamp;
}

public sealed class CraftItemOperation(long timestamp, CraftingRecipe recipe, List<CraftingResourceCost> resourceCost, int amount)
    : AwaitedOperation(timestamp)
{
    public CraftItemOperation(JObject json) : this(json.Long("timestamp"), null!, [], 1) { }
    public readonly (CraftingRecipe, List<CraftingResourceCost>, int) order = (recipe, resourceCost, amount);
}

public sealed class CraftItemAmuletOperation(long timestamp, CraftingRecipeItemAmulet amulet, List<CraftingResourceCost> resourceCost)
    : AwaitedOperation(timestamp)
{
    public CraftItemAmuletOperation(JObject json) : this(json.Long("timestamp"), null!, []) { }
    public readonly (CraftingRecipe, List<CraftingResourceCost>) order = (amulet, resourceCost);
}

public sealed class ChestOperation(long timestamp, ChestType chestType, GameCost cost, int serverId, int offerId, ChestResult? chestResult)
    : AwaitedOperation(timestamp)
{
    public ChestOperation(JObject json) : this(json.Long("timestamp"), ChestType.Premium, default, 4, -1, null) { }
    public readonly (ChestType, GameCost, int, int, ChestResult?) order = (chestType, cost, serverId, offerId, chestResult);
}

public abstract class ChestResult { public abstract void Apply(); }

public sealed class ChestResultScroll(Spell spell, int amount) : ChestResult
{
    public Spell spell { get; } = spell;
    public int amount { get; } = amount;

    public override void Apply()
    {
        if (Player.current.GetAvailableSpellNew(spell.className) is { } owned)
            owned.UpdateSlice(amount, SpellSource.Local);
        else
            Player.current.AddSpellNew(spell.className, 1, SpellSource.Local);
    }
}

/// <summary>Scrolls that the server opens: until then there is no connection to it.</summary>
public sealed partial class ScrollFree { public System.Collections.IEnumerator Consume() => AwaitedServer.Refuse(); }
public sealed partial class ScrollNormal { public System.Collections.IEnumerator Consume() => AwaitedServer.Refuse(); }
public sealed partial class ScrollPremium { public System.Collections.IEnumerator Consume() => AwaitedServer.Refuse(); }

internal static class AwaitedServer
{
    public static System.Collections.IEnumerator Refuse()
    {
        AlertPopup.Create(Localization.GetMessage("UnitRefill.NoConnection"));
        yield break;
    }
}

public sealed class ChestResultResources(string id, int amount) : ChestResult
{
    public string id { get; } = id;
    public int amount { get; } = amount;
    public override void Apply() => Player.current.AddItemResource(id, amount);
}

[OperationType(11)]
public sealed class RaidbossCooldownOperation(long timestamp, int cooldown, int cost, bool isCreate) : AwaitedOperation(timestamp)
{
    public RaidbossCooldownOperation(JObject json)
        : this(json.Long("timestamp"), json.Int("cooldown"), json.Int("cost"), json.Bool("isCreate")) { }

    public override bool Apply() => cost > 0 && Player.current.SpendDiamonds(cost, "RaidbossCooldown", "Apply");
    public override void Rollback() => Player.current.AddDiamonds(cost, "RaidbossCooldown", "Rollback");

    public override JObject ToJson() => new()
    {
        ["type"] = type, ["timestamp"] = timestamp, ["cooldown"] = cooldown, ["cost"] = cost, ["isCreate"] = isCreate,
    };
}

[OperationType(28)]
public sealed class SetAdditionalContentTimerOperation(long timestamp, AdditionalContentType contentType) : AwaitedOperation(timestamp)
{
    public SetAdditionalContentTimerOperation(JObject json)
        : this(json.Long("timestamp"), (AdditionalContentType)json.Int("serverId")) { }

    public override JObject ToJson() => new() { ["type"] = type, ["timestamp"] = timestamp, ["serverId"] = (int)contentType };
}
