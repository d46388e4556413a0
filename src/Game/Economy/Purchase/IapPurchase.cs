namespace Hexbanner;

public enum IapPurchasePhase { Started, ArmingOffer, Purchasing, Authorizing, Finished }

public enum IapPurchaseResult { Unknown, OfferError, UserCanceled, PlatformError, Deferred, Completed, Error, Waiting }

/// <summary>A running purchase for money. The screen polls it, and can be closed before it ends.</summary>
public abstract class IapPurchase
{
    // Problem codes of the payment service.
    public const int ProblemNone = 0;
    public const int ProblemBusy = 1;
    public const int ProblemIncorrect = 2;
    public const int ProblemRejected = 3;
    public const int ProblemVerification = 4;
    /// <summary>The purchase was processed before, and its goods are delivered or on their way.</summary>
    public const int ProblemDone = 5;
    public const int ProblemDelivery = 6;

    // Problem codes of offers, with the result OfferError.
    public const int ProblemOfferUnknown = 1;
    public const int ProblemOfferNotAvailable = 2;
    public const int ProblemOfferAlreadyAccepted = 3;
    /// <summary>The receiver of a gift has got very many.</summary>
    public const int ProblemTooManyGifts = 4;

    /// <summary>Only products with prices in this currency can be redirected to the web shop.</summary>
    public const string ExternalCurrency = "RUB";

    public abstract bool IsCompleted { get; }
    public abstract IapPurchasePhase Phase { get; }

    /// <summary>A code of offers or of the payment service, depending on <see cref="Result"/>.</summary>
    public abstract int ProblemCode { get; }

    public abstract IapPurchaseResult Result { get; }

    /// <summary>The received goods; null before they have arrived.</summary>
    public abstract List<ParcelConsumedResult>? ParcelResults { get; }

    /// <summary>Shows the outcome in the loading popup of the purchase.</summary>
    /// <param name="tag">The name of the goods in links to the web shop, which can be offered after a failure.</param>
    /// <param name="promo">The promo code of the offer.</param>
    /// <param name="receiver">0 for the buyer.</param>
    public void ConfigureLoadingPopup(LoadingPopup loading, string? tag = null, string? promo = null, int receiver = 0)
    {
        switch (Result)
        {
            case IapPurchaseResult.OfferError:
                ShowStatus(loading, ProblemCode switch
                {
                    ProblemOfferAlreadyAccepted => "SpecialOffer",
                    ProblemTooManyGifts => "TooManyGifts",
                    _ => "CantActivate",
                }, "error");
                break;
            case IapPurchaseResult.UserCanceled:
                loading.message = Text("CancelPurchase");
                loading.Close();
                break;
            case IapPurchaseResult.PlatformError:
                loading.message = Text("ErrorPurchase");
                loading.Close();
                IapManager.TryResolvePurchaseProblem(tag, promo, receiver);
                break;
            case IapPurchaseResult.Completed:
                ShowStatus(loading, "SuccessPurchase", "tick");
                break;
            case IapPurchaseResult.Waiting:
                ShowStatus(loading, "OfferWillDeliver", "clock");
                break;
            case IapPurchaseResult.Error:
                // The player must not pay a second time in the web shop for goods that will still be delivered.
                if (ProblemCode is not (ProblemNone or ProblemBusy or ProblemDone))
                    loading.onClose = _ => IapManager.TryResolvePurchaseProblem(tag, promo, receiver);
                ShowStatus(loading, FindErrorText(), ProblemCode == ProblemDone ? "clock" : "error");
                break;
            default:
                loading.Close();
                break;
        }
    }

    private string FindErrorText() => ProblemCode switch
    {
        ProblemBusy => "TryLater",
        ProblemIncorrect or ProblemRejected => "WrongPurchaseData",
        ProblemVerification => "PurchaseNotVerify",
        ProblemDone => "DeliveredSoon",
        _ => "CantPurchase",
    };

    private static void ShowStatus(LoadingPopup loading, string key, string icon) => loading.Notify(Text(key), icon);

    private static string Text(string key) => Localization.GetMessage("IapManager." + key);
}
