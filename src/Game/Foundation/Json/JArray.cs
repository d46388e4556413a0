/*
 * Wraps a List whose elements may be null, and passes the calls on to it. Index errors and the ban
 * on changes during enumeration are therefore those of List.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>A JSON array. Searches compare references, not values.</summary>
public sealed partial class JArray(int capacity) : JValue, IList<JValue?>
{
    private readonly List<JValue?> _value = new(capacity);

    public JArray() : this(0) { }

    public override JValueType ValueType => JValueType.Array;

    public int Count => _value.Count;

    public JValue? this[int index]
    {
        get => _value[index];
        set => _value[index] = value;
    }

    public void Add(JValue? value) => _value.Add(value);
    public void Insert(int index, JValue? value) => _value.Insert(index, value);
    public void RemoveAt(int index) => _value.RemoveAt(index);
    /// <summary>
    /// Removes only the first occurrence, and returns false if there is none.
    /// </summary>
    public bool Remove(JValue? value) => _value.Remove(value);
    public int IndexOf(JValue? value) => _value.IndexOf(value);
    public bool Contains(JValue? value) => _value.Contains(value);
    public void Clear() => _value.Clear();
    public void CopyTo(JValue?[] array, int arrayIndex) => _value.CopyTo(array, arrayIndex);

    /// <summary>
    /// Returns the list's struct enumerator, so a foreach over a JArray allocates nothing. Through
    /// the interfaces below, the same enumerator is boxed.
    /// </summary>
    public List<JValue?>.Enumerator GetEnumerator() => _value.GetEnumerator();

    bool ICollection<JValue?>.IsReadOnly => false;
    IEnumerator<JValue?> IEnumerable<JValue?>.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
