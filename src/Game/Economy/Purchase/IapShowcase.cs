using System.Globalization;

namespace Hexbanner;

/// <summary>
/// What this player can buy for money in this session. Whoever shows prices from it holds a reference, so that it isn't
/// replaced meanwhile.
/// </summary>
public abstract class IapShowcase : IRefCountObject
{
    /// <summary>Loading has ended, well or not.</summary>
    public bool IsLoaded { get; protected set; }

    /// <summary>The payment service has answered.</summary>
    public bool IsSuccessful { get; protected set; }

    /// <summary>The payment service lets this player buy.</summary>
    public bool IsAllowed { get; protected set; }

    /// <summary>What the payment service calls this player.</summary>
    public string? UserId { get; protected set; }

    /// <summary>In the order of the payment service; empty when loading failed.</summary>
    public IapShowcaseProduct[] Products { get; protected set; } = [];

    public abstract IRefCountObject Retain();
    public abstract void Release();
}

/// <param name="Id">What the payment service calls it.</param>
/// <param name="BaseValue">What it gives, such as diamonds.</param>
/// <param name="BonusValue">What comes on top of it.</param>
/// <param name="IsAvailable">The store has named its price.</param>
public readonly record struct IapShowcaseProduct(string Id, IapProduct Product, int BaseValue, int BonusValue, bool IsAvailable);

/// <param name="Id">What the store calls it.</param>
/// <param name="PriceText">As the store writes it.</param>
public readonly record struct IapProduct(string Id, string Title, string PriceText, double PriceValue, string PriceCurrency)
{
    /// <summary>In the game's own way for known currencies.</summary>
    public string FormattedPriceText => Utilities.GetPriceText(PriceCurrency) is { Length: > 0 } format
        ? string.Format(CultureInfo.InvariantCulture, format, FormattedPriceValue)
        : PriceText;

    public string FormattedPriceValue => PriceValue.ToString(CultureInfo.InvariantCulture);
}
