/*
 * Retains the animation a creature is playing at construction and tells how long it still runs, or
 * when it reaches an event. The constructor fills either the clip pair or the sprite pair of
 * fields, and the timing methods choose their path by which is set. Times are computed from the
 * current frame and rate at each call, so a later change of speed makes an earlier answer stale.
 * Release gives back what the constructor retained, so call it once per instance.
 */
namespace Hexbanner;

/// <summary>The animation that a creature is currently playing, for synchronized movements. Must be released.</summary>
public sealed class CreaturePlayback
{
    private readonly ClipAnimation? _cookieClip;
    private readonly ClipController? controller;
    private readonly QvSpriteAnimationCookie? _cookie;
    private readonly QvSprite? sprite;

    public CreaturePlayback(Creature creature)
    {
        if (creature is CreatureClip clip)
        {
            _cookieClip = clip.lastClipAnimation?.Retain();
            controller = clip.clipController;
        }
        else if (creature is CreatureSprite spriteCreature)
        {
            _cookie = spriteCreature.sprite.GetCookie()?.Retain();
            sprite = spriteCreature.sprite;
        }
    }

    /// <summary>Also true when the creature plays no animation.</summary>
    public bool isFinished => (_cookieClip?.isFinished ?? true) && (sprite == null || (_cookie?.isFinished ?? true));

    public void Release()
    {
        _cookieClip?.Release();
        _cookie?.Release();
    }

    /// <summary>The time in seconds until an event of the animation, or its last frame; 0 when it has passed.</summary>
    public float SecondsUntil(string syncEvent)
    {
        if (isFinished)
            return 0;
        return controller != null ? SecondsUntilLabel(syncEvent) : SecondsUntilFrameEvent(syncEvent);
    }

    private float SecondsUntilLabel(string label)
    {
        if (controller!.clip is not { asset.sequences: [var sequence, ..] } clip || controller.rateScale <= 0)
            return 0;
        var sync = sequence.frames.Count - 1;
        // Walks backwards so that the earliest match wins. Only a frame's first label counts; an
        // empty or unknown label leaves the last frame.
        for (var i = sync; i >= 0 && label != ""; i--)
            if (sequence.frames[i].labels is [var first, ..] && first == label)
                sync = i;
        // At frame 6 with the label on frame 12, 30 frames per second and a rate scale of 1, this
        // gives 0.2 seconds.
        return Math.Max(0, sync - clip.currentFrame) / (controller.rateScale * clip.frameRate);
    }

    private float SecondsUntilFrameEvent(string name)
    {
        if (sprite!.currentAnimation is not { } animation)
            return 0;
        var sync = animation.frameCount - 1;
        if (name != "" && Array.FindIndex(animation.events, marked => marked.name == name) is >= 0 and var found)
            sync = animation.events[found].frame;
        return Math.Max(0, sync - sprite.currentFrame) * sprite.GetTimePerFrame();
    }
}
