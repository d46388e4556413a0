namespace Hexbanner;

/// <summary>An amount that remembers how much was earned and spent. It checks nothing: callers compare first.</summary>
public struct SecurityAmount(int value, int earned, int spent)
{
    private int _value = value;
    private int _earned = earned;
    private int _spent = spent;

    public readonly int earned => _earned;
    public readonly int spent => _spent;

    /// <summary>True for an amount that never was; one that was spent down to 0 is not empty.</summary>
    public readonly bool isEmpty => _value == 0 && _earned == 0 && _spent == 0;

    public static implicit operator int(SecurityAmount amount) => amount._value;

    public void Add(int n)
    {
        _value += n;
        _earned += n;
    }

    public void Spend(int n)
    {
        _value -= n;
        _spent += n;
    }

    /// <summary>Gives back what was spent.</summary>
    public void Return(int n)
    {
        _value += n;
        _spent -= n;
    }
}
