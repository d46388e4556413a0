using System.Collections;

namespace Hexbanner;

/// <summary>Flies from its owner to the target.</summary>
public class ProjectileAnimation : StraightFlight
{
    /// <summary>No projectile is shown for targets up to this distance in tiles; negative values disable the limit.</summary>
    public int skipRange = -1;

    protected override float depth => 60;

    protected override Vector2 FindEnd() => FindEnd(requiredTarget, projectileTargetOffset);

    private bool shallSkip => skipRange >= 0 && owner != null && target != null
        && BattleScene.current.GetDistance(owner.tile, target) <= skipRange;

    public override void Play()
    {
        if (shallSkip)
            Run(Skip());
        else
            base.Play();
    }

    private IEnumerator Skip()
    {
        yield return null;
        _currentEvent = finishEvent;
        yield return null;
        Finish(null);
    }
}
