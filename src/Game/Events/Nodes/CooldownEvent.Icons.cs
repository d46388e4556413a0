namespace Hexbanner;

// The icon above the node: a coin when the event is available, a clock while it is locked.
public abstract partial class CooldownEvent
{
    protected DungeonIcons? icons { get; private set; }

    /// <summary>The sprite of the icon for an available event.</summary>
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
