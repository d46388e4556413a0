namespace Hexbanner;

/// <summary>May frighten creatures of the two lowest levels.</summary>
public sealed class ActionMeleeFear : ActionMelee
{
    public AnimationBase? fearAnimation;
    public FieldTileIndicator? fearIndicator;

    /// <summary>The chance that the target stands its ground.</summary>
    public float fearProbability = 0.5f;

    /// <summary>
    /// The stack doesn't strike back at this action, and flees if it can. False when it feels no fear, or
    /// was frightened by this action before.
    /// </summary>
    public static bool ApplyFear(CreatureStack? target, CreatureStack? source) => throw new NotImplementedException();
}
