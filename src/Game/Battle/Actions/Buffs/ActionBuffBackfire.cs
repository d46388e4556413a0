namespace Hexbanner;

/// <summary>Strengthens a stack at the price of its blood, never of its life.</summary>
public sealed class ActionBuffBackfire : ActionBuff
{
    /// <summary>The share of the top creature's hit points.</summary>
    public float hpDamageFactor;

    /// <summary>Hit points for each creature, instead.</summary>
    public int damagePerUnit;

    public int GetDamage(CreatureStack stack) => throw new NotImplementedException();
}
