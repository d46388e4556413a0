namespace Hexbanner;

/// <summary>Animates the old stock number after a purchase: it grows and fades out.</summary>
public sealed class ShopPopupItemSlotAmountAnimation : Component
{
    /// <summary>Change of opacity and scale per second.</summary>
    private const float Speed = 1;

    public QvTextMesh label;

    public static void Play(QvTextMesh stock, string before)
    {
        var label = Kit.Label(stock.transform, before, 0, 0, TextLook.Digits, 22);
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
