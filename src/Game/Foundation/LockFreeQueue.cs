namespace Hexbanner;

/// <summary>
/// Carries items from any thread to any other without a lock. The node in <c>head</c> holds no item; the
/// first one, if any, is in the node after it. A thread that finds another's step half done finishes it.
/// </summary>
public sealed class LockFreeQueue<T>
{
    private Node head;
    private Node tail;

    public LockFreeQueue() => head = tail = new Node();

    /// <summary>A glance: an item that is just being added may not count yet.</summary>
    public bool IsEmpty => Volatile.Read(ref head) == Volatile.Read(ref tail);

    public void Enqueue(T item)
    {
        var added = new Node { data = item };
        while (true)
        {
            var last = Volatile.Read(ref tail);
            if (Volatile.Read(ref last.next) is { } lagging)
            {
                Interlocked.CompareExchange(ref tail, lagging, last);
                continue;
            }
            if (Interlocked.CompareExchange(ref last.next, added, null) is not null)
                continue;
            Interlocked.CompareExchange(ref tail, added, last);
            return;
        }
    }

    public bool Dequeue(out T? item)
    {
        while (true)
        {
            var first = Volatile.Read(ref head);
            // In this order, or an item added between both reads would leave a queue that isn't empty without a next node.
            var last = Volatile.Read(ref tail);
            var next = Volatile.Read(ref first.next);
            if (first == last)
            {
                if (next is null)
                {
                    item = default;
                    return false;
                }
                Interlocked.CompareExchange(ref tail, next, last);
                continue;
            }
            if (Interlocked.CompareExchange(ref head, next!, first) != first)
                continue;
            item = next!.data;
            return true;
        }
    }

    private sealed class Node
    {
        public Node? next;
        public T? data;
    }
}
