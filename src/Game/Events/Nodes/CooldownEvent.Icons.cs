namespace Hexbanner;

// A coin over the node while the event waits for the player, a clock while he waits for it.
public abstract partial class CooldownEvent
{
    protected DungeonIcons? icons { get; private set; }

    /// <summary>What beckons the player.</summary>
    protected virtual string coinSprite => "";

    protected virtual bool isIconVisible => node.isActive && isVisible;

    protected override void WhenCreated()
    {
        base.WhenCreated();
        icons = Instantiate(Templates.Load<DungeonIcons>("Map/DungeonIcons")!, transform);
    }

    protected override void WhenStarted()
    {
        if (icons == null)
            return;
        icons.SetCoins(coinSprite);
        icons.Place(node);
    }

    protected void UpdateIconsOpacity()
    {
        if (icons != null)
            icons.Show(isIconVisible, isUnlocked && isOpen(today));
    }
}
