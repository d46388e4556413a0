using System.Collections;

namespace Hexbanner;

/// <summary>
/// Makes creatures look heavy: they lean into their attacks, pause for a moment at the hit, and flash and are pushed back when
/// they are hit. Only the figure moves, around the position of the stack.
/// </summary>
public sealed class CreatureImpact : Component
{
    private const float FlashSeconds = 0.18f;
    private const float RecoilSeconds = 0.32f;
    private const float Recoil = 16;

    private static readonly Color light = new(1, 0.93f, 0.82f);

    public ClipRenderer clip;
    public string hitSound = "";

    /// <summary>It isn't pushed back, and leaves dust instead of a spirit.</summary>
    public bool isLifeless;

    /// <summary>In popups it makes no sound and doesn't shake the camera.</summary>
    public bool isInPopup;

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

    /// <param name="isLast">The stack dies: plays the death effects and shakes the camera.</param>
    public void ReactToHit(bool isLast)
    {
        if (!isInPopup)
            QvSoundManager.current.PlaySound(_hitSound);
        if (isLast && !isInPopup)
        {
            gameObject.AddComponent<CameraShake>(jolt => jolt.strength = 4);
            OneShotEffect.Show(isLifeless ? "dust" : "death", OneShotEffect.Before(transform.position), 1.5f);
        }
        _sinceHit = 0;
        enabled = true;
        Show();
    }

    /// <summary>Plays a dust effect behind a creature that starts to move.</summary>
    public void RaiseDust(bool isLookingLeft)
    {
        if (!isInPopup)
            OneShotEffect.Show("dust", transform.position + new Vector3(isLookingLeft ? 16 : -16, 0, 0.5f), 0.9f);
    }

    /// <summary>The offset of the figure towards its target, in the direction in which the creature faces.</summary>
    public void LeanTo(Vector2 offset)
    {
        _lunge = offset;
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
        var back = isLifeless ? 0 : Math.Max(0, 1 - _sinceHit / RecoilSeconds);
        clip.offset = _place + _lunge - new Vector2(Recoil * back * back, 0);
    }
}

/// <summary>Leans the owner's figure towards the target during the attack, and pauses it at the hit.</summary>
public sealed class LungeAnimation : RoutineAnimation
{
    private const float HeldSeconds = 0.07f;
    private const float SecondsBack = 0.22f;

    /// <summary>The event of the hit.</summary>
    public string strikeEvent = AnimationBuilder.Act;

    /// <summary>The share of the distance to the target.</summary>
    public float reach = 0.3f;

    private CreatureImpact? _impact;

    // The sequence doesn't wait for it.
    public override bool isFinished => true;

    public override void Play()
    {
        if (owner == null || target == null || owner.creature is not CreatureClip { impact: { } impact } creature)
            return;
        _impact = impact;
        Run(Lunge(creature));
    }

    protected override void WhenDestroyed() => Halt();

    private IEnumerator Lunge(CreatureClip creature)
    {
        var offset = requiredTarget.transform.position - requiredOwner.transform.position;
        var lunge = new Vector2(Math.Abs(offset.X), offset.Y) * reach;
        var playback = new CreaturePlayback(creature);
        var untilBlow = playback.SecondsUntil(strikeEvent);
        playback.Release();
        for (var time = 0f; time < untilBlow; time += Time.delta)
        {
            // Accelerates: slow at first, then fast.
            var part = time / untilBlow;
            _impact!.LeanTo(lunge * (part * part * part * 1.25f - 0.25f * MathF.Sin(part * MathF.PI)));
            yield return null;
        }
        _impact!.LeanTo(lunge);
        yield return Hold(creature.clipController);
        for (var time = 0f; time < SecondsBack; time += Time.delta)
        {
            var left = 1 - time / SecondsBack;
            _impact.LeanTo(lunge * (left * left * (3 - 2 * left)));
            yield return null;
        }
        _impact.LeanTo(Vector2.Zero);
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
