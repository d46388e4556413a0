/*
 * Pairs an icon with a text in one row that can be dimmed as a whole. Prototype builds the row as
 * a template, copies of which are filled through Configure. Bundle, scale and light of a copy can
 * be changed separately, without touching its text.
 */
namespace Hexbanner;

/// <summary>An icon with a number, such as the copies of one amulet grade.</summary>
public sealed class ItemInfoPopupKind : Component
{
    private const float Size = 40;

    public QvSprite icon;
    public QvTextMesh value;
    public QvSprite light;
    public QvOpacityController opacityController;

    /// <summary>A template to instantiate in a row.</summary>
    public static ItemInfoPopupKind Prototype(string bundle) => Templates.Of(() =>
    {
        var row = new GameObject("Kind").transform;
        var node = row.gameObject.AddComponent<QvOpacityController>();
        row.gameObject.AddComponent<LayoutGroup>(it => it.gap = 14);
        var place = Kit.Cell(row, Size, Size);
        var light = Kit.Selection(place, 0, 0, Size, Size);
        // The light starts transparent, so a row is unmarked until LightUp sets the opacity to 1;
        // nothing in this class turns it off again.
        light.startOpacity = 0;
        var icon = Kit.Icon(place, "", 0, bundle);
        var value = Kit.Text(row, "", TextLook.PaperBold, 24);
        return row.gameObject.AddComponent<ItemInfoPopupKind>(
            it =>
            {
                it.icon = icon;
                it.value = value;
                it.light = light;
                it.opacityController = node;
            });
    });

    /// <summary>
    /// The parameters hide the fields of the same names, so the fields are reached through "this".
    /// </summary>
    public void Configure(string icon, string value)
    {
        this.icon.Play(icon);
        this.value.text = value;
    }

    public void ChangeBundle(QvSpriteBundle? bundle) => icon.ChangeBundle(bundle);

    public void ChangeScale(float x, float y) => icon.scale = new Vector2(x, y);

    public void LightUp() => light.opacity = 1;
}
