using System.Collections;

namespace Hexbanner;

/// <summary>Runs to the target, or to the tile in front of the stack there, and reports whether there was an enemy.</summary>
public class CreatureMoveAnimationSpeed : CreatureMoveAnimationBase
{
    public string outputEventWithTarget = "";
    public string outputEventWithoutTarget = "";

    protected string? _currentEvent;

    public override string? currentEvent => _currentEvent;

    /// <summary>The speed as a multiple of the walking speed.</summary>
    protected virtual float haste => 2;

    protected override IEnumerator Move()
    {
        _currentEvent = null;
        if (requiredOwner.creature is not CreatureClip || target is null)
            yield break;
        var landing = GetTarget();
        var end = Flat(landing.transform.position);
        while (!Follow().isFinished && _cookie!.SecondsUntil("") > 0
            && Vector2.Distance(Flat(requiredOwner.transform.position), end) is > 0 and var distance)
            yield return Go(landing, distance / (haste * requiredOwner.creature.moveSpeed));
        yield return Finish(landing);
    }

    /// <summary>One section of the path, at whose end the figure has arrived.</summary>
    protected virtual IEnumerator Go(FieldTile landing, float duration) =>
        Slide(Flat(landing.transform.position), duration);

    /// <summary>The event is active for one frame.</summary>
    private IEnumerator Finish(FieldTile landing)
    {
        Forget();
        var scene = BattleScene.current;
        var victim = requiredTarget.creature;
        var isMet = victim != null && BattleScene.IsEnemy(requiredOwner, victim)
            && !ShouldStop(landing, scene.GetDistance(requiredOwner.tile, landing));
        _currentEvent = Named(isMet ? outputEventWithTarget : outputEventWithoutTarget);
        yield return null;
        _currentEvent = null;
    }

    protected static string? Named(string name) => name != "" ? name : null;

    /// <summary>The tile itself when it is free, otherwise the one in front of it.</summary>
    protected FieldTile GetTarget()
    {
        if (requiredTarget.creature == null || FindDirection(requiredTarget) is not { } direction)
            return requiredTarget;
        return requiredTarget.field.GetTileAtIndex(requiredTarget.index - direction) ?? requiredTarget;
    }

    /// <summary>The direction towards a tile; diagonal ones needn't be exact.</summary>
    private IntVector2? FindDirection(FieldTile tile)
    {
        var offset = tile.index - requiredOwner.tile.index;
        var (x, y) = (Math.Sign(offset.x), Math.Sign(offset.y));
        foreach (var direction in Utilities.Directions)
            if (direction.x == x && direction.y == y)
                return direction;
        return null;
    }

    /// <summary>Whether an object on the way, such as a trap, stops the run.</summary>
    private bool ShouldStop(FieldTile tile, int distance)
    {
        if (FindDirection(tile) is not { } direction)
            return false;
        var at = requiredOwner.tile.index;
        for (var i = 0; i < distance; i++)
            if (tile.field.GetTileAtIndex(at += direction) is { } next && next.shouldStop(requiredOwner))
                return true;
        return false;
    }
}

/// <summary>The same, but also reports each enemy that it passes.</summary>
public sealed class CreatureMoveAnimationSpeedDamage : CreatureMoveAnimationSpeed
{
    public string outputEventDamage = "";

    protected override IEnumerator Go(FieldTile landing, float duration)
    {
        var field = landing.field;
        var start = requiredOwner.transform.position;
        var last = field.GetTileAtPosition(start.X, start.Y);
        return Slide(Flat(landing.transform.position), duration, () =>
        {
            var place = requiredOwner.transform.position;
            var below = field.GetTileAtPosition(place.X, place.Y);
            if (below == last)
                return;
            var isEnemy = below != null && below.creature != null && BattleScene.IsEnemy(requiredOwner, below.creature);
            _currentEvent = isEnemy ? Named(outputEventDamage) : null;
            last = isEnemy ? below : last;
        });
    }
}

/// <summary>Jumps up out of the screen and lands on the target.</summary>
public sealed class CreatureMoveAnimationSpeedUp : CreatureMoveAnimationSpeed
{
    private const float PauseAbove = 0.25f;

    public string outputEventDamage = "";
    public int height = 400;

    /// <summary>The duration of the upward movement in seconds.</summary>
    public float timeUp = 0.4f;

    protected override float haste => 3;

    protected override IEnumerator Go(FieldTile landing, float duration)
    {
        var figure = requiredOwner.transform;
        var (start, end) = (figure.position, Flat(landing.transform.position));
        for (var time = 0f; time < timeUp; time += Time.delta)
        {
            figure.position = new Vector3(start.X, start.Y + height * time / timeUp, 0);
            yield return null;
        }
        figure.position = new Vector3(end.X, start.Y + height, 0);
        yield return new WaitSeconds(PauseAbove);
        _currentEvent = Named(outputEventWithTarget);
        yield return null;
        figure.position = figure.position with { Z = start.Z };
        Follow();
        yield return Slide(end, duration);
        _currentEvent = Named(outputEventDamage);
        yield return null;
    }
}
