namespace Hexbanner;

/// <summary>
/// Ignores the second click of a double click if the first one has opened or closed a popup there. Otherwise the second one
/// would answer a question that the player hasn't read, or press a button that was hidden. Somebody who keeps clicking while
/// something loads doesn't press what appears there either.
/// </summary>
public sealed partial class QvInputManager
{
    /// <summary>The longest time between two clicks of a series.</summary>
    internal const float DoubleClickSeconds = 0.4f;

    /// <summary>After this time the player has seen the popup, so further clicks of the series are meant for it.</summary>
    private const float SeriesSeconds = 1;

    /// <summary>For this time after a popup or a scene has appeared, it ignores a series that has begun before.</summary>
    private const float AppearanceSeconds = 0.6f;

    /// <summary>In pixels.</summary>
    private const float DoubleClickDistance = 16;

    private double _appearanceTime = double.NegativeInfinity;

    // The first and the latest click of the series, including ignored ones.
    private double _firstClickTime;
    private double _lastClickTime = double.NegativeInfinity;

    // The last click that wasn't ignored.
    private double _seriesTime;
    private Vector2 _seriesPoint;
    private QvInputLayer? _seriesLayer;
    private bool _hasPressedButton;

    /// <summary>Called by each button that is triggered.</summary>
    internal void ReportPressedButton() => _hasPressedButton = true;

    /// <summary>Called when a popup, a scene or another button in the same place becomes visible.</summary>
    internal void ReportAppearance() => _appearanceTime = Time.unscaled;

    private bool IsStrayClick(Vector2 screenPoint, QvInputLayer layer)
    {
        var now = Time.unscaled;
        var isInSeries = now - _lastClickTime < DoubleClickSeconds
            && Vector2.Distance(screenPoint, _seriesPoint) < DoubleClickDistance;
        _lastClickTime = now;
        if (!isInSeries)
            _firstClickTime = now;
        else if (_firstClickTime < _appearanceTime && now - _appearanceTime < AppearanceSeconds)
            return true;
        else if (now - _seriesTime < SeriesSeconds && _hasPressedButton && layer != _seriesLayer)
            return true;
        _seriesTime = now;
        _seriesPoint = screenPoint;
        _seriesLayer = layer;
        _hasPressedButton = false;
        return false;
    }
}
