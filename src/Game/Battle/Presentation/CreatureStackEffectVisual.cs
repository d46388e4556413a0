namespace Hexbanner;

/// <summary>What an effect shows on its stack for as long as it lasts.</summary>
public abstract class CreatureStackEffectVisual : Component
{
    /// <summary>Starts to show it, and gives back what stops it again.</summary>
    public abstract object StartVisualization(CreatureStack stack);

    public abstract void StopVisualization(object handle, CreatureStack stack);

    /// <summary>Drawn above the stack, or else below it.</summary>
    public abstract bool OnTop();
}
