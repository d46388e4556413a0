using System.Runtime.InteropServices;

namespace Hexbanner.Engine;

/// <summary>
/// All active renderers in the order in which their objects were created: later objects of a template are in front, even if the
/// renderer was added or activated later.
/// </summary>
internal static class Renderers
{
    private static readonly List<Renderer> running = [];

    public static ReadOnlySpan<Renderer> all => CollectionsMarshal.AsSpan(running);

    public static void Add(Renderer renderer)
    {
        if (running.Count == 0 || Rank(running[^1]) < Rank(renderer))
            running.Add(renderer);
        else if (Find(renderer) is var place and < 0)
            running.Insert(~place, renderer);
    }

    public static void Remove(Renderer renderer)
    {
        if (Find(renderer) is var place and >= 0)
            running.RemoveAt(place);
    }

    private static long Rank(Renderer renderer) => (long)renderer.gameObject.instanceId << 32 | (uint)renderer.instanceId;

    private static int Find(Renderer renderer)
    {
        var rank = Rank(renderer);
        var (low, high) = (0, running.Count - 1);
        while (low <= high)
        {
            var middle = (low + high) / 2;
            var difference = Rank(running[middle]).CompareTo(rank);
            if (difference == 0)
                return middle;
            if (difference < 0)
                low = middle + 1;
            else
                high = middle - 1;
        }
        return ~low;
    }
}
