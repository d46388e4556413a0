namespace Hexbanner;

/// <summary>The figure of a side's hero beside the field.</summary>
public partial class BattleHero : Component
{
    public string skinClassName = "";
    public float rareDelta;
    public float rareInterval;

    public void SetUsingSpellAnimation() { }
}
