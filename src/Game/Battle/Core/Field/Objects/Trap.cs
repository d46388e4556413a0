namespace Hexbanner;

/// <summary>A trap that a creature or a spell has laid. It springs under walkers and takes their turn.</summary>
public sealed class Trap : Activatable
{
    public AnimationBase? animation;
    public string animationEvent = "";

    /// <summary>The side that laid it.</summary>
    public BattlePlayerBase? player;

    /// <summary>The number of attackers that the damage counts.</summary>
    public int count = 1;

    public ActionDamage damage;
    public float damageFactor = 1;
    public ActionEffect effect;

    /// <summary>It also springs under its own side.</summary>
    public bool friendlyFire = true;

    public override bool canBePassedThrough => true;
    public override bool ignoreAbility => false;
    public override bool isPassable => true;
    public override bool canBeReplaced => true;
}
