/*
 * Drives a short flash and recoil from one clock. Hit resets the clock and enables the component,
 * EachFrame advances it, and Show computes glow and offset from it alone, so a new hit simply
 * restarts both.
 */
namespace Hexbanner;

/// <summary>Lets one feel a hit: the creature lights up and is thrown back for a moment.</summary>
public sealed class Flinch : Component
{
    private const float FlashSeconds = 0.16f;
    private const float RecoilSeconds = 0.3f;
    private const float Recoil = 14;

    public ClipRenderer clip;
    public string hitSound = "";

    private QvSound? _hitSound;
    private Vector2 _place;
    private float _time;

    protected override void WhenCreated()
    {
        _hitSound = QvSoundManager.current.RequestSound(hitSound);
        // The resting offset. Show always starts from it, so repeated hits don't add up.
        _place = clip.offset;
    }

    protected override void WhenDestroyed() => QvSoundManager.current.ReleaseSound(_hitSound);

    public void Hit()
    {
        QvSoundManager.current.PlaySound(_hitSound);
        (_time, enabled) = (0, true);
        Show();
    }

    protected override void EachFrame()
    {
        _time += Time.delta;
        Show();
        // Show has already run with this time, so the clip is back at rest when the updates end.
        enabled = _time < RecoilSeconds;
    }

    private void Show()
    {
        var light = Math.Max(0, 1 - _time / FlashSeconds);
        clip.glow = light > 0 ? new Color(1, 0.95f, 0.85f, light) : Color.clear;
        // Squared, so that the clip returns quickly at first and then settles: after 0.15 s back
        // is 0.5 and the offset 14 * 0.25 = 3.5.
        var back = Math.Max(0, 1 - _time / RecoilSeconds);
        clip.offset = _place - new Vector2(Recoil * back * back, 0);
    }
}
