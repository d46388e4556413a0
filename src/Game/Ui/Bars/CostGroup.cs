namespace Hexbanner;

/// <summary>A price beside the picture of its currency.</summary>
public class CostGroup : Component
{
    public QvSprite? icon;
    public QvTextMesh label;
    private QvAutoHorizontalLayout? _layout;

    public void Set(int value)
    {
        label.text = value.ToString();
        if (_layout != null)
            _layout.Layout();
    }

    public void Set(GameCost cost)
    {
        if (icon != null)
            icon.Play(cost.currency == GameCurrency.Diamonds ? "diamond" : "coin");
        Set(cost.value);
    }

    protected override void WhenCreated() => _layout = GetComponent<QvAutoHorizontalLayout>();
}
