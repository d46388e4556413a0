// What the bars show of the player, until the player model lands itself: delete this file then.
namespace Hexbanner;

public sealed partial class BLessing { public readonly Event onChangeState = new(); }

public sealed partial class Player
{
    public readonly Event<Player> onGoldChanged = new();
    public readonly Event<Player> onDiamondsChanged = new();
    public readonly Event<Player> onRunesChanged = new();
    public readonly Event<Player> onLevelChanged = new();
    public readonly Event<Player> onXPChanged = new();
    public readonly Event<Player> onRemoteStatusChanged = new();
    public readonly Event<Player> onBlessLevelChanged = new();
    public readonly Event<Player> onBlessPointsChanged = new();
    public readonly Task tasks = new();
    public bool newTaskAlert;

    /// <summary>
    /// Takes the whole price or nothing: with 50 diamonds, a price of 50 leaves 0, while 51 returns
    /// false without an event. The item's type and id don't affect the result.
    /// </summary>
    public bool SpendDiamonds(int amount, string itemType, string itemId)
    {
        // A negative amount has to be refused here, since subtracting it would raise the balance.
        if (amount < 0 || amount > diamonds)
            return false;
        diamonds -= amount;
        onDiamondsChanged.Fire(this);
        return true;
    }
}
