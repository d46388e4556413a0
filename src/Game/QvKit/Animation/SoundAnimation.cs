/*
 * Requests the sound on creation, plays that held sound on each Play and releases it on
 * destruction, so later changes of the name have no effect.
 */
namespace Hexbanner;

/// <summary>Plays a sound without waiting for its end.</summary>
public sealed class SoundAnimation : AnimationBase
{
    public string sound = "";

    private QvSound? _sound;

    public override void Play() => QvSoundManager.current.PlaySound(_sound);

    protected override void WhenCreated() => _sound = QvSoundManager.current.RequestSound(sound);

    protected override void WhenDestroyed() => QvSoundManager.current.ReleaseSound(_sound);
}
