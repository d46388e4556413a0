namespace Hexbanner;

/// <summary>
/// A lock-free queue for any number of producers and consumers. <c>head</c> is a dummy node; the first item, if any, is in the
/// node after it. A thread that finds another's Enqueue half done completes it.
/// </summary>
public sealed class LockFreeQueue<T>
{
    private Node head;
    private Node tail;

    public LockFreeQueue() => head = tail = new Node();

    /// <summary>A snapshot: it may miss an item that another thread is adding.</summary>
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
            // Read after head: otherwise an item added between both reads would make head and tail differ while next is null.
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
