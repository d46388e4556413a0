using System.Collections;

namespace Hexbanner;

/// <summary>
/// The life of every popup: it is created, fills itself in its first frame while it can't be seen, waits for its
/// pictures and sounds, appears, closes once, and destroys its object. Subclasses take part by overriding the steps.
/// </summary>
public abstract class PopupBase : Component, IAnimation
{
    private static int _popups;

    /// <summary>Everything that is seen of the popup fades with it.</summary>
    public QvOpacityController? opacityController;

    /// <summary>Loaded before the popup appears.</summary>
    public QvSpriteBundle?[] spriteBundles = [];

    /// <summary>A tap outside of it is a tap outside of the popup.</summary>
    public QvSprite? backgroundSprite;

    /// <summary>Heard when the popup begins to appear; empty for none.</summary>
    public string openSound = "ui_open";

    protected string? _currentEvent;
    protected AnimationSequence? _animationSequence;
    protected Routine? _currentRoutine;
    protected bool _isDone;
    protected TouchLayerArea _touchLayerArea;
    private List<QvSpriteBundle>? _requireBundleUnload;
    private QvSound? _openSound;

    /// <summary>How many popups there are, also those that can't be seen yet.</summary>
    public static int popupsCount => _popups;

    /// <summary>False while the popup loads and from closing on: taps don't count then.</summary>
    public bool isReady { get; private set; }

    public bool isVisible { get; private set; }

    /// <summary>It stands still and is whole.</summary>
    public bool isAppeared { get; private set; }

    /// <summary>Gets every touch in the popup that no list of it takes.</summary>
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

    /// <summary>Closes the popup and tells why, if there is something to tell.</summary>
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
        // At once, so that nothing behind the popup can be touched while it loads.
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

    /// <summary>The popup has just been created: nobody has filled its fields yet.</summary>
    protected virtual void OnPreConfigure() { }

    /// <summary>The place to fill the popup from its fields; it can't be seen yet.</summary>
    protected virtual void OnConfigure() { }

    /// <summary>The popup begins to appear.</summary>
    protected virtual void OnOpen() { }

    /// <summary>The popup has appeared.</summary>
    protected virtual void OnAppear() { }

    /// <summary>The popup begins to close: results are reported here.</summary>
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

    /// <summary>What nobody had asked for before leaves the memory with the popup.</summary>
    private void Preload(QvSpriteBundle? bundle)
    {
        if (bundle == null || bundle.IsPreloadRequested())
            return;
        (_requireBundleUnload ??= []).Add(bundle);
        bundle.Preload();
    }
}
