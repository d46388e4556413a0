/*
 * Runs the map of one island, from loading the progress to marking the next battle. OnConfigure
 * starts a chain of coroutines: SaveProgress, then MakeRequest, then DoConfigure, which has
 * LoadNodes update the nodes and finally plays the current node's chat. Cycle and waiting time are
 * kept on the player, where CustomIslandEvent reads the timer too, while the node number stays in
 * the popup. EachFrame counts the timer down and switches between clock and arrow. When an island
 * is completed, DoRefreshIsland runs the same chain again on the existing nodes.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>The map of an island. The player's progress comes from the server.</summary>
public sealed partial class AdditionalContentPopup : Popup
{
    private const float LoadingDelay = 0.5f;
    /// <summary>
    /// The sine runs at 5 radians per second, so one swing takes about 1.26 seconds.
    /// </summary>
    private const float ArrowHeight = 34, ArrowSwing = 5, ArrowSpeed = 5;

    public QvButtonBase _closeButton;
    public IslandButton _volcanoButton;
    public IslandButton _sandButton;
    public QvButtonBase _topButton;
    public Transform _nodes;
    public FixedMapHero _hero;

    /// <summary>A clock on the next battle, while the player has to wait for it.</summary>
    public QvSprite _cooldownSprite;

    /// <summary>Points at the next battle.</summary>
    public QvSprite nextArrow;

    /// <summary>The difficulty markers of the second and the third cycle, in spite of their names: the third is the hardest.</summary>
    public QvOpacityController _highDifficulty, _midDifficulty;

    /// <summary>The area of the difficulty markers.</summary>
    public QvButtonBase difficultyArea;
    public AdditionalContentType _contentType;

    /// <summary>Says that there is nothing left to win here.</summary>
    public QvOpacityController finishedNode;

    /// <summary>
    /// Set only after LoadNodes has found the current node. After an error it stays false, and
    /// CheckLoading goes on reporting that the popup is loading.
    /// </summary>
    private bool _isLoaded;
    /// <summary>
    /// Number of the last battle won, compared with each node's NodeId. Zero is the harbour, before
    /// any battle.
    /// </summary>
    private int _currentNode;
    /// <summary>
    /// Null until the nodes are loaded, and again when the current node leads to no further battle.
    /// </summary>
    private CustomIslandEvent? _next;

    private static Player player => Player.current;

    protected override bool CheckLoading() => !_isLoaded;

    /// <summary>
    /// Any type except Sand1 is named as the volcano.
    /// </summary>
    public static string TitleOf(AdditionalContentType island) =>
        Localization.GetMessage("AdditionalContentPopup." + (island == AdditionalContentType.Sand1 ? "sand" : "volcano"));

    protected override void OnConfigure()
    {
        Explain(_topButton, static () => new Hint(Localization.GetMessage("AdditionalContentTopPopup.Title")));
        this.Listen(player.onIslandComplete, RefreshIsland);
        player.additionalContentType = _contentType;
        _closeButton.Tap = CloseHandler;
        // The cycle counts from zero and is shown from one: cycle 1 reads as 2. In cycle 0 there
        // are no skulls, so there is no hint either. The function reads the player when the hint
        // is needed, since the cycle arrives only after this method.
        Explain(difficultyArea, static () => player.additionalContentCycle < 1 ? null : new Hint(
            Localization.GetMessageFormat("AdditionalContentPopup.Cycle", player.additionalContentCycle + 1),
            Localization.GetMessage("AdditionalContentPopup.CycleText")));
        if (!_isLoaded)
            StartCoroutine(SaveProgress());
    }

    protected override void EachFrame()
    {
        base.EachFrame();
        var isWaiting = player.additionalContentTimer > 0;
        _cooldownSprite.opacity = isWaiting ? 1 : 0;
        nextArrow.opacity = _next != null && !isWaiting ? 1 : 0;
        // Above a figure 76 high the arrow swings between 105 and 115; above a spot without a
        // figure, between 29 and 39.
        if (_next != null)
            nextArrow.transform.localPosition = new Vector3(
                0, _next.height + ArrowHeight + ArrowSwing * MathF.Sin((float)Time.unscaled * ArrowSpeed), 0);
        // The timer may fall below zero. Readers therefore test for more than zero, and
        // secondsToBattle cuts it off at zero. Time.skipped is added so that time missing from the
        // frame delta counts as well.
        player.additionalContentTimer -= Time.unscaledDelta + (float)Time.skipped;
    }

    /// <summary>The save tells the server about the battles since the last one.</summary>
    private IEnumerator SaveProgress()
    {
        var loading = LoadingPopup.Create(Localization.GetMessage("Screen.Saving"), LoadingDelay, 1);
        var save = SaveManager.Save(player, false);
        yield return save;
        loading.Close();
        // Waits until this loading popup is gone before MakeRequest opens its own.
        yield return Utilities.WaitForPopup(loading);
        // Progress is requested only after a successful save, otherwise the reply could lack the
        // latest battles. An offline save is reported as "no_host", other failures without a
        // remote error.
        if (save.IsSuccessful)
            yield return MakeRequest();
        else
            ReportError("OnSaveProgressError", save.Status == SaveManagerSaveResultStatus.Offline ? new RemoteError("no_host") : null);
    }

    private IEnumerator MakeRequest()
    {
        using var request = Remote.GetAdditionalContent((int)_contentType);
        yield return LoadingPopup.WaitFor(request, Localization.GetMessage("Common.Loading"), LoadingDelay);
        var data = request.result.Object("data");
        if (request.status != RemoteRequestStatus.OK)
            ReportError("OnRequesError", request.error);
        else if (data is null)
            ReportError("OnResolveDataError");
        else if ((_currentNode = data.Int("node", -1)) < 0)
            ReportError("OnResolveNodeError");
        else
        {
            // If the operation is permitted for this island, the player doesn't wait, whatever the
            // server's timer says.
            player.additionalContentTimer =
                SetAdditionalContentTimerOperation.IsPermitted(_contentType) ? 0 : data.Float("cooldownTimer");
            // The cycles must be stored before DoConfigure, which picks the skulls and the
            // finished notice by them.
            player.additionalContentCycle = data.Int("cycle");
            player.additionalContentMaxCycle = data.Int("maxCycle");
            if (data.Array("availableContent") is { Count: > 0 } available)
                DoConfigure([.. available.Select(type => (AdditionalContentType)type.Int())]);
            else
                ReportError("OnResolveAvailableContentError");
        }
    }

    private void DoConfigure(AdditionalContentType[] available)
    {
        _volcanoButton.ResolveButtonState(this, AdditionalContentType.Volcano0, available);
        _sandButton.ResolveButtonState(this, AdditionalContentType.Sand1, available);
        _topButton.Tap = _ =>
        {
            // The ladder remembers this island and opens it again when it is closed.
            Spawn(Prototype<AdditionalContentTopPopup>()).cameFrom = _contentType;
            Close();
        };
        _highDifficulty.opacity = player.additionalContentCycle == 1 ? 1 : 0;
        _midDifficulty.opacity = player.additionalContentCycle == 2 ? 1 : 0;
        // LoadNodes has already reported the error. Returning here keeps _isLoaded false.
        if (LoadNodes() is not { } current)
            return;
        _isLoaded = true;
        StartCoroutine(current.PlayChat());
    }

    /// <summary>Updates all nodes and returns the one where the hero stands.</summary>
    private CustomIslandEvent? LoadNodes()
    {
        var nodes = _nodes.gameObject.GetComponentsInChildren<CustomIslandEvent>();
        CustomIslandEvent? current = null;
        var reverse = false;
        // Every node is reset before any is marked. In a single loop, a next battle that comes
        // later among the children would be activated first and then reset.
        foreach (var node in nodes)
        {
            node.SetDefault();
            node.SetIslandType(_contentType);
            if (node._hasBattle)
                Explain(node._button, () => DescribeBattle(node));
            // The picture also gives a hint on nodes without a battle, such as a camp or a chest.
            if (node.picture != null)
                Explain(node.picture, () => node._hasBattle ? DescribeBattle(node) : DescribeStop(node));
        }
        foreach (var node in nodes)
        {
            // With _currentNode 24, node 25 is skipped, while 24 and all lower ones are marked as
            // completed. A battle id that isn't a number counts as 0, so such a node is always
            // marked.
            if (_currentNode < node.NodeId)
                continue;
            node.SetCompleted();
            if (_currentNode == node.NodeId)
            {
                // Also enables the next battle, moves the clock there and may start its extra
                // chat. The hero's node is _nodeNext if there is one, otherwise this node.
                current = node.ActivateNextNode(out reverse, _cooldownSprite);
                _next = node._nodeActivate;
                // The end of the map alone isn't enough: before the last cycle the island can
                // still be played again.
                finishedNode.opacity = _next == null && player.additionalContentCycle >= player.additionalContentMaxCycle ? 1 : 0;
            }
        }
        // The server's number belongs to none of the nodes on this map.
        if (current == null)
        {
            ReportError("Bad Current Node Event");
            return null;
        }
        _hero.Configure(current, reverse);
        if (_next != null)
        {
            _hero.Uncover(_next);
            // Above the head of the enemy, so that it doesn't hide his spot.
            _cooldownSprite.offset = new Vector2(0, _next.height + ArrowHeight);
        }
        return current;
    }

    /// <summary>Null for the harbour, where the journey begins.</summary>
    private static Hint? DescribeStop(CustomIslandEvent stop)
    {
        if (stop.NodeId == 0)
            return null;
        // A stop that leads to no further battle is described as a chest, any other as a camp.
        var key = stop._nodeActivate == null ? "AdditionalContentPopup.Chest" : "AdditionalContentPopup.Camp";
        return new Hint(Localization.GetMessage(key), Localization.GetMessage(key + "Text"));
    }

    private Hint DescribeBattle(CustomIslandEvent battle)
    {
        // A figure without metadata or title gets the general word for a battle.
        var hint = new Hint(
            CreatureMetadata.Find(battle.figure)?.title ?? Localization.GetMessage("AdditionalContentPopup.Battle"),
            Localization.GetMessage(
                battle == _next ? "AdditionalContentPopup.BattleNext"
                : battle.NodeId <= _currentNode ? "AdditionalContentPopup.BattleWon"
                : "AdditionalContentPopup.BattleLater"));
        // DescribeWait returns null once the time is up, and the hint then has no waiting time to
        // add.
        return battle == _next ? hint.With(battle.DescribeWait()) : hint;
    }

    /// <summary>Starts the next cycle after the island's last battle.</summary>
    private void RefreshIsland() => StartCoroutine(DoRefreshIsland());

    private IEnumerator DoRefreshIsland()
    {
        // The braceless using ends with the wait, so this request is disposed before the next ones
        // start.
        using (var request = Remote.RefreshAdditionalContent((int)_contentType))
            yield return LoadingPopup.WaitFor(request, Localization.GetMessage("Common.Loading"), LoadingDelay);
        // SetDefault doesn't touch IsEnabled, so without this loop a battle enabled earlier could
        // still be tapped after the reload.
        foreach (var node in _nodes.gameObject.GetComponentsInChildren<CustomIslandEvent>())
            node._button.IsEnabled = false;
        yield return SaveProgress();
    }
}

/// <summary>A button that opens an island. It is locked until the server makes the island available.</summary>
public sealed class IslandButton : Component
{
    public QvSpriteButton button;
    public QvSprite iconLock;

    internal static IslandButton Add(Transform at, string sprite, float x, float y)
    {
        var button = Kit.PictureButton(at, sprite, x, y, 72, "Map");
        return button.gameObject.AddComponent<IslandButton>(it =>
        {
            it.button = button;
            it.iconLock = Kit.Sprite(button.transform, "lock", 22, -18, 30);
        });
    }

    public void ResolveButtonState(Popup owner, AdditionalContentType island, AdditionalContentType[] available)
    {
        var isOpen = available.Contains(island);
        button.IsEnabled = isOpen;
        // The title already names the island on show.
        owner.Explain(button, () => (owner as AdditionalContentPopup)?._contentType == island ? null : new Hint(AdditionalContentPopup.TitleOf(island)));
        iconLock.opacity = isOpen ? 0 : 1;
        button.Tap = _ =>
        {
            // Opens a fresh popup, which loads its progress itself, and then closes the owner.
            Popup.Spawn(AdditionalContentPopup.Of(island));
            owner.Close();
        };
    }
}
