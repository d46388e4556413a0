namespace Hexbanner;

/// <summary>The number of things that were left before a purchase: it grows and fades away.</summary>
public sealed class ShopPopupItemSlotAmountAnimation : Component
{
    /// <summary>By how much the opacity falls in a second, and the scale grows.</summary>
    private const float Speed = 1;

    public QvTextMesh label;

    public static void Play(ThingTile tile, string amount)
    {
        var at = tile.size / 2 - 12;
        var label = Kit.Label(tile.transform, amount, at, -at, TextLook.Digits, 22);
        label.gameObject.AddComponent<ShopPopupItemSlotAmountAnimation>(it => it.label = label);
    }

    protected override void EachFrame()
    {
        label.opacity -= Speed * Time.delta;
        transform.localScale += new Vector3(Speed * Time.delta, Speed * Time.delta, 0);
        if (label.opacity <= 0)
            Destroy(gameObject);
    }
}
