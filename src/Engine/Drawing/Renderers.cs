using System.Runtime.InteropServices;

namespace Hexbanner.Engine;

/// <summary>
/// The running renderers, in the order of their creation: so two at the same depth keep their order
/// when one of them is switched off and on again.
/// </summary>
internal static class Renderers
{
    private static readonly List<Renderer> running = [];

    public static ReadOnlySpan<Renderer> all => CollectionsMarshal.AsSpan(running);

    public static void Add(Renderer renderer)
    {
        if (running.Count == 0 || running[^1].instanceId < renderer.instanceId)
            running.Add(renderer);
        else if (Find(renderer) is var place and < 0)
            running.Insert(~place, renderer);
    }

    public static void Remove(Renderer renderer)
    {
        if (Find(renderer) is var place and >= 0)
            running.RemoveAt(place);
    }

    private static int Find(Renderer renderer)
    {
        var (low, high) = (0, running.Count - 1);
        while (low <= high)
        {
            var middle = (low + high) / 2;
            var difference = running[middle].instanceId - renderer.instanceId;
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
