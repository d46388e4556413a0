/*
 * Draws a jagged bolt from the owner to the target that flickers for about 0.3 seconds. Play
 * starts the Flicker routine, which shows the lines, announces the strike and then has Bend
 * reshape them repeatedly before hiding them and finishing. Stop can interrupt this at any point,
 * so it hides the lines itself.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>A lightning bolt between the owner and the target.</summary>
public sealed class LightningAnimation : RoutineAnimation
{
    private const int Flickers = 6;
    private const float SecondsOfFlicker = 0.05f;
    private const float UnitsBetweenKinks = 30;
    private const float Jag = 17;

    public string strikeEvent = "";

    /// <summary>Drawn on top of each other: first the glow, then the core.</summary>
    public LineRenderer[] lines = [];

    public override void Play() => Run(Flicker());

    public override void Stop()
    {
        Halt();
        Show(false);
    }

    private IEnumerator Flicker()
    {
        var to = OneShotEffect.Before(requiredTarget.transform.position);
        // A stack killed by the previous bolt may be destroyed already.
        var from = owner != null ? OneShotEffect.Before(owner.transform.position) : to + new Vector3(0, 400, 0);
        Show(true);
        Bend(from, to);
        yield return null;
        // Set after one yield and cleared after the next, so the event is present for a single
        // frame.
        _currentEvent = strikeEvent;
        yield return null;
        _currentEvent = null;
        for (var i = 0; i < Flickers; i++)
        {
            Bend(from, to);
            yield return new WaitSeconds(SecondsOfFlicker);
        }
        Show(false);
        Finish(null);
    }

    private void Bend(Vector3 from, Vector3 to)
    {
        var length = new Vector2(to.X - from.X, to.Y - from.Y).Normalize(out var direction);
        // A length of 200 gives 6 segments and 7 points; the minimum of 2 keeps one point between
        // the ends that can bend.
        var last = Math.Max(2, (int)(length / UnitsBetweenKinks));
        foreach (var line in lines)
            line.positionCount = last + 1;
        for (var i = 0; i <= last; i++)
        {
            // The ends stay in place, while odd and even points swerve to opposite sides.
            var aside = i == 0 || i == last ? 0 : GlobalRandom.Range(0, Jag) * (i % 2 * 2 - 1);
            var point = Vector3.Lerp(from, to, i / (float)last) + new Vector3(-direction.Y, direction.X, 0) * aside;
            for (var k = 0; k < lines.Length; k++)
                lines[k].SetPosition(i, point with { Z = Math.Min(from.Z, to.Z) - k });
        }
    }

    private void Show(bool isShown)
    {
        foreach (var line in lines)
            line.gameObject.SetActive(isShown);
    }
}
