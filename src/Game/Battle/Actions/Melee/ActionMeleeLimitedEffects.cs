namespace Hexbanner;

/// <summary>
/// Adds one effect with a random chance that is corrected: it never comes too often in a row, and never stays away too long.
/// </summary>
public sealed class ActionMeleeLimitedEffects : ActionMelee
{
    public ActionEffect limitedEffect;
    public int limitedSuccessPercent;
    public int limitedSuccessCount;
    public int limitedFailsCount;

    private int _hiddenSuccessConsecutiveCount;
    private int _hiddenFailsConsecutiveCount;

    public override void Apply(FieldTile? target)
    {
        var stack = StackOn(target);
        Hit(stack, damage, Fix64.One);
        if (IsLucky())
            limitedEffect.Apply(player, stack, casterCount, animationSequence);
    }

    private bool IsLucky()
    {
        var succeeds = Chance.RollPercent(limitedSuccessPercent)
            ? _hiddenSuccessConsecutiveCount < limitedSuccessCount
            : _hiddenFailsConsecutiveCount >= limitedFailsCount;
        _hiddenSuccessConsecutiveCount = succeeds ? _hiddenSuccessConsecutiveCount + 1 : 0;
        _hiddenFailsConsecutiveCount = succeeds ? 0 : _hiddenFailsConsecutiveCount + 1;
        return succeeds;
    }
}
