/*
 * Shows a projectile as a clip found by name among its creature's animations, together with
 * particle effects. Show and Hide may be called before the start: they then only record the wish
 * in _visible, and WhenStarted carries it out once the components are known.
 */
namespace Hexbanner;

/// <summary>A projectile that is a clip of its creature, with particles.</summary>
public sealed class ClipProjectile : ProjectileBase
{
    public string clipAnimation = "";
    public ParticleReference[] particleReferences = [];

    /// <summary>The creature to whose clips it belongs; without one, the nearest above it.</summary>
    public CreatureClip? creatureClip;

    private ClipController? _controller;
    private CreatureSwf? _creatureAnimations;
    private IQvOpaque? _opaque;
    private bool _visible;
    private bool _started;
    private string _className = "";

    /// <summary>
    /// Stays true after Hide until the particles that are still alive have died out.
    /// </summary>
    public override bool isHiding => !_visible && ParticleGroup.IsAlive(null, particleReferences);

    /// <summary>
    /// Takes effect at the next Show; a clip that is already playing isn't changed.
    /// </summary>
    public override void SetAnimation(string name) => clipAnimation = name;

    protected override void WhenStarted()
    {
        _started = true;
        _controller = GetComponent<ClipController>();
        _opaque = GetComponent<SwfClipOpacity>();
        if (creatureClip == null)
            creatureClip = GetComponentInParent<CreatureClip>();
        if (creatureClip != null)
            _className = creatureClip.clipAssetName;
        // Must come last: Show and Hide return early without _started, and PlayClip needs the
        // controller and class name set above.
        if (_visible)
            Show();
        else
            Hide();
    }

    public override void Show()
    {
        _visible = true;
        if (!_started)
            return;
        if (_opaque is not null)
            _opaque.opacity = 1;
        PlayClip();
        ParticleGroup.Play(null, particleReferences);
    }

    private void PlayClip()
    {
        if (_controller?.clip is not { } clip)
            return;
        // Kept after the first successful lookup; a failed one is repeated at the next Show.
        if (_creatureAnimations == null)
            _creatureAnimations = CreatureSwf.Find(_className);
        var found = _creatureAnimations?.FindClipAsset(clipAnimation);
        // An unknown animation name clears the clip and falls back to playing once.
        clip.asset = found?.asset;
        _controller.loopMode = found?.loopMode ?? ClipLoopMode.Once;
        _controller.Play(rewind: true);
    }

    public override void Hide()
    {
        _visible = false;
        if (!_started)
            return;
        ParticleGroup.Stop(null, particleReferences);
        if (_opaque is not null)
            _opaque.opacity = 0;
        if (_controller?.clip is { } clip)
            clip.asset = null;
    }
}
