namespace Hexbanner;

/// <summary>A price with the icon of its currency.</summary>
public class CostGroup : Component
{
    public QvSprite? icon;
    public QvTextMesh label;
    private QvAutoHorizontalLayout? _layout;

    /// <summary>The original size of the icon, needed when the currency was a grindstone before.</summary>
    private float _stoneSize;

    public void Set(int value)
    {
        label.text = Tables.FormatAmount(value);
        if (_layout != null)
            _layout.Layout();
    }

    /// <summary>Shows grindstones in the same size as coins.</summary>
    public void Set(GameCost cost)
    {
        if (icon != null)
            ShowCurrency(icon, cost);
        Set(cost.value);
    }

    private void ShowCurrency(QvSprite icon, GameCost cost)
    {
        var money = cost.currency == GameCurrency.Diamonds ? "diamond" : "coin";
        if (cost.resource is null && _stoneSize == 0)
        {
            icon.Play(money);
            return;
        }
        if (_stoneSize == 0)
            _stoneSize = icon.GetSpriteArea().height;
        if (cost.resource is { } id)
            icon.ShowFitted(
                QvSpriteBundle.Load("ItemResources"), Tables.ItemResources[Tables.FindItemResourceIndex(id)].Icon, _stoneSize);
        else
            icon.ShowFitted(CommonUI.current.commonUIBundle, money, _stoneSize);
    }

    protected override void WhenCreated() => _layout = GetComponent<QvAutoHorizontalLayout>();
}
