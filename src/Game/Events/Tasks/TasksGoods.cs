/*
 * The abstract crafting and gathering tasks own the subscription and the counting, and their
 * subclasses only decide through Fits what counts. The recruiting task does both itself. The
 * listeners hang on events of the player who is passed in, so Deactivate needs the same player as
 * Initialize. Amounts go to the inherited Add, which drops zero and negative ones, so progress
 * never falls through these events.
 */
namespace Hexbanner;

// Tasks that count crafted items, gathered resources and recruited creatures.

public abstract class TasksCrafting : TasksLevelCondition
{
    public int target;

    protected abstract bool Fits(CraftingRecipeItemAmulet? recipe);

    public override TasksProgress CreateProgress() => new Progress(this);

    private sealed class Progress(TasksCrafting definition) : TasksCountProgress(definition.target)
    {
        public override TasksBase task => definition;

        public override void Initialize(Player player) => player.onItemsCraft.AddListener(OnCraft);

        public override void Deactivate(Player player) => player.onItemsCraft.RemoveListener(OnCraft);

        /// <summary>
        /// Counts items, not crafting actions: with 2 of 10 done, crafting 5 at once gives 7. A
        /// recipe that doesn't fit adds 0.
        /// </summary>
        private void OnCraft(Player player, CraftingRecipeItemAmulet? recipe, int amount) => Add(definition.Fits(recipe) ? amount : 0);
    }
}

public sealed class TasksCraft : TasksCrafting
{
    /// <summary>
    /// Accepts a null recipe too, unlike the amulet task.
    /// </summary>
    protected override bool Fits(CraftingRecipeItemAmulet? recipe) => true;
}

public sealed class TasksCraftAmulet : TasksCrafting
{
    public Tables.AmuletKind amulet;

    /// <summary>
    /// The recipe holds its result as a number, hence the cast. Without a recipe nothing counts.
    /// </summary>
    protected override bool Fits(CraftingRecipeItemAmulet? recipe) => recipe != null && recipe.result == (int)amulet;
}

public abstract class TasksGathering : TasksLevelCondition
{
    public int target;

    protected abstract bool Fits(string? resource);

    public override TasksProgress CreateProgress() => new Progress(this);

    private sealed class Progress(TasksGathering definition) : TasksCountProgress(definition.target)
    {
        public override TasksBase task => definition;

        public override void Initialize(Player player) => player.onItemResourcesChanged.AddListener(OnChanged);

        public override void Deactivate(Player player) => player.onItemResourcesChanged.RemoveListener(OnChanged);

        /// <summary>
        /// One change concerns one resource id. A negative amount is ignored by Add, so gaining 30
        /// and then losing 30 would leave 30 counted.
        /// </summary>
        private void OnChanged(Player player, ItemResource change) => Add(definition.Fits(change.id) ? change.amount : 0);
    }
}

public sealed class TasksGetAnyResources : TasksGathering
{
    protected override bool Fits(string? resource) => true;
}

public sealed class TasksGetItemResources : TasksGathering
{
    /// <summary>
    /// While this is empty, no resource fits.
    /// </summary>
    public string[] resources = [];

    protected override bool Fits(string? resource) => resources.Contains(resource);
}

public sealed class TasksGetCreatureProfession : TasksLevelCondition
{
    public CreatureProfession profession;
    public int target;

    public override TasksProgress CreateProgress() => new Progress(this);

    private sealed class Progress(TasksGetCreatureProfession definition) : TasksCountProgress(definition.target)
    {
        public override TasksBase task => definition;

        public override void Initialize(Player player) => player.onUnitsCountChanged.AddListener(OnChanged);

        public override void Deactivate(Player player) => player.onUnitsCountChanged.RemoveListener(OnChanged);

        private void OnChanged(Player player, PlayerUnitsCountChangedEventData change)
        {
            // If Find returns null, the comparison is false and the change isn't counted. The
            // delta is added rather than the unit's total, so going from 4 to 6 creatures counts
            // 2.
            if (change.unit.amount >= 1 && CreatureMetadata.Find(change.unit.name)?.profession == definition.profession)
                Add(change.amountDelta);
        }
    }
}
