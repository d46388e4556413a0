using System.Collections;

namespace Hexbanner;

/// <summary>A sound that is played some seconds after the start of a creature's animation.</summary>
public sealed record CreatureAnimationSoundEvent(string sound, float delay = 0)
{
    public QvSound? soundObject { get; internal set; }
}

/// <summary>Plays an animation of the owner's creature, with its sounds.</summary>
public sealed class CreatureAnimation : AnimationBase
{
    public string animationName = "";
    public CreatureAnimationSoundEvent[] sounds = [];

    /// <summary>Returns to the idle animation at the end.</summary>
    public bool finishedAnimationIdle = true;

    private IAnimation? _cookie;

    /// <summary>The index of the next sound.</summary>
    private int _soundIndex;

    private Routine? _playingSounds;

    public override bool isFinished => _cookie?.isFinished ?? true;
    public override string? currentEvent => _cookie?.currentEvent;

    protected override void WhenCreated()
    {
        sounds = [.. sounds.OrderBy(entry => entry.delay)];
        foreach (var entry in sounds)
            entry.soundObject = QvSoundManager.current.RequestSound(entry.sound);
    }

    protected override void WhenDestroyed()
    {
        Stop();
        foreach (var entry in sounds)
            QvSoundManager.current.ReleaseSound(entry.soundObject);
    }

    public override void Play()
    {
        Stop();
        var creature = requiredOwner.creature;
        var started = finishedAnimationIdle
            ? creature.SetAction(animationName)
            : creature.SetAction(animationName, finished: null);
        _cookie = started.Retain();
        _soundIndex = 0;
        PlayDueSounds(0);
        if (_soundIndex < sounds.Length)
            _playingSounds = StartCoroutine(PlaySounds());
    }

    /// <summary>The creature's animation isn't interrupted.</summary>
    public override void Stop()
    {
        StopCoroutine(_playingSounds);
        _playingSounds = null;
        _cookie.Release();
        _cookie = null;
    }

    public override void ReleaseAnimationSequence(AnimationSequence sequence) => Stop();

    /// <summary>Sounds that are still pending when the animation ends are dropped.</summary>
    private IEnumerator PlaySounds()
    {
        for (var elapsed = 0f; !isFinished && _soundIndex < sounds.Length; PlayDueSounds(elapsed))
        {
            yield return null;
            elapsed += Time.delta;
        }
    }

    private void PlayDueSounds(float elapsed)
    {
        for (; _soundIndex < sounds.Length && sounds[_soundIndex].delay <= elapsed; _soundIndex++)
            QvSoundManager.current.PlaySound(sounds[_soundIndex].soundObject);
    }
}
