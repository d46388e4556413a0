using System.Collections;

namespace Hexbanner;

/// <summary>A hook on a chain that flies to the target and returns with it.</summary>
public sealed class HookAnimation : ProjectileAnimation
{
    private const float ChainDepth = -1;
    private const float SecondsAtTarget = 0.25f;

    /// <summary>The factor for the speed on the way back, with the target.</summary>
    private const float SpeedBack = 0.9f;

    /// <summary>The position at which the chain is attached to the hook.</summary>
    public Vector2 hookOffset;

    /// <summary>The chain.</summary>
    public LineRenderer line;

    /// <summary>The label of the owner's clip at which the chain changes to the other hand.</summary>
    public string hookEvent = "";

    /// <summary>The position of that hand relative to the start, for an owner who faces right.</summary>
    public Vector2 positionChainEnd;

    protected override float depth => 50;

    private bool isSameRow => requiredOwner.tile.tileY == requiredTarget.tileY;

    private bool isTargetToTheRight => requiredOwner.tile.tileX < requiredTarget.tileX;

    /// <summary>The edge of the target's body on the hook's side.</summary>
    protected override Vector2 FindEnd()
    {
        var end = Flat(requiredTarget.transform.position);
        if (requiredTarget.creature == null || requiredTarget.creature.isDead)
            return end;
        var (x, y) = (projectileTargetOffset.X, projectileTargetOffset.Y);
        if (isSameRow)
            return end + new Vector2(isTargetToTheRight ? -x : x, y);
        return end + new Vector2(0, y * (requiredOwner.tile.tileY < requiredTarget.tileY ? 0.5f : 1.5f));
    }

    protected override IEnumerator Fly()
    {
        var (start, end) = (FindStart(projectileOffset), FindEnd());
        var length = MeasureWay(ref start, end, out var direction);
        var speed = FindSpeed(length);
        var hook = TakeOff(cloneProjectile);
        if (cloneProjectile)
            hook.transform.SetParent(transform);
        Turn(hook.transform, direction);
        var (chain, hangsAt) = (ShowChain(hook, start), FindChainOffset(direction));
        MoveHook(hook, start, chain, hangsAt);
        hook.Show();
        for (var travelled = 0f; speed > 0 && travelled < length;)
        {
            yield return null;
            travelled += speed * Time.delta;
            MoveHook(hook, start + direction * travelled, chain, hangsAt);
        }
        yield return new WaitSeconds(SecondsAtTarget);
        length = (start - end).Normalize(out direction);
        for (var travelled = 0f; speed > 0 && travelled < length;)
        {
            yield return null;
            travelled += speed * SpeedBack * Time.delta;
            MoveHook(hook, end + direction * travelled, chain, hangsAt);
            FollowHand(chain, start);
        }
        chain.gameObject.SetActive(false);
        yield return Arrive(waitForProjectileToHide);
    }

    private LineRenderer ShowChain(ProjectileBase hook, Vector2 start)
    {
        var chain = cloneProjectile ? Instantiate(line, hook.transform) : line;
        chain.SetPosition(1, new Vector3(start, ChainDepth));
        chain.gameObject.SetActive(true);
        return chain;
    }

    /// <summary>Moves the end of the chain to the other hand while pulling.</summary>
    private void FollowHand(LineRenderer chain, Vector2 start)
    {
        if (requiredOwner.creature is CreatureClip { lastClipAnimation.currentEvent: { } label } && label == hookEvent)
            chain.SetPosition(1, new Vector3(start + Mirror(positionChainEnd, requiredOwner.creature.isLookingLeft), 0));
    }

    private void MoveHook(ProjectileBase hook, Vector2 place, LineRenderer chain, Vector2 hangsAt)
    {
        hook.transform.position = InFrontOf(requiredOwner.tile.field, place, depth);
        chain.SetPosition(0, new Vector3(place + hangsAt, ChainDepth));
    }

    protected override void Turn(Transform flying, Vector2 direction)
    {
        base.Turn(flying, direction);
        if (!alignRotationWithDirection && Math.Abs(direction.Y) > 0.5f)
            flying.angle = direction.Y > 0 == requiredOwner.creature.isLookingLeft ? -45 : 45;
    }

    private Vector2 FindChainOffset(Vector2 direction)
    {
        var offset = hookOffset;
        if (!isSameRow)
            offset.X *= requiredOwner.creature.isLookingLeft ? 2 : -2;
        else if (isTargetToTheRight)
            offset = new Vector2(0, offset.Y * 1.5f);
        if (direction.Y < 0 && direction.X != 0)
            offset += direction.X < 0 ? new Vector2(15, 0) : new Vector2(-10);
        return offset;
    }
}
