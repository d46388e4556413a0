/*
 * Gives a window onto an array the shape of an IList. The struct holds only the array, a start and
 * a length, so reads, writes and enumeration work directly on the shared storage, and a change
 * made through a slice shows in the array and in other slices over the same elements. The count is
 * fixed, so the members that would change it throw NotSupportedException.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>A part of an array as a list of fixed size, without copying. Searches compare references.</summary>
public readonly struct Slice<T>(T[] storage, int start, int length) : IList<T>
{
    private readonly T[] storage = storage;
    private readonly int start = start;
    private readonly int length = length;

    public int Count => length;

    public bool IsReadOnly => true;

    public T this[int index]
    {
        // Indices count from the start of the slice: with start 4, index 2 is storage[6].
        get => storage[start + index];
        set => storage[start + index] = value;
    }

    public int IndexOf(T item)
    {
        for (var i = 0; i < length; i++)
            if (ReferenceEquals(storage[start + i], item))
                return i;
        return -1;
    }

    public bool Contains(T item) => IndexOf(item) >= 0;

    public void CopyTo(T[] array, int arrayIndex) => Array.Copy(storage, start, array, arrayIndex, length);

    /// <summary>
    /// A foreach over the slice itself uses this struct directly; through the interfaces below it
    /// is boxed.
    /// </summary>
    public Enumerator GetEnumerator() => new(storage, start, length);

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    void ICollection<T>.Add(T item) => throw new NotSupportedException("Adding to slices is not supported");
    void IList<T>.Insert(int index, T item) => throw new NotSupportedException("Inserting into slices is not supported");
    bool ICollection<T>.Remove(T item) => throw new NotSupportedException("Removing from slices is not supported");
    void IList<T>.RemoveAt(int index) => throw new NotSupportedException("Removing from slices is not supported");
    void ICollection<T>.Clear() => throw new NotSupportedException("Clearing slices is not supported");

    public struct Enumerator(T[] storage, int start, int length) : IEnumerator<T>
    {
        private readonly int stop = start + length;
        /// <summary>
        /// One before the first element, because MoveNext increments before it compares: with start
        /// 4 and length 3, pos goes from 3 through 4, 5 and 6, and ends at 7.
        /// </summary>
        private int pos = start - 1;

        public readonly T Current => storage[pos];
        readonly object? IEnumerator.Current => Current;

        public bool MoveNext() => ++pos < stop;

        public readonly void Reset() => throw new NotSupportedException("Reset is not supported");

        public readonly void Dispose() { }
    }
}
