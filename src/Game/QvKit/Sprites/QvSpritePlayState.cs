namespace Hexbanner;

public delegate void QvSpriteEventCallback(string name, QvSprite sprite);

/// <summary>A request to play an animation, with its progress. Without an animation it clears the sprite.</summary>
public sealed partial class QvSpritePlayState
{
    private List<(string? name, QvSpriteEventCallback callback)>? events;
    private QvSpriteAnimationCookie? cookie;

    public readonly QvSpriteAnimation? Animation;
    public readonly QvSpriteBundle? Bundle;
    public bool Loop;
    public int LoopedTimes;
    public bool IsPlaying;
    public int CurrentFrame;
    public float TimeSinceLastFrame;
    public float FrameTime;
    public float PlaySpeed = 1;

    /// <summary>If positive, the animation stops at the frame before this one.</summary>
    public int PlayTo;

    public QvSpritePlayState(QvSpriteAnimation? animation, QvSpriteBundle? bundle)
    {
        if (animation is null)
            return;
        Animation = animation;
        Bundle = bundle;
        Loop = animation.loop;
        IsPlaying = true;
        FrameTime = 1 / FrameRate(animation);
    }

    private static float FrameRate(QvSpriteAnimation animation)
    {
        if (animation.fps > 0)
            return animation.fps;
        var standard = QvGraphicsCore.current.configuration.defaultAnimationFps;
        return standard > 0 ? standard : Math.Max(1, Time.targetFrameRate);
    }

    /// <summary>Ends the request: waiting code sees the animation as finished.</summary>
    public void Cleanup()
    {
        IsPlaying = false;
        events = null;
        if (cookie is null)
            return;
        cookie.currentEvents.Clear();
        cookie.isFinished = true;
        cookie.Release();
        cookie = null;
    }

    /// <summary>Must be retained when it is used longer than the request exists.</summary>
    public QvSpriteAnimationCookie GetCookie()
    {
        if (cookie is null)
        {
            cookie = QvSpriteAnimationCookie.Acquire();
            cookie.isFinished = !IsPlaying;
        }
        return cookie;
    }

    public void AddEvent(string? name, QvSpriteEventCallback callback) => (events ??= new(1)).Add((name, callback));

    /// <summary>Handlers for all events are called first. A callback may end the request.</summary>
    public void Raise(string name, QvSprite sprite)
    {
        var count = events?.Count ?? 0;
        for (var i = 0; i < count && events is not null; i++)
            if (string.IsNullOrEmpty(events[i].name))
                events[i].callback(name, sprite);
        for (var i = 0; i < count && events is not null; i++)
            if (events[i].name == name)
                events[i].callback(name, sprite);
    }

    /// <summary>Fires the events of the first frame.</summary>
    public void RaiseFirstFrame(QvSprite sprite)
    {
        var frame = CurrentFrame;
        foreach (var marked in Animation!.events)
            if (marked.frame == frame)
                Raise(marked.name, sprite);
    }

    /// <summary>Advances the animation by as many frames as fit into the time.</summary>
    public void Advance(float seconds, QvSprite sprite)
    {
        cookie?.currentEvents.Clear();
        TimeSinceLastFrame += seconds * PlaySpeed;
        while (IsPlaying && TimeSinceLastFrame >= FrameTime)
        {
            TimeSinceLastFrame -= FrameTime;
            if (ReachNextFrame(sprite))
                RaiseReachedFrame(sprite);
        }
    }

    /// <summary>False when the animation has stopped at its last frame.</summary>
    private bool ReachNextFrame(QvSprite sprite)
    {
        var next = CurrentFrame + 1;
        if (PlayTo > 0 && next == PlayTo)
        {
            IsPlaying = false;
            return false;
        }
        var count = Animation!.frameCount;
        if (next < count)
        {
            CurrentFrame = next;
            return true;
        }
        if (Loop && count > 0)
        {
            CurrentFrame = Animation.loopReturn + next % count;
            LoopedTimes++;
            return true;
        }
        CurrentFrame = Math.Max(0, count - 1);
        IsPlaying = false;
        if (cookie is not null)
            cookie.isFinished = true;
        Raise(QvSprite.FinishedEvent, sprite);
        return false;
    }

    private void RaiseReachedFrame(QvSprite sprite)
    {
        var frame = CurrentFrame;
        foreach (var marked in Animation!.events)
        {
            if (marked.frame != frame)
                continue;
            cookie?.currentEvents.Add(marked.name);
            Raise(marked.name, sprite);
        }
    }
}
