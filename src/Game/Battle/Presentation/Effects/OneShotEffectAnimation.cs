/*
 * Plays a sound and spawns an effect at each position that FindPlaces derives from the owner or
 * target, then counts as finished once the configured time has passed. The sound is requested on
 * creation and released on destruction, so Play only has to start it.
 */
namespace Hexbanner;

public enum EffectPlace { Target, AroundTarget, AboveTarget, Owner, Hand }

/// <summary>
/// Starts a <see cref="OneShotEffect"/>. It is stateless, so one instance serves any number of stacks at the same time.
/// </summary>
public sealed class OneShotEffectAnimation : AnimationBase
{
    public string effect = "";
    public string sound = "";
    public EffectPlace place;
    public float scale = 1;

    /// <summary>The time in seconds for which the battle waits.</summary>
    public float seconds;

    private QvSound? _sound;
    /// <summary>
    /// Set by Play, so the wait counts from the latest call; with zero seconds the animation is
    /// finished at once.
    /// </summary>
    private float _end;

    public override bool isFinished => Time.now >= _end;

    protected override void WhenCreated() => _sound = QvSoundManager.current.RequestSound(sound);

    protected override void WhenDestroyed() => QvSoundManager.current.ReleaseSound(_sound);

    public override void Play()
    {
        _end = Time.now + seconds;
        QvSoundManager.current.PlaySound(_sound);
        foreach (var at in FindPlaces())
            OneShotEffect.Show(effect, at, scale);
    }

    /// <summary>
    /// The order of the cases matters: Owner and Hand without an owner fall through to the target's
    /// position, and without a target there are no places, though the sound still plays.
    /// </summary>
    private IEnumerable<Vector3> FindPlaces() => place switch
    {
        EffectPlace.Owner when owner != null => [OneShotEffect.Before(owner.transform.position)],
        EffectPlace.Hand when owner != null => [OneShotEffect.Before(owner.transform.position)
            + new Vector3((owner.creature.isLookingLeft ? -1 : 1) * (BattleArt.Hand.X + 18), 4, 0)],
        _ when target == null => [],
        EffectPlace.AroundTarget => Wave.Around(target, 1).Select(tile => OneShotEffect.Before(tile.transform.position)),
        EffectPlace.AboveTarget => [OneShotEffect.Before(target.transform.position) + new Vector3(0, 50, 0)],
        _ => [OneShotEffect.Before(target.transform.position)],
    };
}
