/*
 * Shows one attribute of an item as an icon and a value, and acts as its own template. ShowAll is
 * called on the prototype, which copies itself into the container for each line the item reports
 * and fills every copy through Configure. It only adds, so whoever redraws must empty the
 * container first.
 */
namespace Hexbanner;

/// <summary>An attribute bonus of an item: icon and value.</summary>
public sealed class HeroItemsPopupAttribute : Component
{
    public QvSprite icon;
    public QvTextMesh value;
    public QvOpacityController opacityController;

    /// <summary>A template to instantiate in a row or grid.</summary>
    public static HeroItemsPopupAttribute Prototype(TextLook look) => Templates.Of(() =>
    {
        var row = new GameObject("Attribute").transform;
        var node = row.gameObject.AddComponent<QvOpacityController>();
        row.gameObject.AddComponent<LayoutGroup>(it => it.gap = 6);
        var icon = Kit.Icon(row, "icon_leadership", 40);
        var value = Kit.Text(row, "", look, 25);
        return row.gameObject.AddComponent<HeroItemsPopupAttribute>(
            it =>
            {
                it.icon = icon;
                it.value = value;
                it.opacityController = node;
            });
    });

    /// <summary>Adds a copy of this prototype for each attribute of an item.</summary>
    public void ShowAll(Item item, IPlayerItemData? owned, int level, Transform container)
    {
        var lines = new List<ItemAttributeIcon>();
        item.FillAttributeIcons(lines, owned, level);
        foreach (var line in lines)
        {
            var shown = Instantiate(this, container);
            // The prototype stands outside any popup, so each copy is linked here to the nearest
            // opacity controller at or above its container and can fade along with it.
            shown.opacityController.opacityController = container.gameObject.GetComponentInParent<QvOpacityController>();
            shown.Configure(line.icon, line.value);
        }
    }

    public void Configure(string icon, string value)
    {
        this.icon.Play(icon);
        this.value.text = value;
    }
}
