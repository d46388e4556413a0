using System.Collections;

namespace Hexbanner;

/// <summary>
/// Runs a coroutine with the coroutines that it yields as one flat sequence, so that the caller only sees what has to be waited
/// for, and can stop in between.
/// </summary>
internal sealed class FlatRoutine(IEnumerator steps) : IEnumerator, IDisposable
{
    private readonly Stack<IEnumerator> nested = new([steps]);

    public object? Current { get; private set; }

    public bool MoveNext()
    {
        while (nested.TryPeek(out var innermost))
        {
            if (!innermost.MoveNext())
            {
                nested.Pop();
                (innermost as IDisposable)?.Dispose();
            }
            else if (innermost.Current is IEnumerator inner)
                nested.Push(inner);
            else
            {
                Current = innermost.Current;
                return true;
            }
        }
        return false;
    }

    public void Dispose()
    {
        while (nested.TryPop(out var interrupted))
            (interrupted as IDisposable)?.Dispose();
    }

    void IEnumerator.Reset() => throw new NotSupportedException();
}
