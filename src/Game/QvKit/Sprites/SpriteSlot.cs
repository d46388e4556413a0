/*
 * Replays the packed data of one slot up to the current frame and hands the result to the
 * handlers. Notify moves the state with MoveTo and then calls the followers that the event
 * concerns. The floats are stored without gaps, so their position depends on all earlier frames:
 * Step only goes forward, and a return to an earlier frame starts over through Reset.
 */
namespace Hexbanner;

/// <summary>A slot of the current animation: its values at the current frame, and its handlers.</summary>
internal sealed class SpriteSlot
{
    /// <summary>
    /// The flags that come with a float; Visible has none. They must be the same ones that Step
    /// reads, or the count for skipped frames would shift all later values.
    /// </summary>
    private const QvSpriteSlotData Values = QvSpriteSlotData.X | QvSpriteSlotData.Y
        | QvSpriteSlotData.ScaleX | QvSpriteSlotData.ScaleY | QvSpriteSlotData.Rotation;

    private readonly QvSpriteAnimation animation;
    private readonly QvSpriteAnimationSlotInfo info;
    /// <summary>
    /// HasStarted tells whether the handler has had its Started event; it never goes back to false.
    /// </summary>
    private readonly List<(QvSpriteSlotHandlerCallback Callback, bool HasStarted)> followers = new(1);

    private int frame;
    private int floatIndex;
    private Vector2 offset;
    private Vector2 scale;
    private float rotation;
    private bool visible;

    public SpriteSlot(QvSpriteAnimation animation, QvSpriteAnimationSlotInfo info)
    {
        this.animation = animation;
        this.info = info;
        // Already reads frame 0, so both fields above must be set first.
        Reset();
    }

    /// <summary>
    /// The handler hears nothing until Notify is called with Started.
    /// </summary>
    public void Add(QvSpriteSlotHandlerCallback callback) => followers.Add((callback, false));

    /// <summary>Adds a handler to an animation that has already started.</summary>
    public void Subscribe(QvSpriteSlotHandlerCallback callback, QvSprite sprite, int currentFrame)
    {
        // Counts as started, because it gets its own Started event below and must not get another
        // from Notify.
        followers.Add((callback, true));
        MoveTo(currentFrame);
        callback(info.name, sprite, MakeData(QvSpriteSlotEventType.Started, sprite));
    }

    public void Notify(QvSpriteSlotEventType type, QvSprite sprite, int currentFrame, bool force)
    {
        var hasChanged = MoveTo(currentFrame);
        if (type == QvSpriteSlotEventType.Normal && !hasChanged && !force)
            return;
        var data = MakeData(type, sprite);
        var isStart = type == QvSpriteSlotEventType.Started;
        // An index loop, because replacing an entry, or a callback that adds a handler, would
        // break a foreach.
        for (var i = 0; i < followers.Count; i++)
        {
            var (callback, hasStarted) = followers[i];
            // Started goes only to handlers that haven't started, and other events only to those
            // that have.
            if (hasStarted == isStart)
                continue;
            followers[i] = (callback, true);
            callback(info.name, sprite, data);
        }
    }

    private bool MoveTo(int currentFrame)
    {
        if (currentFrame == frame)
            return false;
        // The animation has looped.
        if (currentFrame < frame)
            Reset();
        // Frames past the end stop at the last one: from frame 2 with 4 frames, a request for 5
        // makes one step, to frame 3.
        Step(Math.Min(currentFrame, animation.frameCount - 1) - frame);
        return true;
    }

    private void Reset()
    {
        // One before the first frame, so that Step(1) lands on frame 0. Values which that frame
        // lacks keep the defaults set here.
        frame = -1;
        floatIndex = 0;
        offset = Vector2.Zero;
        scale = Vector2.One;
        rotation = 0;
        visible = true;
        Step(1);
    }

    /// <summary>Only the values of the last frame matter; frames in between are skipped.</summary>
    private void Step(int frames)
    {
        if (frames < 1)
            return;
        // Skipped frames only move the float position: one with X, Y and Visible adds 2.
        for (; frames > 1; frames--)
            floatIndex += int.PopCount((int)(FlagsOf(++frame) & Values));
        var flags = FlagsOf(++frame);
        visible = flags.HasFlag(QvSpriteSlotData.Visible);
        // Each Read takes the next float, so the order of these calls is the order in the data.
        Read(flags, QvSpriteSlotData.X, ref offset.X);
        Read(flags, QvSpriteSlotData.Y, ref offset.Y);
        Read(flags, QvSpriteSlotData.ScaleX, ref scale.X);
        Read(flags, QvSpriteSlotData.ScaleY, ref scale.Y);
        Read(flags, QvSpriteSlotData.Rotation, ref rotation);
    }

    private QvSpriteSlotData FlagsOf(int frame) => animation.atlas.slotData[info.dataStart + frame];

    /// <summary>Values missing in a frame stay unchanged.</summary>
    private void Read(QvSpriteSlotData flags, QvSpriteSlotData flag, ref float value)
    {
        if (flags.HasFlag(flag))
            value = animation.atlas.slotValuesFloat[info.floatStart + floatIndex++];
    }

    private QvSpriteSlotEventData MakeData(QvSpriteSlotEventType type, QvSprite sprite)
    {
        var size = sprite.scale;
        // Mirroring on one axis reverses the direction of a turn, and mirroring on both keeps it:
        // a rotation of 30 becomes -30 at scale (-1, 1) but stays 30 at (-1, -1).
        var turn = size.X < 0 == size.Y < 0 ? rotation : -rotation;
        return new QvSpriteSlotEventData(type, visible, sprite.offset + size * offset, size * scale, turn);
    }
}
