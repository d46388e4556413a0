using System.Collections;

namespace Hexbanner;

/// <summary>Values by name, in the order in which they were added; a new one takes the place that was freed last.</summary>
public sealed class JObject(int capacity) : JValue, IDictionary<string, JValue?>
{
    // The runtime's dictionary enumerates in exactly this order; tests hold it to that.
    private readonly Dictionary<string, JValue?> _value = new(capacity, StringComparer.Ordinal);

    public JObject() : this(0) { }

    public override JValueType ValueType => JValueType.Object;

    public int Count => _value.Count;

    public JValue? this[string key]
    {
        get => _value[key];
        set => _value[key] = value;
    }

    public void Add(string key, JValue? value) => _value.Add(key, value);
    public bool ContainsKey(string key) => _value.ContainsKey(key);
    public bool Remove(string key) => _value.Remove(key);
    public bool TryGetValue(string key, out JValue? value) => _value.TryGetValue(key, out value);
    public void Clear() => _value.Clear();

    public Dictionary<string, JValue?>.Enumerator GetEnumerator() => _value.GetEnumerator();

    public ICollection<string> Keys => _value.Keys;
    public ICollection<JValue?> Values => _value.Values;

    private ICollection<KeyValuePair<string, JValue?>> pairs => _value;
    bool ICollection<KeyValuePair<string, JValue?>>.IsReadOnly => false;
    void ICollection<KeyValuePair<string, JValue?>>.Add(KeyValuePair<string, JValue?> pair) => pairs.Add(pair);
    bool ICollection<KeyValuePair<string, JValue?>>.Contains(KeyValuePair<string, JValue?> pair) => pairs.Contains(pair);
    bool ICollection<KeyValuePair<string, JValue?>>.Remove(KeyValuePair<string, JValue?> pair) => pairs.Remove(pair);
    void ICollection<KeyValuePair<string, JValue?>>.CopyTo(KeyValuePair<string, JValue?>[] array, int index) =>
        pairs.CopyTo(array, index);
    IEnumerator<KeyValuePair<string, JValue?>> IEnumerable<KeyValuePair<string, JValue?>>.GetEnumerator() =>
        GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
