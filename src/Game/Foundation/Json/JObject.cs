/*
 * Pairs lie in an array, and every lookup goes through Find, which searches it linearly until a
 * dictionary from key to place takes over for larger objects. Remove leaves a hole that Insert
 * fills before it uses a new place, and enumeration skips the holes. Insert doesn't check for
 * duplicates, so its callers look the key up first. Changes to this object's own pairs discard the
 * kept JSON text.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>
/// A JSON object. Keys keep the order in which they were added, but a new key takes the place of a removed one.
/// </summary>
public sealed class JObject(int capacity) : JValue, IDictionary<string, JValue?>
{
    /// <summary>Up to this many keys, a linear search is as fast as a dictionary and takes far less memory.</summary>
    private const int MaxWithoutIndex = 8;

    // The key of a free place is null.
    private KeyValuePair<string, JValue?>[] pairs = capacity == 0 ? [] : new KeyValuePair<string, JValue?>[capacity];
    /// <summary>
    /// The number of places ever taken since the last Clear, holes included: after adding three
    /// keys and removing one it is 3, while Count is 2.
    /// </summary>
    private int used;
    /// <summary>
    /// Holes below used. The one freed last is filled first.
    /// </summary>
    private Stack<int>? freed;
    /// <summary>
    /// Null while the linear search suffices. Once made it stays until Clear, even if keys are
    /// removed, and must match the pairs exactly.
    /// </summary>
    private Dictionary<string, int>? index;
    private byte[]? json;

    public JObject() : this(0) { }

    public override JValueType ValueType => JValueType.Object;

    /// <summary>The text that <see cref="KeepJson"/> has stored; otherwise empty.</summary>
    internal ReadOnlySpan<byte> keptJson => json;

    /// <summary>
    /// Serializes the object in advance, for one that is sent many times. The objects and arrays in it mustn't change afterwards.
    /// </summary>
    public JObject KeepJson()
    {
        // Dropped first, so keptJson is empty while the object is serialized anew.
        json = null;
        var writer = new JsonWriter();
        WriteJson(this, writer);
        json = writer.utf8.ToArray();
        return this;
    }

    public int Count => used - (freed?.Count ?? 0);

    public JValue? this[string key]
    {
        // A key stored with null returns null; only a missing key throws.
        get => Find(key) is >= 0 and var place ? pairs[place].Value : throw new KeyNotFoundException($"There is no \"{key}\".");
        set
        {
            json = null;
            // Replacing a value keeps the key's place, so neither the order nor the index changes.
            if (Find(key) is >= 0 and var place)
                pairs[place] = new(key, value);
            else
                Insert(key, value);
        }
    }

    public void Add(string key, JValue? value)
    {
        // Checked before anything is modified, so a failed Add leaves the kept text valid.
        if (ContainsKey(key))
            throw new ArgumentException($"There is a \"{key}\" already.");
        json = null;
        Insert(key, value);
    }

    public bool ContainsKey(string key) => Find(key) >= 0;

    public bool TryGetValue(string key, out JValue? value)
    {
        var place = Find(key);
        // A null value alone doesn't mean that the key is missing; the result tells the two apart.
        value = place < 0 ? null : pairs[place].Value;
        return place >= 0;
    }

    public bool Remove(string key)
    {
        var place = Find(key);
        if (place < 0)
            return false;
        json = null;
        // Marks the place as free by its null key, and lets go of the value.
        pairs[place] = default;
        (freed ??= new()).Push(place);
        index?.Remove(key);
        return true;
    }

    public void Clear()
    {
        // The array keeps its size for reuse. The holes must be forgotten together with used, or
        // Insert would fill a place that the search no longer reaches.
        Array.Clear(pairs);
        json = null;
        used = 0;
        freed = null;
        index = null;
    }

    private int Find(string key)
    {
        ArgumentNullException.ThrowIfNull(key);
        if (index is not null)
            return index.GetValueOrDefault(key, -1);
        // Holes can't match, because the key sought isn't null.
        for (var i = 0; i < used; i++)
            if (pairs[i].Key == key)
                return i;
        return -1;
    }

    private void Insert(string key, JValue? value)
    {
        // After adding A, B and C and removing B, a new D takes the middle place, giving A, D, C.
        // Then used doesn't grow.
        if (freed is null || !freed.TryPop(out var place))
            place = used++;
        // Only a new place can lie at the end of the array, as holes are always inside it. From
        // empty, the length goes 3, 6, 12.
        if (place == pairs.Length)
            Array.Resize(ref pairs, Math.Max(3, place * 2));
        pairs[place] = new(key, value);
        // The ninth place triggers the index. The pair is stored by then, so MakeIndex includes
        // it.
        if (index is not null)
            index.Add(key, place);
        else if (used > MaxWithoutIndex)
            MakeIndex();
    }

    private void MakeIndex()
    {
        // Ordinal like the == of the linear search, so the same keys match before and after the
        // switch.
        index = new(pairs.Length, StringComparer.Ordinal);
        for (var i = 0; i < used; i++)
            if (pairs[i].Key is { } key)
                index.Add(key, i);
    }

    public Enumerator GetEnumerator() => new(this);

    /// <summary>
    /// A copy: later changes to the object don't show in it.
    /// </summary>
    public ICollection<string> Keys => [.. this.Select(pair => pair.Key)];
    public ICollection<JValue?> Values => [.. this.Select(pair => pair.Value)];

    bool ICollection<KeyValuePair<string, JValue?>>.IsReadOnly => false;
    void ICollection<KeyValuePair<string, JValue?>>.Add(KeyValuePair<string, JValue?> pair) => Add(pair.Key, pair.Value);
    bool ICollection<KeyValuePair<string, JValue?>>.Contains(KeyValuePair<string, JValue?> pair) =>
        TryGetValue(pair.Key, out var value) && value == pair.Value;
    /// <summary>
    /// Removes the key only if its value matches too.
    /// </summary>
    bool ICollection<KeyValuePair<string, JValue?>>.Remove(KeyValuePair<string, JValue?> pair) =>
        ((ICollection<KeyValuePair<string, JValue?>>)this).Contains(pair) && Remove(pair.Key);
    void ICollection<KeyValuePair<string, JValue?>>.CopyTo(KeyValuePair<string, JValue?>[] array, int place)
    {
        foreach (var pair in this)
            array[place++] = pair;
    }
    IEnumerator<KeyValuePair<string, JValue?>> IEnumerable<KeyValuePair<string, JValue?>>.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>
    /// Doesn't detect changes: removing the current pair is possible in a loop, and a key appended
    /// meanwhile is still visited, but one that fills a hole already passed is missed.
    /// </summary>
    public struct Enumerator(JObject map) : IEnumerator<KeyValuePair<string, JValue?>>
    {
        private int next;

        public KeyValuePair<string, JValue?> Current { get; private set; }
        readonly object IEnumerator.Current => Current;

        public bool MoveNext()
        {
            while (next < map.used)
            {
                Current = map.pairs[next++];
                if (Current.Key is not null)
                    return true;
            }
            return false;
        }

        public void Reset() => next = 0;
        public readonly void Dispose() { }
    }
}
