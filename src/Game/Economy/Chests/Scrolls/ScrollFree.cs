namespace Hexbanner;

/// <summary>A free scroll with one spell, about once a day.</summary>
public sealed partial class ScrollFree : RefillingChest
{
    public const int CountScroll = 1;
    public const int MaxScroll = MaxStored;
    public const float Cooldown = 82800;

    /// <summary>Fires when the number of scrolls has changed.</summary>
    public readonly Event onUpdateScroll = new();

    public override string id => "scroll_free";
    protected override float refillSeconds => Cooldown;

    public override string GetAdjective() => Localization.GetMessage("ScrollFree.FreeScroll");

    public override void Take()
    {
        base.Take();
        onUpdateScroll.Fire();
    }

    public override void Return()
    {
        base.Return();
        onUpdateScroll.Fire();
    }

    protected override void ReportRefill() => onUpdateScroll.Fire();
}
