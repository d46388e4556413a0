namespace Hexbanner;

/// <summary>Explains an amulet or a ring, whose grade is made of copies: five of one grade are one of the next.</summary>
public sealed partial class ItemAccessoryInfoPopup : ItemInfoPopup
{
    private static readonly string[] iconKind =
        ["Wood", "Iron", "Bronze", "Silver", "Gold", "Platinum", "Diamond", "Titan", "Mithril"];

    /// <summary>Lays out how many copies of each grade the player holds.</summary>
    public Transform slotsKind;

    public ItemInfoPopupKind kindPrototype;

    /// <summary>Everything about grades; rings of the islands have only one.</summary>
    public QvOpacityController gradesNode;

    /// <summary>When a ring of the islands was won.</summary>
    public QvTextMesh labelDate;

    /// <summary>Lights up the grade that was just reached.</summary>
    public bool showParticle;

    public bool showDate;

    /// <summary>The lowest grade of which the last copy was used up.</summary>
    public int startLevelShow;

    private readonly List<ItemInfoPopupKind> _listKind = [];

    protected override void OnConfigure()
    {
        base.OnConfigure();
        if (item == null)
            return;
        ConfigureInfoAmulets(item);
        if (showDate && itemData is { extraData: { Length: > 0 } date })
            labelDate.text = Localization.GetMessageFormat("ItemAccessoryInfoPopup." + itemData.name, date);
    }

    /// <summary>The grades tell what the level of other items does.</summary>
    protected override string MakeComment(Item item) => "";

    private void ConfigureInfoAmulets(Item item)
    {
        gradesNode.opacity = item is ItemRingCustom ? 0 : 1;
        if (item is ItemRingCustom)
            return;
        var needed = item is ItemAmulet ? Tables.CountAmuletForUpgrade : Tables.CountRingForUpgrade;
        var top = Math.Clamp(Player.current.cache.vars.topAmulet, 0, iconKind.Length - 1);
        var count = itemData?.amount ?? 0;
        for (var grade = 0; grade <= top; grade++, count /= needed)
        {
            var cell = Instantiate(kindPrototype, slotsKind);
            cell.opacityController.opacityController = opacityController;
            cell.Configure(iconKind[grade], (grade == top ? count : count % needed).ToString());
            _listKind.Add(cell);
        }
    }

    protected override void OnAppear()
    {
        base.OnAppear();
        if (showParticle && (uint)itemLevel < (uint)_listKind.Count)
            _listKind[itemLevel].LightUp();
    }
}
