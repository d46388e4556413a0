/*
 * Runs one callback on its members each frame, while letting them join and leave during the loop.
 * Each component stores its index in a slot field, -1 when absent, which makes removal direct and
 * prevents double entries. Remove only leaves a null gap, and Run closes the gaps after its loop,
 * once there are enough.
 */
namespace Hexbanner.Engine;

/// <summary>
/// The components that take part in one phase of the frame, in the order in which they were enabled. Components may be added and
/// removed during the update; new ones wait for the next frame.
/// </summary>
internal sealed class UpdateList(ComponentSteps step, Action<Component> run)
{
    private readonly List<Component?> members = [];
    private int gaps;

    public void Add(Component component)
    {
        if ((component.lifeSteps & step) == 0 || SlotOf(component) >= 0)
            return;
        SlotOf(component) = members.Count;
        members.Add(component);
    }

    public void Remove(Component component)
    {
        ref var slot = ref SlotOf(component);
        if (slot < 0)
            return;
        // Shifting the list here would make a running loop skip a member and would invalidate the
        // slots behind it.
        members[slot] = null;
        slot = -1;
        gaps++;
    }

    public void Run()
    {
        // Fixed before the loop, so that members added by a callback wait for the next run.
        var count = members.Count;
        for (var i = 0; i < count; i++)
        {
            if (members[i] is not { wasStarted: true } component)
                continue;
            try
            {
                run(component);
            }
            catch (Exception error)
            {
                Log.ExceptionOnce(error, component);
            }
        }
        // With 17 gaps, a list of 40 entries is closed (17 > 10), but one of 100 isn't (17 < 25).
        if (gaps > 16 && gaps > members.Count / 4)
            Close();
    }

    private void Close()
    {
        var kept = 0;
        for (var i = 0; i < members.Count; i++)
        {
            if (members[i] is not { } member)
                continue;
            // Keeps the order: [A, null, B] becomes [A, B], and B's slot changes from 2 to 1.
            SlotOf(member) = kept;
            members[kept++] = member;
        }
        members.RemoveRange(kept, members.Count - kept);
        gaps = 0;
    }

    public void Clear()
    {
        foreach (var member in members)
            if (member is not null)
                SlotOf(member) = -1;
        members.Clear();
        gaps = 0;
    }

    /// <summary>
    /// Returns a reference, so that callers write directly to the component's field. Separate
    /// fields let a component be in several phases' lists at once.
    /// </summary>
    private ref int SlotOf(Component component)
    {
        if (step == ComponentSteps.Frame)
            return ref component.frameSlot;
        if (step == ComponentSteps.Late)
            return ref component.lateSlot;
        return ref component.clipSlot;
    }
}
