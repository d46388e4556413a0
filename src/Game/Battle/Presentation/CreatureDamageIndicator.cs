namespace Hexbanner;

/// <summary>What a stack is about to lose or gain.</summary>
public partial class CreatureDamageIndicator : Component
{
    public bool isRequired { get; set; }
    public bool isSet { get; set; }

    public void Activate(bool on) { }
    public void Show(bool visible) { }
    public void Clear() { }

    /// <summary>True when there is something to show.</summary>
    public bool SetDamage(int min, int max, bool flag, bool healing) => false;
}
