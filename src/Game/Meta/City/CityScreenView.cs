namespace Hexbanner;

/// <summary>Scrolls the camera of the city horizontally while the player drags.</summary>
public sealed class CityScreenView : Component
{
    /// <summary>Render layer of the city. Popups and bars are on another one, with a fixed camera.</summary>
    public const int Layer = 1;

    /// <summary>Distance in pixels from which a touch counts as a drag and no longer taps buttons.</summary>
    private const float DragStart = 32;

    /// <summary>Size of the city's background, in units.</summary>
    public Vector2 size;

    public Camera cityCamera;

    /// <summary>X that must be visible until the player drags. The camera is as close to the middle as this allows.</summary>
    public float rightEdge;

    private Vector2 _cameraMin, _cameraMax;
    private float _camWidth2;
    private Transform _cameraTransform;
    private QvInputLayer _touchLayer;
    private QvTouchInfo? _currentTouch;
    private Vector2 _previousScreenPos;
    private bool _isDragged;

    /// <summary>Part of the drag that is lost by rounding to whole units; added to the next step.</summary>
    private Vector2 _rest;

    protected override void WhenStarted()
    {
        _cameraTransform = cityCamera.transform;
        _touchLayer = QvInputManager.current.groundLayer;
        _touchLayer.camera = cityCamera;
        FitWindow();
    }

    protected override void WhenDisabled() => LetGo();

    protected override void EachFrame()
    {
        QvInputManager.current.RefreshTouches();
        if (_camWidth2 != cityCamera.orthographicSize * cityCamera.aspect)
            FitWindow();
        if (_currentTouch is not null)
            Follow(_currentTouch);
        else
            FindTouch();
    }

    private void FindTouch()
    {
        var touches = _touchLayer.Touches;
        for (var i = 0; i < touches.Count && _currentTouch is null; i++)
            if (touches[i].State == QvTouchState.Began)
                _currentTouch = touches[i].Retain();
        if (_currentTouch is not null)
        {
            _previousScreenPos = _currentTouch.ScreenPosition;
            _rest = default;
        }
    }

    private void Follow(QvTouchInfo touch)
    {
        if (touch.State is QvTouchState.Ended or QvTouchState.Canceled)
        {
            LetGo();
            return;
        }
        if (touch.State != QvTouchState.Moved)
            return;
        if (!touch.IsExclusive && Vector2.Distance(touch.ScreenPosition, touch.ScreenOrigin) >= DragStart)
            touch.UpgradeToExclusive();
        _isDragged |= touch.IsExclusive;
        var shift = cityCamera.ScreenToWorld(_previousScreenPos) - cityCamera.ScreenToWorld(touch.ScreenPosition);
        AdjustCamera(shift.X + _rest.X, shift.Y + _rest.Y);
        _previousScreenPos = touch.ScreenPosition;
    }

    private void LetGo()
    {
        _currentTouch?.Release();
        _currentTouch = null;
    }

    private void FitWindow()
    {
        SetBounds();
        var start = Math.Max(0, rightEdge - _camWidth2);
        AdjustCamera(_isDragged ? 0 : start - _cameraTransform.localPosition.X, 0);
    }

    /// <summary>Limits the camera to the background. A background narrower than the screen doesn't scroll.</summary>
    private void SetBounds()
    {
        _camWidth2 = cityCamera.orthographicSize * cityCamera.aspect;
        _cameraMin = new Vector2(_camWidth2 - size.X / 2, 0);
        _cameraMax = _cameraMin with { X = _cameraMin.X + Math.Max(2 * _camWidth2, size.X) - 2 * _camWidth2 };
    }

    private void AdjustCamera(float dx, float dy)
    {
        var place = _cameraTransform.localPosition;
        var wanted = new Vector2(place.X + dx, place.Y + dy);
        var whole = new Vector2(MathF.Round(wanted.X), MathF.Round(wanted.Y));
        _rest = wanted - whole;
        _cameraTransform.localPosition = new Vector3(Vector2.Clamp(whole, _cameraMin, _cameraMax), place.Z);
    }
}
