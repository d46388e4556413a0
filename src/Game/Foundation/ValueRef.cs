namespace Hexbanner;

/// <summary>A box through which a routine hands a result to the one that waits for it.</summary>
public sealed class ValueRef<T>
{
    public T Value = default!;
}
