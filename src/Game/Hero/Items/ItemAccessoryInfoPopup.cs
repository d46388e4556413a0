namespace Hexbanner;

/// <summary>Describes an amulet or ring. Its grade depends on the owned copies: five of one grade make one of the next.</summary>
public sealed partial class ItemAccessoryInfoPopup : ItemInfoPopup
{
    private static readonly string[] iconKind =
        ["Wood", "Iron", "Bronze", "Silver", "Gold", "Platinum", "Diamond", "Titan", "Mithril"];

    /// <summary>Row layout with the number of copies of each grade.</summary>
    public Transform slotsKind;

    public ItemInfoPopupKind kindPrototype;

    /// <summary>Opacity of the grades; hidden for island rings, which have none.</summary>
    public QvOpacityController gradesNode;

    /// <summary>Date on which an island ring was won.</summary>
    public QvTextMesh labelDate;

    /// <summary>Whether to highlight the grade that was just reached.</summary>
    public bool showParticle;

    public bool showDate;

    /// <summary>The lowest grade that the new copies have passed. It changes nothing.</summary>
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

    /// <summary>Empty, because the grades replace the upgrade level.</summary>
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
