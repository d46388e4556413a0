/*
 * Buffers outgoing texts and drains them with at most one background worker per queue, which Add
 * starts when none is running and which ends once nothing is waiting.
 */
using Job = System.Threading.Tasks.Task;

namespace Hexbanner;

public sealed partial class ManagedWebSocketConnection
{
    /// <summary>Sends its messages one after the other, independently of the other queues.</summary>
    private sealed class SendQueue(ManagedWebSocketConnection socket)
    {
        private readonly Queue<string> waiting = new();
        private bool working;

        public void Add(string text)
        {
            lock (waiting)
            {
                waiting.Enqueue(text);
                if (working)
                    return;
                working = true;
            }
            _ = Job.Run(Work);
        }

        private async Job Work()
        {
            while (true)
            {
                string? next;
                lock (waiting)
                    if (!waiting.TryDequeue(out next))
                    {
                        // Cleared under the lock that also covers the failed dequeue, so a text
                        // added at this moment is either still found here or starts a new worker.
                        working = false;
                        return;
                    }
                await socket.Transmit(next);
            }
        }
    }
}
