/*
 * Spreads generated item resources over the enemy's stacks and turns each into a battle reward
 * when its carrier dies. The first enemy stack with an originalIndex triggers the draw of the
 * whole table, and each such stack then takes the entry for its slot. That entry moves from
 * _lootTable to _assignedLoot, where it stays until the ItemResourceFeature on the stack drops it.
 */
namespace Hexbanner;

/// <summary>
/// Assigns crafting materials to some enemy stacks. They drop when the stack dies, and the player keeps them if he wins.
/// </summary>
public sealed class ItemResourcesBattleScript : BattleSceneScript
{
    public ItemResourcesConfiguration? lootConfig;

    /// <summary>Materials that aren't assigned yet, each with the enemy slot that will carry it.</summary>
    private List<(int Slot, int Resource)>? _lootTable;

    /// <summary>Materials that haven't dropped yet. A stack that resurrects itself keeps its own.</summary>
    private readonly List<(CreatureStack Stack, int Resource)> _assignedLoot = [];

    /// <summary>Adds the script to a new battle scene; does nothing without a loot rule.</summary>
    public static void AddTo(BattleScene scene, ItemResourcesConfiguration? loot)
    {
        if (loot is not null)
            scene.gameObject.AddComponent<ItemResourcesBattleScript>(it => it.lootConfig = loot);
    }

    public override void InitializeCreatureStack(CreatureStack stack)
    {
        if (stack.player == null || stack.player.side != PlayerSide.Enemy || stack.originalIndex is not { } slot)
            return;
        // Drawn once, from the enemy stacks alive at this moment. An empty table is kept too, so
        // later stacks don't cause a new draw.
        _lootTable ??= MakeLootTable(lootConfig);
        // A stack that is initialized again finds its earlier entry here and gets a feature for
        // the same material, instead of taking another from the table.
        var assigned = _assignedLoot.FindIndex(loot => loot.Stack == stack);
        var open = _lootTable.FindIndex(loot => loot.Slot == slot);
        if (assigned < 0 && open >= 0)
        {
            assigned = _assignedLoot.Count;
            _assignedLoot.Add((stack, _lootTable[open].Resource));
            _lootTable.RemoveAt(open);
        }
        if (assigned >= 0)
            stack.AddEffectToList(new ItemResourceFeature(this, _assignedLoot[assigned].Resource));
    }

    private static List<(int Slot, int Resource)> MakeLootTable(ItemResourcesConfiguration? rule)
    {
        var table = new List<(int, int)>();
        var enemy = BattleScene.current.cpuPlayer;
        if (rule is null || enemy == null)
            return table;
        var blessing = Player.current.blessing;
        var (fewest, most) = (blessing.UpdateItemResources(rule.minItems), blessing.UpdateItemResources(rule.maxItems));
        var slots = enemy.aliveArmy.FindAll(stack => stack.originalIndex is not null)
            .ConvertAll(stack => stack.originalIndex!.Value);
        // Each slot carries at most one material, so 5 to place on 3 slots gives 3.
        for (var left = (int)MathF.Round(GlobalRandom.Range(fewest, most)); left > 0 && slots.Count > 0; left--)
        {
            var resource = rule.GenerateLoot();
            // A negative index ends the draw, but the entries made so far remain.
            if (resource < 0)
                break;
            var drawn = GlobalRandom.Range(0, slots.Count);
            table.Add((slots[drawn], resource));
            slots.RemoveAt(drawn);
        }
        return table;
    }

    public sealed class ItemResourceFeature(ItemResourcesBattleScript script, int itemResourceIndex) : CreatureFeatureEffect
    {
        /// <summary>-1 after the material was dropped.</summary>
        private int _itemResourceIndex = itemResourceIndex;

        public override void OnDeath(
            CreatureStack? killer, ActionBase? action, AnimationSequence? sequence,
            out bool preventAfterDeath, out AfterDeathHandler? afterDeath)
        {
            preventAfterDeath = false;
            // The drop is only handed back as a handler, so the material stays with the stack if
            // the caller doesn't run it.
            afterDeath = dead => Drop(dead, sequence);
        }

        private void Drop(CreatureStack dead, AnimationSequence? sequence)
        {
            if (_itemResourceIndex < 0)
                return;
            var resource = Tables.ItemResources[_itemResourceIndex];
            _itemResourceIndex = -1;
            // Otherwise a later initialization of this stack would find the entry and give it a
            // feature with the same material again.
            script._assignedLoot.RemoveAll(loot => loot.Stack == dead);
            var scene = BattleScene.current;
            scene.AddReward(new BattleReward { itemResource = new ItemResource { id = resource.Id, amount = 1 } });
            // The reward is already added at this point; without a prototype or a sequence only
            // the animation is left out.
            if (scene.itemResourceAnimationPrototype == null || sequence is null)
                return;
            var shown = Instantiate(scene.itemResourceAnimationPrototype);
            shown.SetActive(true);
            if (shown.GetComponentInChildren<QvSprite>(true) is { } sprite)
                sprite.Play(resource.Icon);
            sequence.Play(shown.GetComponent<AnimationBase>(), dead, dead.tile);
        }
    }
}
