namespace Hexbanner;

/// <summary>The figure of a side's hero beside the field. Its speech bubbles are in <c>BattleHero.Speech.cs</c>.</summary>
public sealed partial class BattleHero : Component
{
    public string skinClassName = "";

    /// <summary>The average number of seconds between rare animations, and the share by which it varies.</summary>
    public float rareInterval;
    public float rareDelta;

    private ClipController? _controller;
    private Skin? _skin;

    /// <summary>0 when no rare animation is scheduled.</summary>
    private float _waitingForRareTime;
    private bool _isIdle;
    private QvButtonBase? _button;

    protected override void WhenStarted()
    {
        if (_controller == null)
        {
            gameObject.AddComponent<ClipRenderer>(made => made.scale = BattleArt.HeroScale);
            _controller = gameObject.AddComponent<ClipController>(made => made.playAutomatically = false);
            _controller.stopped += _ =>
            {
                if (!_isIdle)
                    SetIdle();
            };
        }
        _skin = Skin.Find(Skin.BattleKey, skinClassName);
        SetIdle();
        _messageSound = QvSoundManager.current.RequestSound("ui_battlechat_message");
    }

    protected override void WhenDestroyed() => QvSoundManager.current.ReleaseSound(_messageSound);

    protected override void EachFrame()
    {
        if (_waitingForRareTime <= 0)
            return;
        _waitingForRareTime -= Time.delta;
        if (_waitingForRareTime > 0)
            return;
        _waitingForRareTime = 0;
        SetRare();
    }

    private void SetIdle()
    {
        if (_isIdle || _skin is null)
            return;
        _isIdle = true;
        Play(_skin.idleAnimation);
        _waitingForRareTime = GlobalRandom.Range(1 - rareDelta, 1 + rareDelta) * rareInterval;
        PlayIdleFor(_waitingForRareTime);
    }

    /// <summary>Stretches the idle animation to end slightly before the wait does, so that the hero never freezes.</summary>
    private void PlayIdleFor(float seconds)
    {
        var clip = _controller!.clip!;
        if (seconds > 0 && clip.frameCount > 0)
            _controller.rateScale = clip.frameCount / clip.frameRate / (0.97f * seconds);
    }

    /// <summary>Plays the rare animation, unless another one is still playing.</summary>
    private void SetRare()
    {
        if (_skin is null || _controller is not { isPlaying: false })
            return;
        _isIdle = false;
        Play(_skin.rareAnimation);
    }

    public void SetUsingSpellAnimation()
    {
        if (_skin is null)
            return;
        _isIdle = false;
        Play(_skin.castSpellAnimation);
    }

    private void Play(ClipAsset? clip)
    {
        _controller!.clip!.asset = clip;
        _controller.loopMode = ClipLoopMode.Once;
        _controller.rateScale = 1;
        _controller.Play(rewind: true);
    }

    /// <summary>Makes the figure clickable; null removes that again.</summary>
    /// <param name="explain">The tooltip.</param>
    public void SetTap(Action? action, Func<Hint?>? explain = null)
    {
        if (action is null)
        {
            if (_button != null)
                Destroy(_button);
            _button = null;
            return;
        }
        if (_button == null)
            _button = gameObject.AddComponent<QvButton>(made => made.TouchArea = new Rect(-60, -6, 85, 128));
        _button.Tap = _ => action();
        if (explain is not null && BattleScene.current.ui is { } hud)
            hud.hints.Explain(_button, explain);
    }
}
