namespace Hexbanner;

/// <summary>The out parameter of a coroutine: a reference through which it returns a value.</summary>
public sealed class ValueRef<T>
{
    public T Value = default!;
}
