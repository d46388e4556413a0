using System.Collections;

namespace Hexbanner;

/// <summary>
/// A popup whose content is loaded first. It opens with its content, or after a delay with a loading indicator that is later
/// replaced by the content.
/// </summary>
public abstract class RemotePopup : Popup
{
    protected enum State { Loaded, Finishing, Loading, Closing }

    private const float AppearTime = 0.3f;

    public QvOpacityController contentOpacityController;
    public QvOpacityController waitingOpacityController;
    public QvButtonBase? closeButton;

    /// <summary>The delay in seconds after which the popup opens without its content.</summary>
    public float _appearDelay;

    protected State _state { get; private set; }

    private bool _appear;

    protected virtual void OnCloseTap(QvButtonBase button) => Close();

    /// <summary>Loads the content. If that fails, it closes the popup with a message.</summary>
    protected abstract IEnumerator? OnLoad();

    /// <summary>Initializes the popup from the loaded content.</summary>
    protected abstract void OnFinishLoading();

    protected override void OnPreConfigure()
    {
        base.OnPreConfigure();
        _state = State.Loading;
        _appear = false;
    }

    protected override bool CheckLoading() => !_appear;

    protected override void OnConfigure()
    {
        if (closeButton != null)
            closeButton.Tap = OnCloseTap;
        StartCoroutine(Load());
    }

    protected void FinishLoading()
    {
        if (_state == State.Loading)
            _state = State.Finishing;
        OnFinishLoading();
    }

    protected override void OnClose()
    {
        if (_state is State.Loading or State.Finishing)
            _state = State.Closing;
        base.OnClose();
    }

    private IEnumerator Load()
    {
        if (OnLoad() is { } steps)
        {
            var loading = StartCoroutine(WatchDelay(steps));
            yield return loading;
            // Otherwise the player would wait forever for an invisible popup.
            if (loading.error is not null)
                Close();
        }
        if (_state == State.Loading)
            FinishLoading();
        if (_state == State.Closing)
            yield break;
        _state = State.Loaded;
        if (_appear)
        {
            yield return ShowContent();
            yield break;
        }
        contentOpacityController.opacity = 1;
        waitingOpacityController.opacity = 0;
        yield return null;
        _appear = true;
    }

    private IEnumerator WatchDelay(IEnumerator loading)
    {
        while (loading.MoveNext())
        {
            if (_appearDelay <= 0 && _state == State.Loading)
                _appear = true;
            _appearDelay -= Time.unscaledDelta;
            yield return loading.Current;
        }
    }

    private IEnumerator ShowContent()
    {
        contentOpacityController.opacity = Faint;
        yield return null;
        while (Utilities.areAssetsLoading)
            yield return null;
        for (var left = AppearTime; left > 0; left -= Time.unscaledDelta)
        {
            contentOpacityController.opacity = Math.Max(1 - left / AppearTime, Faint);
            waitingOpacityController.opacity = left / AppearTime;
            yield return null;
        }
        contentOpacityController.opacity = 1;
        waitingOpacityController.opacity = 0;
    }
}
