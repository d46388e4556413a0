using System.Globalization;

namespace Hexbanner;

/// <summary>
/// The products that this player can buy for money in the current session. Screens hold a reference while they show its prices,
/// which keeps it from being replaced.
/// </summary>
public abstract class IapShowcase : IRefCountObject
{
    /// <summary>Whether loading has ended, successfully or not.</summary>
    public bool IsLoaded { get; protected set; }

    /// <summary>Whether the payment service has answered without an error.</summary>
    public bool IsSuccessful { get; protected set; }

    /// <summary>Whether the payment service allows purchases to this player.</summary>
    public bool IsAllowed { get; protected set; }

    /// <summary>The payment service's id of the player.</summary>
    public string? UserId { get; protected set; }

    /// <summary>In the order of the payment service; empty when loading failed.</summary>
    public IapShowcaseProduct[] Products { get; protected set; } = [];

    public abstract IRefCountObject Retain();
    public abstract void Release();
}

/// <param name="Id">The payment service's id of the product.</param>
/// <param name="BaseValue">The amount that it brings, such as 100 diamonds.</param>
/// <param name="BonusValue">The bonus in addition to the amount.</param>
/// <param name="IsAvailable">Whether the store knows the product and its price.</param>
public readonly record struct IapShowcaseProduct(string Id, IapProduct Product, int BaseValue, int BonusValue, bool IsAvailable);

/// <param name="Id">The store's id of the product.</param>
/// <param name="PriceText">The price as formatted by the store.</param>
public readonly record struct IapProduct(string Id, string Title, string PriceText, double PriceValue, string PriceCurrency)
{
    /// <summary>The price in the game's own format, if the currency is known.</summary>
    public string FormattedPriceText => Utilities.GetPriceText(PriceCurrency) is { Length: > 0 } format
        ? string.Format(CultureInfo.InvariantCulture, format, FormattedPriceValue)
        : PriceText;

    public string FormattedPriceValue => PriceValue.ToString(CultureInfo.InvariantCulture);
}
