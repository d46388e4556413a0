/*
 * Drives coroutines by hand, each as a stack of enumerators of which the top one runs. Start
 * executes a routine at once up to its first wait; after that, Step continues it in a later frame
 * when IsReady agrees, or End does so when the routine it waits for ends. Continue moves the
 * enumerators on, and MustWait decides whether a yielded value pauses them. Every ending goes
 * through End, which only marks the routine as done; Step removes it from the shared list
 * afterwards.
 */
using System.Collections;

namespace Hexbanner.Engine;

internal sealed class RoutineList : List<Routine>;

/// <summary>
/// Updates the coroutines of all components once per frame, in the order in which they were started. A coroutine yields null
/// (next frame), a wait, another coroutine, an <see cref="IWaitable"/>, or an enumerator, which is then executed as a part of it.
/// </summary>
public static class Routines
{
    private static readonly List<Routine> running = [];

    internal static IReadOnlyList<Routine> all => running;

    internal static Routine Start(Component owner, IEnumerator steps, string? method)
    {
        var routine = new Routine(owner, steps, method);
        if (!owner.gameObject.activeInHierarchy || owner.isDestroyed)
        {
            // The description is read before End, which empties the stack it may take the name
            // from.
            Log.Error($"A routine was started on \"{owner.gameObject.path}\", which is not active: {routine.description}");
            End(routine, null);
            return routine;
        }
        (owner.routines ??= []).Add(routine);
        // Registered before the first step, so that code running in it can already find and stop
        // the routine through its owner.
        running.Add(routine);
        Continue(routine);
        return routine;
    }

    internal static void Step()
    {
        // Routines started during the loop are appended behind this count; Start has already run
        // them in this frame.
        var count = running.Count;
        for (var i = 0; i < count; i++)
        {
            var routine = running[i];
            if (!routine.isDone && !routine.isStepping && IsReady(routine))
                Continue(routine);
        }
        running.RemoveAll(static routine => routine.isDone);
    }

    private static bool IsReady(Routine routine)
    {
        // Even a wait of zero seconds lasts until the next frame: a yield in frame 10 continues in
        // frame 11 at the earliest.
        if (routine.notBeforeFrame > Time.frameCount)
            return false;
        return routine.waitsFor switch
        {
            null => true,
            WaitSeconds => Time.scaled >= routine.due,
            WaitUnscaledSeconds => Time.unscaled >= routine.due,
            Routine other => other.isDone,
            IWaitable waitable => waitable.isDone,
            _ => true,
        };
    }

    /// <summary>Runs a coroutine until the next point at which it has to wait.</summary>
    private static void Continue(Routine routine)
    {
        routine.waitsFor = null;
        // While this is set, End leaves the disposal to the finally block below, because an
        // iterator can't be disposed while it is executing.
        routine.isStepping = true;
        try
        {
            while (!routine.isDone && routine.nested.TryPeek(out var steps))
            {
                // When an inner enumerator is finished, the loop goes on with the one that yielded
                // it, in the same frame.
                if (!steps.MoveNext())
                    Leave(routine, steps);
                else if (routine.isDone || MustWait(routine, steps.Current))
                    return;
            }
        }
        catch (Exception error)
        {
            // The owner can claim an exception by returning true, which keeps it out of the log;
            // the routine ends with it either way.
            if (!IsExpected(routine.owner, error))
                Log.Exception(error, routine.owner, routine.description);
            End(routine, error);
            return;
        }
        finally
        {
            routine.isStepping = false;
            if (routine.isDone)
                DisposeNested(routine);
        }
        End(routine, null);
    }

    /// <summary>
    /// If the owner's handler itself throws, both exceptions are logged.
    /// </summary>
    private static bool IsExpected(Component owner, Exception error)
    {
        try
        {
            return owner.WhenRoutineFailed(error);
        }
        catch (Exception another)
        {
            Log.Exception(another, owner);
            return false;
        }
    }

    private static void Leave(Routine routine, IEnumerator steps)
    {
        // Popped before it is disposed, so that an exception from Dispose doesn't lead to a second
        // disposal in DisposeNested.
        if (routine.nested.TryPeek(out var top) && ReferenceEquals(top, steps))
            routine.nested.Pop();
        (steps as IDisposable)?.Dispose();
    }

    /// <summary>
    /// Returns false if the routine can go on at once. The order of the cases matters: an object
    /// that is both an IWaitable and an enumerator is waited for, not executed.
    /// </summary>
    private static bool MustWait(Routine routine, object? yielded)
    {
        switch (yielded)
        {
            case null:
                routine.notBeforeFrame = Time.frameCount + 1;
                return true;
            case WaitSeconds wait:
                routine.due = Time.scaled + wait.seconds;
                routine.notBeforeFrame = Time.frameCount + 1;
                break;
            case WaitUnscaledSeconds wait:
                routine.due = Time.unscaled + wait.seconds;
                routine.notBeforeFrame = Time.frameCount + 1;
                break;
            // Waiting for something that is already done costs no frame.
            case Routine { isDone: true } or IWaitable { isDone: true }:
                return false;
            case Routine other:
                (other.waiters ??= []).Add(routine);
                break;
            case IWaitable:
                break;
            case IEnumerator steps:
                routine.nested.Push(steps);
                return false;
            default:
                // Thrown inside Continue's try block, so it ends the routine like an exception of
                // its own.
                throw new InvalidOperationException($"A routine can't wait for a {yielded.GetType().Name}.");
        }
        routine.waitsFor = yielded;
        return true;
    }

    private static void End(Routine routine, Exception? error)
    {
        if (routine.isDone)
            return;
        // Set before any other code is called, so that a finally block or a waiter that stops this
        // routine again has no effect.
        routine.isDone = true;
        routine.error = error;
        if (!routine.isStepping)
            DisposeNested(routine);
        routine.owner.routines?.Remove(routine);
        if (routine.waiters is not { } waiters)
            return;
        // Waiters are continued only if they still wait for this routine; one that was stopped
        // meanwhile is skipped.
        routine.waiters = null;
        // Waiting coroutines continue in the same frame, whatever their position in the list.
        foreach (var waiter in waiters)
            if (!waiter.isDone && !waiter.isStepping && ReferenceEquals(waiter.waitsFor, routine))
                Continue(waiter);
    }

    /// <summary>Executes the finally blocks of an interrupted coroutine, the innermost first.</summary>
    private static void DisposeNested(Routine routine)
    {
        // Each enumerator is popped first and its exception only logged, so the outer ones are
        // still disposed.
        while (routine.nested.TryPop(out var steps))
        {
            try
            {
                (steps as IDisposable)?.Dispose();
            }
            catch (Exception error)
            {
                Log.Exception(error, routine.owner, routine.description);
            }
        }
    }

    /// <summary>
    /// Null and finished routines are accepted. Waiters continue as after a normal end, with no
    /// error set.
    /// </summary>
    internal static void Stop(Routine? routine)
    {
        if (routine is not null)
            End(routine, null);
    }

    internal static void StopNamed(Component owner, string method)
    {
        if (owner.routines is null)
            return;
        // A copy, because End removes routines from the owner's list, and waiters it continues may
        // start new ones.
        foreach (var routine in owner.routines.ToArray())
            if (routine.method == method)
                End(routine, null);
    }

    internal static void StopAll(Component owner)
    {
        if (owner.routines is not { Count: > 0 })
            return;
        foreach (var routine in owner.routines.ToArray())
            End(routine, null);
    }

    /// <summary>
    /// Only empties the list: the routines aren't ended, so no finally blocks run and no waiters
    /// continue.
    /// </summary>
    internal static void Reset() => running.Clear();
}
