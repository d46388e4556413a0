/*
 * Shows a projectile by playing a named clip from a creature's assets. FindVisual collects the
 * components and the creature's asset name once, when the component starts. After that the base
 * class calls PlayVisual on Show and ClearVisual on Hide, so the clip has an asset only while the
 * projectile is visible.
 */
namespace Hexbanner;

/// <summary>A projectile rendered as a clip of its creature.</summary>
public sealed class ClipProjectile : PlayedProjectile
{
    public string clipAnimation = "";

    /// <summary>The creature whose clips are used; by default the nearest parent.</summary>
    public CreatureClip? creatureClip;

    private ClipController? _controller;
    private CreatureSwf? _creatureAnimations;
    private string _className = "";

    public override void SetAnimation(string name) => clipAnimation = name;

    protected override void FindVisual()
    {
        _controller = GetComponent<ClipController>();
        _opaque = GetComponent<SwfClipOpacity>();
        if (creatureClip == null)
            creatureClip = GetComponentInParent<CreatureClip>();
        if (creatureClip != null)
            _className = creatureClip.clipAssetName;
    }

    protected override void PlayVisual()
    {
        if (_controller?.clip is not { } clip)
            return;
        // Looked up at the first play and then kept; a lookup that gave null is repeated at the
        // next play.
        if (_creatureAnimations == null)
            _creatureAnimations = CreatureSwf.Find(_className);
        var found = _creatureAnimations?.FindClipAsset(clipAnimation);
        // An unknown name clears the asset and falls back to Once.
        clip.asset = found?.asset;
        _controller.loopMode = found?.loopMode ?? ClipLoopMode.Once;
        _controller.Play(rewind: true);
    }

    protected override void ClearVisual()
    {
        if (_controller?.clip is { } clip)
            clip.asset = null;
    }
}
