namespace Hexbanner;

/// <summary>A chest on the field: gold and resources for the player, effects for the stack that opens it.</summary>
public class FieldChest : Activatable
{
    public QvSprite? sprite;
    public QvOpacityController? opacityController;
    public string openedAnimation = "";
    public AnimationBase? targetAnimation;
    public string openSound = "";

    /// <summary>Where above the tile the reward is shown.</summary>
    public float visualHeight;

    public BattleReward[]? rewards;
    public ActionEffect[]? effects;

    public virtual void ApplyEffects(AnimationSequence animationSequence, CreatureStack? activator) =>
        throw new NotImplementedException();

    public virtual void CheckAchievements() { }
}
