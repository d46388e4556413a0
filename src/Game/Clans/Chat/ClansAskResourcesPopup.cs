/*
 * Shows the resources that can be requested, sorted into rows, and sends the request for the
 * tapped one. OnConfigure starts Load, which waits for the list and passes it to
 * PopulateWithItems; each tile then starts SendResourcesRequest or opens the popup for creatures.
 * The loading, completion and error handling are shared with ClansAskCreaturesPopup, which
 * overrides the steps that differ. OnComplete and fromMessageId are set by whoever opens the
 * popup.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>Lets the player request a resource from his clan. The server decides which ones he can choose from.</summary>
public class ClansAskResourcesPopup : Popup
{
    private const int Rows = 4;

    public QvSpriteButton _closeButton;
    public QvTextMesh _donation;
    public Transform[] _verticalContainers = [];

    /// <summary>Called after a successful request.</summary>
    public Action? OnComplete;

    /// <summary>The id of the newest chat message that the player has.</summary>
    public long fromMessageId;

    /// <summary>
    /// Cleared only after the items are in place. After a failed load it stays true, but the popup
    /// closes then.
    /// </summary>
    protected bool _isLoadingItems = true;

    [Template("Popups/ClansAskResourcesPopup")]
    private static ClansAskResourcesPopup Template() => Kit.Popup<ClansAskResourcesPopup>((it, at) =>
    {
        var window = Kit.Window(at, "ClansAskResourcesPopup.Title", WindowStyle.Paper, width: 760);
        it._closeButton = window.close;
        Kit.Text(window.content, "ClansAskResourcesPopup.Explanation", TextLook.Paper, 21, wrapWidth: 620);
        it._verticalContainers = [.. Enumerable.Range(0, Rows).Select(_ => Kit.Row(window.content, gap: 14))];
        it._donation = AddPoints(window.content);
    });

    /// <summary>Adds a line with the points that the player has earned by giving.</summary>
    protected static QvTextMesh AddPoints(Transform column)
    {
        var row = Kit.Row(column, gap: 8);
        Kit.Text(row, "ClansAskResourcesPopup.Points", TextLook.Paper, 21);
        return Kit.Text(row, "", TextLook.PaperBold, 23);
    }

    protected override bool CheckLoading() => _isLoadingItems;

    protected override void OnConfigure()
    {
        _closeButton.Tap = CloseHandler;
        StartCoroutine(Load(Remote.GetAvaiableRequestItems(), "ClansAskResourcesPopup.LoadResources"));
    }

    /// <summary>
    /// Takes over the request and disposes it at the end. PopulateWithItems and RequestFailed are
    /// virtual, so a derived popup reads its own reply and shows its own errors.
    /// </summary>
    protected IEnumerator Load(RemoteRequest list, string loadingKey)
    {
        using var request = list;
        yield return ClanRequests.Wait(request, loadingKey);
        if (request.status != RemoteRequestStatus.OK)
        {
            RequestFailed(request.error);
            yield break;
        }
        PopulateWithItems(request.result);
        _isLoadingItems = false;
    }

    protected virtual void PopulateWithItems(JObject? result)
    {
        _donation.text = Tables.FormatAmount(result.Int("donation"));
        // The reply lists the entries from the last row to the first, and each row from right to left.
        var used = new List<int>();
        // Reversing restores the order from top to bottom and left to right. The list "used"
        // closes gaps: if only rows 0 and 2 have entries, they go to containers 0 and 1.
        foreach (var item in (result.Array("items") ?? []).Reverse())
        {
            var row = item.Int("row");
            var index = Tables.FindItemResourceIndex(item.String("resId"));
            // The creature entry isn't a resource, so it is recognized by its id only after the
            // lookup has failed.
            var isCreature = index < 0 && item.String("resId") == "creature_request";
            // Skipped before the row is noted, so an entry that can't be shown doesn't take up a
            // container.
            if (row is < 0 or >= Rows || (index < 0 && !isCreature))
                continue;
            if (!used.Contains(row))
                used.Add(row);
            var entry = ClansAskResourcesItem.Add(_verticalContainers[used.IndexOf(row)]);
            // A missing rating becomes -1, which leaves the tile open for any player with a rating
            // of 0 or more.
            if (isCreature)
                entry.ConfigureCreature(item.Int("rating", -1), OnCreatureRequest);
            else
                entry.Configure(Tables.ItemResources[index], item.Int("amount", -1), item.Int("rating", -1),
                    () => this.StartRequest(SendResourcesRequest(item.String("id") ?? "", Tables.ItemResources[index].GetTitle())));
        }
    }

    /// <summary>
    /// Hands over the callback and message id before closing, so the opener is told when the
    /// creature request succeeds. OnComplete isn't called here, as nothing has been requested yet.
    /// </summary>
    private void OnCreatureRequest()
    {
        var popup = Spawn(Prototype<ClansAskCreaturesPopup>());
        popup.OnComplete = OnComplete;
        popup.fromMessageId = fromMessageId;
        Close();
    }

    private IEnumerator SendResourcesRequest(string id, string title)
    {
        using var request = Remote.ClanSendResourceRequest(id, fromMessageId);
        yield return ClanRequests.Wait(request, "ClansAskResourcesItem.AskResource");
        if (request.status != RemoteRequestStatus.OK)
        {
            RequestFailed(request.error);
            yield break;
        }
        AlertPopup.Create(Localization.GetMessage("ClansAskResourcesItem.YouAsk") + title);
        RequestCompleted();
    }

    protected void RequestCompleted()
    {
        // The callback runs while the popup is still open; closing comes last.
        OnComplete?.Invoke();
        Close();
    }

    /// <summary>
    /// Also used when the list itself can't be loaded.
    /// </summary>
    protected virtual void RequestFailed(RemoteError? error) =>
        Fail(error, "ClansAskResourcesPopup.AskError", "ClansAskResourcesPopup.AskAfter");

    /// <summary>
    /// Shows one of three messages and closes the popup. Errors other than "too_often", or no error
    /// object at all, show the text of key. "too_often" shows the waiting time if the reply has
    /// one, and otherwise a general request to try later.
    /// </summary>
    protected void Fail(RemoteError? error, string key, string waitKey)
    {
        var wait = RemoteError.ReadWait(error?.extra);
        AlertPopup.Create(error?.code != "too_often" ? Localization.GetMessage(key)
            : wait is { } time ? Localization.GetMessageFormat(waitKey, Utilities.MakeTime((long)time.TotalSeconds))
            : Localization.GetMessage("ClansAskResourcesPopup.TryLater"));
        Close();
    }
}

/// <summary>A resource that can be requested by a tap, or a locked one with the PvP rating that it needs.</summary>
public sealed class ClansAskResourcesItem : Component
{
    private const float Size = 76;

    public ThingTile tile;
    public QvTextMesh stock, _ratingText;
    public QvOpacityController _rating;

    /// <summary>
    /// The stock and the rating share the same height, -40 for a size of 76; Wire makes just one of
    /// them visible.
    /// </summary>
    public static ClansAskResourcesItem Add(Transform row) => Kit.Cell(row, 108, Size + 26).gameObject.AddComponent<ClansAskResourcesItem>(it =>
    {
        it.tile = Kit.Tile(it.transform, Size).At(0, 13);
        it.stock = Kit.Label(it.transform, "", 0, -Size / 2 - 2, TextLook.PaperNote, 17);
        it._rating = Kit.Node(Kit.Group(it.transform, "rating", 0, -Size / 2 - 2));
        Kit.Sprite(it._rating.transform, "medal", -22, 0, 24);
        it._ratingText = Kit.Label(it._rating.transform, "", -6, 0, TextLook.PaperError, 18, TextAnchor.MiddleLeft);
    });

    public void Configure(Tables.ItemResourceInfo resource, int amount, int neededRating, Action ask)
    {
        tile.Show(resource, amount);
        tile.button.Explain(() => resource.GetHint());
        stock.text = Localization.GetMessageFormat("ClansAskResourcesItem.Stock", Player.current.GetItemResource(resource.Id));
        Wire(neededRating, ask);
    }

    /// <summary>
    /// Has no amount or stock of its own, so it shows a fixed icon and a caption in their place.
    /// </summary>
    public void ConfigureCreature(int neededRating, Action ask)
    {
        tile.Show(QvSpriteBundle.Load("CommonUI"), "icon_members", 3);
        tile.button.Explain(static () => new Hint(
            Localization.GetMessage("ClansAskCreaturesPopup.Title"), Localization.GetMessage("ClansAskCreaturesItem.Text")));
        stock.text = Localization.GetMessage("ClansAskResourcesItem.Creatures");
        Wire(neededRating, ask);
    }

    private void Wire(int neededRating, Action ask)
    {
        // A rating equal to the needed one is enough: 400 opens a tile that needs 400.
        var isOpen = Player.current.cache.rating >= neededRating;
        _rating.opacity = isOpen ? 0 : 1;
        stock.opacity = isOpen ? 1 : 0;
        tile.picture.opacity = isOpen ? 1 : 0.4f;
        _ratingText.text = Tables.FormatAmount(neededRating);
        // A locked tile still reacts to a tap, with an alert that gives the reason.
        tile.Tap = isOpen ? ask : () => ClanRequests.Alert("ClansAskResourcesItem.LowRating");
    }
}
