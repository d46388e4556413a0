namespace Hexbanner;

public sealed partial class FieldTile
{
    private const float IndicatorDepth = 40;

    private List<FieldTileIndicator>? _indicators;
    private List<FlyOut>? _flyouts;
    private FlyOut? _lastFlyout;

    /// <summary>Shows a number or an icon above the tile; several are stacked.</summary>
    public void AddIndicator(FieldTileIndicator indicator, float offset)
    {
        var slot = TakeSlot(indicator);
        // Attached to the stack, which may still be on its way to this tile.
        var bearer = creature != null ? creature.transform : transform;
        indicator.transform.SetParent(bearer);
        var place = bearer.position;
        indicator.transform.position = new Vector3(
            place.X, place.Y + field.indicatorYStep * slot + offset, IndicatorDepth);
    }

    /// <summary>The lowest free position of the stacked indicators.</summary>
    private int TakeSlot(FieldTileIndicator indicator)
    {
        _indicators ??= new List<FieldTileIndicator>(2);
        while (_indicators.Count > 0 && IsFree(_indicators[^1]))
            _indicators.RemoveAt(_indicators.Count - 1);
        var slot = _indicators.FindIndex(IsFree);
        if (slot < 0)
        {
            slot = _indicators.Count;
            _indicators.Add(indicator);
        }
        _indicators[slot] = indicator;
        return slot;
    }

    private static bool IsFree(FieldTileIndicator indicator) => indicator == null || indicator.isReleased;

    /// <summary>Starts a floating text, or queues it until the previous one is out of the way.</summary>
    public void AddFlyOut(FlyOut flyout)
    {
        var place = transform.position;
        flyout.transform.SetParent(transform);
        flyout.transform.position = new Vector3(
            place.X, place.Y + field.newFlyoutHeight, field.GetZForY(place.Y) - 5);
        if (HasRoomForFlyOut())
        {
            _lastFlyout = flyout;
            return;
        }
        SetRunning(flyout, false);
        (_flyouts ??= []).Add(flyout);
        RefreshFrames();
    }

    private bool HasRoomForFlyOut() => _lastFlyout == null || _lastFlyout.travelled >= field.newFlyoutDistance;

    private void StartNextFlyOut()
    {
        if (_flyouts is not { Count: > 0 } || !HasRoomForFlyOut())
            return;
        _lastFlyout = _flyouts[0];
        _flyouts.RemoveAt(0);
        SetRunning(_lastFlyout, true);
        RefreshFrames();
    }

    private static void SetRunning(FlyOut flyout, bool isRunning)
    {
        if (flyout.opacityController != null)
            flyout.opacityController.opacity = isRunning ? 1 : 0;
        flyout.enabled = isRunning;
    }
}
