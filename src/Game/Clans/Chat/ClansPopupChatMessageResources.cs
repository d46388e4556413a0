/*
 * Fills in the steps of a clan request for its two kinds: resources, given in a chosen amount, and
 * creatures, given singly. The base Configure calls Find first, and only after it succeeds do the
 * title, the stock and the operations have something to refer to. Giving goes through Order, which
 * hands a refusal by the server to ExplainRefusal. For resources, a refusal because of the waiting
 * time can lead to TryCooldown, which sells the end of the wait and then gives the same amount
 * again.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>A member's request for a resource.</summary>
public sealed class ClansPopupChatMessageResources : ClansPopupChatMessageRequest
{
    private const string Keys = "ClansPopupChatMessageResources.";

    /// <summary>
    /// Position in Tables.ItemResources, set by Find and negative for an unknown resource.
    /// </summary>
    private int index;

    /// <summary>The pieces that one member may give to this request, and those that the player has given already.</summary>
    private int _limit, _donated;

    /// <summary>
    /// Refers to the table entry without copying it. A negative index throws, so nothing may read
    /// this while the row is unknown.
    /// </summary>
    private ref readonly Tables.ItemResourceInfo _resource => ref Tables.ItemResources[index];

    protected override string thingTitle => _resource.GetTitle();
    protected override string maxDonatedKey => Keys + "SendMax";
    protected override string cantTakeKey => Keys + "CantCollect";
    protected override string takingKey => Keys + "TakeAway";

    public static ClansPopupChatMessageResources Add(Transform parent) => AddView<ClansPopupChatMessageResources>(parent, AddCard);

    /// <summary>Updates the stock on the button when the player gives or buys resources.</summary>
    protected override void WhenStarted() => this.Listen(player.onItemResourcesChanged, (_, _) =>
    {
        // The event also reaches hidden rows, for which ShowButton would look up the stock with a
        // negative index.
        if (!isUnknown)
            ShowButton();
    });

    public override void Configure(JObject message, DateTime now)
    {
        _limit = message.Int("limit");
        _donated = message.Int("donated");
        base.Configure(message, now);
    }

    protected override bool Find(string? thing) => (index = Tables.FindItemResourceIndex(thing)) >= 0;

    protected override void ShowThing() => icon.Show(_resource);

    protected override int GetStock() => player.GetItemResource(index);

    /// <summary>
    /// The author takes the whole amount given so far, not the amount requested.
    /// </summary>
    protected override ExchangeOperation MakeTakeOperation() => new ResourceReceiveOperation(id, _resource.Id, _amount);

    protected override void OnGivePressed()
    {
        // The lower of what the request still lacks and what the player may still give. With 42 of
        // 50 given, a limit of 10 and 4 donated, it is min(8, 6) = 6, and the stock can lower it
        // further.
        var most = Math.Min(_totalAmount - _amount, _limit - _donated);
        if (GetStock() < 1)
            ItemResourcesBuyPopup.Spawn(index);
        else if (Math.Min(most, GetStock()) < 2)
            Give(1);
        else
            MultiplyItemSendPopup.Create(_resource.Id, Math.Min(most, GetStock())).onResult = chosen =>
            {
                // A result of zero gives nothing.
                if (chosen.result > 0)
                    Give(chosen.result);
            };
    }

    /// <summary>
    /// Each call makes an operation with a new timestamp. The refusal handler keeps the amount, so
    /// that the same gift can be repeated after a paid wait.
    /// </summary>
    private void Give(int amount) => Order(
        new ResourceSendOperation(ExchangeOperation.GetTimestamp(), id, _resource.Id, amount, 0), Keys + "Sending",
        error => ExplainRefusal(error, amount));

    private void ExplainRefusal(RemoteError error, int amount)
    {
        switch (error.code)
        {
            case "request_completed":
                ClanRequests.Alert(Keys + "Complete");
                break;
            // Has to stand before the plain "limit_reached" case. If the wait is missing or can't
            // be paid off, the code falls to that case, which only shows an alert.
            case "limit_reached" when RemoteError.ReadWait(error.extra) is { } wait && CanPay(error.extra.Int("attempts", -1)):
                // Runs on the popup, so the coroutine isn't tied to this row: Order has already
                // called OnComplete by now. Part of a second counts as a whole one.
                GetComponentInParent<Popup>()!.StartCoroutine(TryCooldown((int)Math.Ceiling(wait.TotalSeconds), amount));
                break;
            case "limit_reached":
                ShowTimeLimitAlert(error.extra, Keys + "SendAfter");
                break;
            case "max_donated":
                ClanRequests.Alert(maxDonatedKey);
                break;
            case "too_often":
                ShowTimeLimitAlert(error.extra, Keys + "AskAfter");
                break;
            default:
                ClanRequests.Alert(Keys + "CantGive");
                break;
        }
    }

    /// <summary>
    /// -1 means that the reply had no number of attempts. The cost must be above zero because
    /// TryCooldown divides by it.
    /// </summary>
    private static bool CanPay(int attempts) =>
        attempts != -1 && player.cache.vars.resourceSendLimitCost > 0 && attempts < player.cache.vars.resourceSendLimitOpAmount;

    /// <summary>Offers to end the waiting time for diamonds, and then gives. The player confirms twice.</summary>
    private IEnumerator TryCooldown(int seconds, int amount)
    {
        // The setting is the number of minutes that one diamond covers, and a started unit costs a
        // full one. At 5 minutes, 3600 seconds cost 12 and 61 seconds cost 1. Dividing by 60.0
        // keeps the fraction for the rounding.
        var cost = (int)Math.Ceiling(seconds / 60.0 / player.cache.vars.resourceSendLimitCost);
        var operation = new SendRecourceCooldownOperation(ExchangeOperation.GetTimestamp(), seconds, cost);
        // A purchase that is already under way skips the first question and goes straight to
        // Place.
        if (!ExchangeOrder.IsUnderWay(operation))
        {
            var prompt = PromptPopup.Create(Format(Keys + "SendAfter", Utilities.MakeTime(seconds)) + "\n"
                + Format("HeroItemsEnchantPopupButton.SpeedUp", cost));
            yield return prompt.WaitForResult();
            if (prompt.result != PromptPopupResult.Yes)
                yield break;
        }
        // Give is passed as the step that follows the purchase. The second question is asked only
        // if Check accepts the price; otherwise Place gets none.
        ExchangeOrder.Place(
            operation, this, () => Give(amount),
            question: player.Check(operation.price) ? Format(Keys + "CooldownSend", cost) : null);
    }
}

/// <summary>A member's request for creatures, which are given one at a time.</summary>
public sealed class ClansPopupChatMessageCreature : ClansPopupChatMessageRequest
{
    private const string Keys = "ClansPopupChatMessageCreature.";

    /// <summary>
    /// Set only when Find succeeds; the title, the stock and both operations depend on it.
    /// </summary>
    private CreatureMetadata _creature;

    /// <summary>
    /// A creature with a blank title is shown by its class name.
    /// </summary>
    protected override string thingTitle => _creature.title.IfWhiteSpace(_creature.className);
    protected override string maxDonatedKey => Keys + "MaxLimit";
    protected override string cantTakeKey => Keys + "CantGet";
    protected override string takingKey => Keys + "TakingCreature";

    public static ClansPopupChatMessageCreature Add(Transform parent) => AddView<ClansPopupChatMessageCreature>(parent, AddCard);

    protected override bool Find(string? thing)
    {
        if (CreatureMetadata.Find(thing) is not { } found)
            return false;
        _creature = found;
        return true;
    }

    protected override void ShowThing() => icon.Show(_creature);

    /// <summary>
    /// A creature that the player has no entry for counts as zero.
    /// </summary>
    protected override int GetStock() => player.GetAvaliableUnit(_creature.className)?.amount ?? 0;

    protected override ExchangeOperation MakeTakeOperation() => new ClanCreatureReceiveOperation(id, _creature, _amount);

    /// <summary>
    /// The amount is fixed at 1, so no popup asks for it, and a larger gift takes several presses.
    /// </summary>
    protected override void OnGivePressed() => Order(
        new ClanCreatureSendOperation(ExchangeOperation.GetTimestamp(), id, _creature, 1, 0), Keys + "SendingCreature", ExplainRefusal);

    /// <summary>
    /// Turns each refusal into an alert. It needs no amount and can be static, because creatures
    /// have no paid way to end the wait and no second attempt from here.
    /// </summary>
    private static void ExplainRefusal(RemoteError error)
    {
        switch (error.code)
        {
            case "request_completed":
                ClanRequests.Alert(Keys + "TakingFinish");
                break;
            case "limit_reached":
                ShowTimeLimitAlert(error.extra, Keys + "SendTimeout");
                break;
            case "max_donated":
                ClanRequests.Alert(Keys + "MaxLimit");
                break;
            case "too_often":
                ShowTimeLimitAlert(error.extra, Keys + "AskTimeout");
                break;
            default:
                ClanRequests.Alert("HeroItemsEnchantPopupButton.OperationError");
                break;
        }
    }
}
