namespace Hexbanner;

/// <summary>
/// A creature, an item, a spell or a resource in a frame with the colour of its rarity. The amount is on a plate in the corner,
/// stars and name are below.
/// </summary>
public sealed class ThingTile : Component
{
    public QvSprite frame;
    public QvSprite picture;
    public QvSprite ring;
    public CornerBadge plate;
    public QvSprite starRow;
    public QvTextMesh caption;
    public QvButton button;
    public float size;

    /// <summary>An amount or a level in the lower right corner.</summary>
    public string count
    {
        get => plate.text;
        set => plate.text = value;
    }

    /// <summary>From 0 (hidden) to 5.</summary>
    public int stars
    {
        get;
        set
        {
            field = value;
            starRow.opacity = value > 0 ? 1 : 0;
            starRow.TryPlay("star_" + value);
        }
    }

    /// <summary>The name below the frame.</summary>
    public string title
    {
        get => caption.text ?? "";
        set => caption.text = value;
    }

    public bool isSelected
    {
        get => ring.opacity > 0;
        set => ring.opacity = value ? 1 : 0;
    }

    /// <summary>Without a handler the tile isn't clickable.</summary>
    public Action? Tap
    {
        set
        {
            button.IsEnabled = value is not null;
            button.Tap = value is null ? null : _ => value();
        }
    }

    public void Show(CreatureMetadata creature, int amount = 0)
    {
        Show(creature.iconSpriteBundle, creature.iconSprite, Kit.RarityOf((int)creature.rareness), fills: true);
        count = amount > 0 ? Tables.FormatAmount(amount) : "";
    }

    public void Show(Item item, int level = 0)
    {
        var owned = Player.current.GetItem(item);
        Show(item.iconBundle, item.GetIconSprite(owned, -1), item.GetFrameRarity(owned));
        count = level > 0 ? "+" + level : "";
    }

    public void Show(Spell spell, int level = 0)
    {
        Show(spell.iconSpriteBundle, spell.iconSprite, spell.tier, fills: true);
        stars = level;
    }

    public void Show(Tables.ItemResourceInfo resource, int amount = 0)
    {
        Show(QvSpriteBundle.Load("ItemResources"), resource.Icon, Kit.RarityOf((int)resource.Rareness));
        count = amount > 0 ? Tables.FormatAmount(amount) : "";
    }

    /// <summary>Shows an amount of gold or diamonds.</summary>
    public void Show(GameCost money)
    {
        Show(CommonUI.current.commonUIBundle, money.currency == GameCurrency.Diamonds ? "diamond" : "coin", 4);
        count = Tables.FormatAmount(money.value);
    }

    /// <param name="rarity">The colour of the frame, from 0, grey, to 5, red.</param>
    /// <param name="fills">The image has its own background, which reaches to the frame.</param>
    public void Show(QvSpriteBundle? bundle, string sprite, int rarity, bool fills = false)
    {
        frame.Play("slot_" + Math.Clamp(rarity, 0, Kit.Rarities - 1));
        picture.ShowFitted(bundle, sprite, size * (fills ? Kit.FramedShare : 0.72f));
    }

    /// <summary>Shows an empty slot.</summary>
    public void Clear()
    {
        frame.Play("slot_empty");
        picture.Play(null);
        count = "";
        title = "";
        stars = 0;
        isSelected = false;
    }

    /// <summary>Shows an empty slot with an icon of what belongs there.</summary>
    public void ShowPlace(QvSpriteBundle? bundle, string sign)
    {
        Clear();
        picture.ChangeBundle(bundle, sign);
        picture.SetScaleOffset(new Vector2(size / 84), Vector2.Zero);
    }

    /// <summary>Shows a slot that the player hasn't unlocked.</summary>
    public void Lock()
    {
        Clear();
        Show(CommonUI.current.commonUIBundle, "lock", 0);
    }
}
