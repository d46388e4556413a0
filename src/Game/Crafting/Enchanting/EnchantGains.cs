/*
 * Shows up to three attributes as groups of icon and text in a row. Add creates the groups once
 * and Show refills them, so one instance can serve one item after another; attributes after the
 * third are left out.
 */
namespace Hexbanner;

/// <summary>Shows what the next upgrade adds to the item's first three attributes.</summary>
public sealed class EnchantGains : Component
{
    private const int Most = 3;

    public QvOpacityController[] groups;
    public QvSprite[] signs;
    public QvTextMesh[] texts;

    public static EnchantGains Add(Transform parent)
    {
        var row = Kit.Row(parent, gap: 26);
        var groups = new Transform[Most];
        for (var i = 0; i < Most; i++)
            groups[i] = Kit.Row(row, gap: 6);
        return row.gameObject.AddComponent<EnchantGains>(it =>
        {
            it.groups = [.. groups.Select(Kit.Node)];
            it.signs = [.. groups.Select(group => Kit.Icon(group, "icon_leadership", 52))];
            it.texts = [.. groups.Select(group => Kit.Text(group, "", TextLook.PaperBold, 30))];
        });
    }

    public void Show(Item item)
    {
        for (var i = 0; i < Most; i++)
        {
            // With two attributes the third group turns transparent and keeps its old icon and
            // text, which the next item with three overwrites.
            groups[i].opacity = i < item.attributes.Length ? 1 : 0;
            if (i >= item.attributes.Length)
                continue;
            signs[i].Play(Tables.Attributes[(int)item.attributes[i].attribute].Icon);
            texts[i].text = Utilities.Paint(CommonUI.current.positiveColor, "+" + item.attributes[i].upgradeValue);
        }
    }
}
