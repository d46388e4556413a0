/*
 * Collects the lasting effects of a side and puts them on a stack's effect list.
 * AddCreatureEffects admits only stacks that started on this side, then AddOwnCreatureEffects
 * applies faction, equipment, skin and duel effects in that order.
 */
namespace Hexbanner;

// The bonuses that the hero's owner gives his stacks for the whole battle.
public partial class BattlePlayerBase
{
    /// <summary>The balance effects of duels. All stacks share the same instances.</summary>
    public List<PvpEffectBase> pvpEffects = [];

    public virtual void AddCreatureEffects(CreatureStack stack)
    {
        if (stack.startPlayer == this)
            AddOwnCreatureEffects(stack);
    }

    public virtual void AddOwnCreatureEffects(CreatureStack stack)
    {
        if (player is not null)
            Tables.GetFaction(player.faction).InitializeCreature(stack);
        if (itemsProvider is { } items)
            ApplyItemsEffects(items, stack, GetPreset());
        // The side's own skinId wins; the player's skin is used only when it is empty.
        if (SkinMetadata.Find(skinId.IfEmpty(player?.skinId ?? "")) is { } skin)
            foreach (var effect in skin.effects)
                if (effect.CanAffect(skin, stack))
                    stack.AddEffectToList(effect.CreateEffect(skin));
        if (player is not null)
            foreach (var effect in pvpEffects)
                if (effect.CanAffect(stack))
                    stack.AddEffectToList(effect);
    }

    public static void ApplyItemsEffects(IItemProvider itemsProvider, CreatureStack stack, int preset)
    {
        foreach (var slot in Tables.ItemSlots)
        {
            // Skips slots with nothing equipped as well as entries without an item.
            if (itemsProvider.GetEquippedItem(slot, preset) is not { item: { } item } worn)
                continue;
            // The level of the worn item selects its effects.
            foreach (var builder in item.GetEffects(worn.level))
                if (builder.CanAffect(stack) && builder.CreateEffect() is { } effect)
                    stack.AddEffectToList(effect);
        }
    }

    /// <summary>
    /// Replaces the list rather than extending it, and a missing table gives an empty list, so the
    /// loop over it needs no null check.
    /// </summary>
    public void MakeDefaultPvpEffects() => pvpEffects = Tables.GetPvpEffects(Player.current.cache.vars.seasonBonus) ?? [];
}
