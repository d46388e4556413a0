namespace Hexbanner;

public enum IapPurchasePhase { Started, ArmingOffer, Purchasing, Authorizing, Finished }

public enum IapPurchaseResult { Unknown, OfferError, UserCanceled, PlatformError, Deferred, Completed, Error, Waiting }

/// <summary>A purchase for money under way. Its screen polls it, and may be closed before it ends.</summary>
public abstract class IapPurchase
{
    // What the payment service answers.
    public const int ProblemNone = 0;
    public const int ProblemBusy = 1;
    public const int ProblemIncorrect = 2;
    public const int ProblemRejected = 3;
    public const int ProblemVerification = 4;
    /// <summary>It has been delivered already, or will be soon.</summary>
    public const int ProblemDone = 5;
    public const int ProblemDelivery = 6;

    // Why an offer can't be bought: these go with the result OfferError.
    public const int ProblemOfferUnknown = 1;
    public const int ProblemOfferNotAvailable = 2;
    public const int ProblemOfferAlreadyAccepted = 3;

    /// <summary>The currency of the prices for which the web shop may take the place of the store.</summary>
    public const string ExternalCurrency = "RUB";

    public abstract bool IsCompleted { get; }
    public abstract IapPurchasePhase Phase { get; }

    /// <summary>Of the offer or of the payment service, by <see cref="Result"/>.</summary>
    public abstract int ProblemCode { get; }

    public abstract IapPurchaseResult Result { get; }

    /// <summary>What the player got; null while nothing has come.</summary>
    public abstract List<ParcelConsumedResult>? ParcelResults { get; }

    /// <summary>Lets the popup that was shown during the purchase tell how it went.</summary>
    /// <param name="tag">Names the goods to the web shop, which may be offered after a failure.</param>
    /// <param name="promo">The promo code of the offer.</param>
    /// <param name="receiver">0 for the buyer.</param>
    public void ConfigureLoadingPopup(LoadingPopup loading, string? tag = null, string? promo = null, int receiver = 0)
    {
        switch (Result)
        {
            case IapPurchaseResult.OfferError:
                Tell(loading, ProblemCode == ProblemOfferAlreadyAccepted ? "SpecialOffer" : "CantActivate", "error");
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
                Tell(loading, "SuccessPurchase", "tick");
                break;
            case IapPurchaseResult.Waiting:
                Tell(loading, "OfferWillDeliver", "clock");
                break;
            case IapPurchaseResult.Error:
                // What is paid and will still be delivered must not be paid again in another way.
                if (ProblemCode is not (ProblemNone or ProblemBusy or ProblemDone))
                    loading.onClose = _ => IapManager.TryResolvePurchaseProblem(tag, promo, receiver);
                Tell(loading, FindErrorText(), ProblemCode == ProblemDone ? "clock" : "error");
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

    private static void Tell(LoadingPopup loading, string key, string icon) => loading.Notify(Text(key), icon);

    private static string Text(string key) => Localization.GetMessage("IapManager." + key);
}
