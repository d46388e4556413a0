namespace Hexbanner;

/// <summary>A framed slot for an item, a creature or a reward, in the colour of its rarity.</summary>
public class ThingSlot : Component
{
    public QvSprite frame;
    public QvSprite thing;
    public QvTextMesh note;
    public float size;

    /// <param name="rarity">From 0 to 5.</param>
    /// <param name="text">A level or an amount, in the lower right corner.</param>
    public void Show(QvSpriteBundle? bundle, string sprite, int rarity, string text = "")
    {
        frame.Play("slot_" + Math.Clamp(rarity, 0, Kit.Rarities - 1));
        thing.ChangeBundle(bundle, sprite);
        var area = thing.GetSpriteArea(Vector2.One, Vector2.Zero);
        if (area.width > 0)
            thing.scale = new Vector2(size * 0.72f / Math.Max(area.width, area.height));
        note.text = text;
    }

    public void Clear()
    {
        frame.Play("slot_empty");
        thing.Play(null);
        note.text = "";
    }
}
