namespace Hexbanner;

// All events are raised after the change.
public sealed partial class Player
{
    public readonly Event<Player> onGoldChanged = new();
    public readonly Event<Player> onDiamondsChanged = new();
    public readonly Event<Player> onRunesChanged = new();
    public readonly Event<Player> onXPChanged = new();
    public readonly Event<Player> onLevelChanged = new();

    /// <summary>With the difference, which is negative if the material was spent.</summary>
    public readonly Event<Player, ItemResource> onItemResourcesChanged = new();

    /// <summary>The player has received a kind of creature for the first time.</summary>
    public readonly Event<Player, PlayerUnitData> onUnitsAvailableChanged = new();

    public readonly Event<Player, PlayerUnitsCountChangedEventData> onUnitsCountChanged = new();

    /// <summary>The creatures of a squad have changed, or their morale.</summary>
    public readonly Event<Player> onUnitsPickedChanged = new();

    public readonly Event<Player> onBuyHero = new();
    public readonly Event<Player> onRemoteStatusChanged = new();
    public readonly Event<BattleScene> onBattleEnd = new();
    public readonly Event<Player> onBlessLevelChanged = new();
    public readonly Event<Player> onBlessPointsChanged = new();
    public readonly Event<Player, PlayerItemData> onItemsChanged = new();
    public readonly Event<Player, PlayerItemData> onItemUpgraded = new();
    public readonly Event<Player, CraftingRecipeItemAmulet?, int> onItemsCraft = new();
    public readonly Event<Player> onCraftPopupOpen = new();

    // Rewards that the server has confirmed.
    public readonly Event<Player> onChestClanConsume = new();
    public readonly Event onSuccessfulCreatureChest = new();
    public readonly Event<int> onCreatureLotteryConsume = new();
    public readonly Event onSuccessfulCreatureLotteryConsume = new();
    public readonly Event<int> onForgeConsume = new();
    public readonly Event<string> onArenaChestConsume = new();
    public readonly Event<string> onHuntChestConsume = new();
    public readonly Event<bool> onBattlepassRewardConsume = new();

    public readonly Event onEventmainInit = new();
    public readonly Event onIslandComplete = new();

    // Messages to the ally in a battle.
    public readonly Event<string> onCustomMessageSend = new();
    public readonly Event<FieldTile> onHelpArrowSend = new();
}
