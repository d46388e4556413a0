/*
 * Plays a sound and shows one flourish at each place derived from the owner or target. The end is
 * a point in time set by Play, so isFinished follows the clock and not the flourishes themselves.
 * A place that can't be found yields no flourish, but the sound and the wait remain.
 */
namespace Hexbanner;

public enum FlourishPlace { Target, AroundTarget, AboveTarget, Owner, Hand }

/// <summary>
/// Starts a <see cref="Flourish"/>. It is stateless, so one instance serves any number of stacks at the same time.
/// </summary>
public sealed class FlourishAnimation : AnimationBase
{
    public string effect = "";
    public string sound = "";
    public FlourishPlace place;
    public float scale = 1;

    /// <summary>The time in seconds for which the battle waits.</summary>
    public float seconds;

    private QvSound? _sound;
    private float _end;

    public override bool isFinished => Time.now >= _end;

    protected override void WhenCreated() => _sound = QvSoundManager.current.RequestSound(sound);

    protected override void WhenDestroyed() => QvSoundManager.current.ReleaseSound(_sound);

    public override void Play()
    {
        _end = Time.now + seconds;
        QvSoundManager.current.PlaySound(_sound);
        foreach (var at in FindPlaces())
            Flourish.Show(effect, at, scale);
    }

    /// <summary>
    /// The order of the cases matters. Owner and Hand without an owner fall through to the target
    /// cases and end at the target's position. The null check comes before the cases that read the
    /// target. For Hand the horizontal distance changes its sign with the direction in which the
    /// owner looks.
    /// </summary>
    private IEnumerable<Vector3> FindPlaces() => place switch
    {
        FlourishPlace.Owner when owner != null => [Flourish.Before(owner.transform.position)],
        FlourishPlace.Hand when owner != null => [Flourish.Before(owner.transform.position)
            + new Vector3((owner.creature.isLookingLeft ? -1 : 1) * (BattleArt.Hand.X + 18), 4, 0)],
        _ when target == null => [],
        FlourishPlace.AroundTarget => Wave.Around(target, 1).Select(tile => Flourish.Before(tile.transform.position)),
        FlourishPlace.AboveTarget => [Flourish.Before(target.transform.position) + new Vector3(0, 50, 0)],
        _ => [Flourish.Before(target.transform.position)],
    };
}
