/*
 * Hands out scrolls in three ways that differ in what limits them. The free one refills with time,
 * the gold one has a cooldown as well as a price, and the premium one has a price only. Both
 * prices are computed on demand from the number opened so far, so nothing but that count has to be
 * kept for them.
 */
namespace Hexbanner;

/// <summary>A spell a day.</summary>
public sealed partial class ScrollFree : RefillingChest
{
    public const int CountScroll = 1;
    public const int MaxScroll = MaxStored;
    public const float Cooldown = 82800;

    /// <summary>A scroll came or was taken.</summary>
    public readonly Event onUpdateScroll = new();

    public override string id => "scroll_free";
    protected override float refillSeconds => Cooldown;

    public override string GetAdjective() => Localization.GetMessage("ScrollFree.FreeScroll");

    protected override void ReportRefill() => onUpdateScroll.Fire();
}

/// <summary>Bought for gold; each book makes the next dearer.</summary>
public sealed partial class ScrollNormal : CoolingChest
{
    public const int CountScroll = 2;
    public const int CostBase = 500;
    /// <summary>
    /// Added for each book opened so far: the first costs 500, the third 500 + 1000 * 2 = 2500.
    /// </summary>
    public const int CostIncrement = 1000;
    public const float Cooldown = 3600;

    public override string id => "scroll_normal";
    public override float cooldown => Cooldown;

    /// <summary>In gold.</summary>
    public int cost => CostBase + CostIncrement * _chestsOpened;

    public override string GetAdjective() => Localization.GetMessage("ScrollNormal.Book");
}

/// <summary>Bought for diamonds at any time.</summary>
public sealed partial class ScrollPremium : Chest
{
    public const int CountScroll = 5;
    public const int CostBase = 40;
    public const int CostIncrement = 5;

    public int _chestsOpened;

    public override string id => "scroll_premium";

    /// <summary>In diamonds.</summary>
    public int cost => CostBase + CostIncrement * _chestsOpened;

    public override string GetAdjective() => Localization.GetMessage("ScrollPremium.BookSet");

    public override void WriteJson(JObject data) => data["opened"] = _chestsOpened;

    /// <summary>
    /// A negative count is raised to 0, so a loaded price can't fall below CostBase.
    /// </summary>
    public override void ReadJson(JObject? data) => _chestsOpened = Math.Max(0, data.Int("opened"));
}
