using System.Collections;

namespace Hexbanner;

/// <summary>
/// Gives a creature weight: it throws itself into its blows, stops for a moment where they land, and lights up and is
/// thrown back when it is hit. Only the picture moves, around the place where the stack stands.
/// </summary>
public sealed class Momentum : Component
{
    private const float FlashSeconds = 0.18f;
    private const float RecoilSeconds = 0.32f;
    private const float Recoil = 16;

    private static readonly Color light = new(1, 0.93f, 0.82f);

    public ClipRenderer clip;
    public string hitSound = "";

    /// <summary>In a window it is silent, and there is no field that could tremble.</summary>
    public bool isOnStage;

    private QvSound? _hitSound;
    private Vector2 _place;
    private Vector2 _lunge;
    private float _sinceHit = RecoilSeconds;

    protected override void WhenCreated()
    {
        _hitSound = QvSoundManager.current.RequestSound(hitSound);
        _place = clip.offset;
    }

    protected override void WhenDestroyed() => QvSoundManager.current.ReleaseSound(_hitSound);

    /// <param name="isLast">The whole stack falls, its soul rises, and the ground trembles.</param>
    public void SufferHit(bool isLast)
    {
        if (!isOnStage)
            QvSoundManager.current.PlaySound(_hitSound);
        if (isLast && !isOnStage)
        {
            gameObject.AddComponent<CameraJolt>(jolt => jolt.strength = 4);
            Flourish.Show("death", Flourish.Before(transform.position), 1.5f);
        }
        _sinceHit = 0;
        enabled = true;
        Show();
    }

    /// <summary>Who sets off kicks up the ground behind him.</summary>
    public void RaiseDust(bool isLookingLeft)
    {
        if (!isOnStage)
            Flourish.Show("dust", transform.position + new Vector3(isLookingLeft ? 16 : -16, 0, 0.5f), 0.9f);
    }

    /// <summary>How far the picture leans towards its victim, in the creature's own direction.</summary>
    public void LeanTo(Vector2 way)
    {
        _lunge = way;
        Show();
    }

    protected override void EachFrame()
    {
        _sinceHit += Time.delta;
        Show();
        enabled = _sinceHit < RecoilSeconds;
    }

    private void Show()
    {
        clip.glow = light.WithAlpha(0.8f * Math.Max(0, 1 - _sinceHit / FlashSeconds));
        var back = Math.Max(0, 1 - _sinceHit / RecoilSeconds);
        clip.offset = _place + _lunge - new Vector2(Recoil * back * back, 0);
    }
}

/// <summary>Leans the owner towards the target while it strikes, and holds the blow where it lands.</summary>
public sealed class LungeAnimation : RoutineAnimation
{
    private const float HeldSeconds = 0.07f;
    private const float SecondsBack = 0.22f;

    /// <summary>The moment of the blow.</summary>
    public string strikeEvent = Choreography.Act;

    /// <summary>The part of the way to the target.</summary>
    public float reach = 0.3f;

    private Momentum? _momentum;

    // Nobody has to wait for it.
    public override bool isFinished => true;

    public override void Play()
    {
        if (owner == null || target == null || owner.creature is not CreatureClip { momentum: { } momentum } creature)
            return;
        _momentum = momentum;
        Run(Lunge(creature));
    }

    protected override void WhenDestroyed() => Halt();

    private IEnumerator Lunge(CreatureClip creature)
    {
        var way = target!.transform.position - owner!.transform.position;
        var lunge = new Vector2(Math.Abs(way.X), way.Y) * reach;
        var playback = new CreaturePlayback(creature);
        var untilBlow = playback.SecondsUntil(strikeEvent);
        playback.Release();
        for (var time = 0f; time < untilBlow; time += Time.delta)
        {
            // He gathers himself first, and then it goes fast.
            var part = time / untilBlow;
            _momentum!.LeanTo(lunge * (part * part * part * 1.25f - 0.25f * MathF.Sin(part * MathF.PI)));
            yield return null;
        }
        _momentum!.LeanTo(lunge);
        yield return Hold(creature.clipController);
        for (var time = 0f; time < SecondsBack; time += Time.delta)
        {
            var left = 1 - time / SecondsBack;
            _momentum.LeanTo(lunge * (left * left * (3 - 2 * left)));
            yield return null;
        }
        _momentum.LeanTo(Vector2.Zero);
        Finish(null);
    }

    private static IEnumerator Hold(ClipController clip)
    {
        var (rate, struck) = (clip.rateScale, clip.clip!.asset);
        clip.rateScale = rate * 0.1f;
        yield return new WaitSeconds(HeldSeconds);
        if (clip.clip.asset == struck)
            clip.rateScale = rate;
    }
}
