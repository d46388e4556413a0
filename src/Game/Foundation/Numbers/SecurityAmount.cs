namespace Hexbanner;

/// <summary>An amount with the totals earned and spent. Callers have to check that it doesn't become negative.</summary>
public struct SecurityAmount(int value, int earned, int spent)
{
    private int _value = value;
    private int _earned = earned;
    private int _spent = spent;

    public readonly int earned => _earned;
    public readonly int spent => _spent;

    /// <summary>True if there never was any; false if it was all spent.</summary>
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

    /// <summary>Refunds a payment.</summary>
    public void Return(int n)
    {
        _value += n;
        _spent -= n;
    }
}
