using System.Buffers;

namespace Hexbanner;

/// <summary>
/// Enumerates a list that may be changed meanwhile: removed elements are skipped, and added ones are not visited. Use it as
/// <c>foreach (var member in list.WhileChanging())</c>.
/// </summary>
public struct ChangeTolerantEnumerator<T>(List<T> list) : IDisposable where T : class
{
    private readonly int count = list.Count;
    private readonly T[] members = Copy(list);
    private int next;

    public T Current { get; private set; } = null!;

    public readonly ChangeTolerantEnumerator<T> GetEnumerator() => this;

    public bool MoveNext()
    {
        while (next < count)
        {
            Current = members[next++];
            if (list.Contains(Current))
                return true;
        }
        return false;
    }

    public readonly void Dispose()
    {
        if (count > 0)
            ArrayPool<T>.Shared.Return(members, clearArray: true);
    }

    private static T[] Copy(List<T> list)
    {
        if (list.Count == 0)
            return [];
        var members = ArrayPool<T>.Shared.Rent(list.Count);
        list.CopyTo(members);
        return members;
    }
}

public static class ChangeTolerantEnumeratorExtensions
{
    public static ChangeTolerantEnumerator<T> WhileChanging<T>(this List<T> list) where T : class => new(list);
}
