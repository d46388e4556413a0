using System.Collections;

namespace Hexbanner;

/// <summary>
/// The lifecycle of a popup: it is created, initializes its content in its first frame while still invisible, waits for its
/// sprites and sounds, opens, closes once, and destroys its object. Subclasses override the individual steps.
/// </summary>
public abstract class PopupBase : Component, IAnimation
{
    private static int _popups;

    /// <summary>The opacity node of the whole popup.</summary>
    public QvOpacityController? opacityController;

    /// <summary>Preloaded before the popup opens.</summary>
    public QvSpriteBundle?[] spriteBundles = [];

    /// <summary>A tap outside of it is a tap outside the popup.</summary>
    public QvSprite? backgroundSprite;

    /// <summary>Played when the popup begins to open; empty for none.</summary>
    public string openSound = "ui_open";

    protected string? _currentEvent;
    protected AnimationSequence? _animationSequence;
    protected Routine? _currentRoutine;
    protected bool _isDone;
    protected TouchLayerArea _touchLayerArea;
    private List<QvSpriteBundle>? _requireBundleUnload;
    private QvSound? _openSound;

    /// <summary>The number of existing popups, including invisible ones.</summary>
    public static int popupsCount => _popups;

    /// <summary>
    /// For coroutines that open the next popup. Takes no frame if no popup is open, and doesn't end in a scene that is being left.
    /// </summary>
    public static IEnumerator WaitUntilAllClosed()
    {
        while (_popups > 0 || Loader.isLeaving)
            yield return null;
    }

    /// <summary>False while the popup loads and as soon as it closes: taps are ignored then.</summary>
    public bool isReady { get; private set; }

    public bool isVisible { get; private set; }

    /// <summary>The opening animation has ended.</summary>
    public bool isAppeared { get; private set; }

    /// <summary>Receives all touches in the popup that no list in it accepts.</summary>
    public QvInputLayer touchLayer => _touchLayerArea.Layer;

    public virtual bool isFinished => _isDone;
    public virtual string? currentEvent => _currentEvent;
    public virtual void SetAnimationSequence(AnimationSequence sequence) => _animationSequence = sequence;
    public virtual void SetOwner(CreatureStack? owner) { }
    public virtual void SetTarget(FieldTile? target) { }
    public virtual void ReleaseAnimationSequence(AnimationSequence sequence) => Destroy();
    public virtual void Play() { }
    public virtual void Stop() { }

    public virtual void Close()
    {
        if (_isDone)
            return;
        isReady = false;
        _isDone = true;
        DoClose();
    }

    /// <summary>Closes the popup and shows a message, if there is one.</summary>
    public void Close(string? message)
    {
        if (!string.IsNullOrEmpty(message))
            AlertPopup.Create(message);
        Close();
    }

    public void CloseHandler(QvButtonBase button) => Close();

    protected virtual void OnCreate()
    {
        _popups++;
        // Created immediately, so that nothing behind the popup can be tapped while it loads.
        _touchLayerArea = gameObject.AddComponent<TouchLayerArea>(
            it => (it.FullScreen, it.IgnoreOpacityConroller) = (true, true));
        OnPreConfigure();
        PreloadPictures();
        _openSound = QvSoundManager.current.RequestSound(openSound);
    }

    protected virtual IEnumerator OpenRoutine()
    {
        SetOpacity(0);
        OnConfigure();
        yield return null;
        while (Utilities.areAssetsLoading || CheckResourceLoading())
            yield return null;
        while (CheckLoading())
            yield return null;
        isReady = !_isDone;
        Activate();
    }

    protected virtual void Activate()
    {
        if (_currentRoutine is null && !_isDone)
            _currentRoutine = Start(AppearRoutine());
    }

    protected virtual bool CheckResourceLoading() => false;
    protected virtual bool CheckLoading() => false;

    protected virtual void OnDestroyed()
    {
        _popups--;
        QvSoundManager.current.ReleaseSound(_openSound);
    }

    protected virtual void DoClose()
    {
        StopCoroutine(_currentRoutine);
        _currentRoutine = null;
        OnClose();
        _currentRoutine = Start(DisappearRoutine());
    }

    /// <summary>Called right after the creation, before the caller has set any fields.</summary>
    protected virtual void OnPreConfigure() { }

    /// <summary>Initializes the content from the popup's fields; it is still invisible.</summary>
    protected virtual void OnConfigure() { }

    /// <summary>Called when the popup begins to open.</summary>
    protected virtual void OnOpen() { }

    /// <summary>Called when the opening animation has ended.</summary>
    protected virtual void OnAppear() { }

    /// <summary>Called when the popup begins to close. Results are reported here.</summary>
    protected virtual void OnClose() { }

    protected virtual IEnumerator? AppearRoutine()
    {
        BeginAppear();
        EndAppear();
        return null;
    }

    protected virtual IEnumerator? DisappearRoutine()
    {
        BeginDisappear();
        EndDisappear();
        return null;
    }

    protected virtual void Destroy()
    {
        foreach (var bundle in _requireBundleUnload ?? [])
            if (bundle != null)
                bundle.RequireUnload();
        Destroy(gameObject);
    }

    protected void BeginAppear()
    {
        isVisible = true;
        QvInputManager.current.ReportAppearance();
        QvSoundManager.current.PlaySound(_openSound);
        OnOpen();
    }

    protected void EndAppear()
    {
        isAppeared = true;
        SetOpacity(1);
        _currentRoutine = null;
        OnAppear();
    }

    protected void BeginDisappear()
    {
        _touchLayerArea.IsEnabled = false;
        isVisible = false;
        isAppeared = false;
    }

    protected void EndDisappear()
    {
        SetOpacity(0);
        _currentRoutine = null;
        Destroy();
    }

    protected void SetOpacity(float value)
    {
        if (opacityController != null)
            opacityController.opacity = value;
    }

    protected override void WhenCreated() => OnCreate();

    protected override void WhenStarted() => StartCoroutine(OpenRoutine());

    protected override void WhenDestroyed() => OnDestroyed();

    private Routine? Start(IEnumerator? steps) => steps is null ? null : StartCoroutine(steps);

    private void PreloadPictures()
    {
        if (backgroundSprite == null)
            backgroundSprite = GetComponent<QvSprite>();
        if (backgroundSprite != null)
            Preload(backgroundSprite.spriteBundle);
        foreach (var bundle in spriteBundles)
            Preload(bundle);
    }

    /// <summary>Bundles that weren't loaded before are unloaded together with the popup.</summary>
    private void Preload(QvSpriteBundle? bundle)
    {
        if (bundle == null || bundle.IsPreloadRequested())
            return;
        (_requireBundleUnload ??= []).Add(bundle);
        bundle.Preload();
    }
}
