namespace Hexbanner;

/// <summary>Fills the numbers of an ability into its localized description. A component of the ability's object.</summary>
public abstract class CreatureActionDescription : Component
{
    /// <summary>Both creature and stack are null outside a battle, or when they aren't known.</summary>
    public abstract string ProcessDescription(string description, CreatureMetadata? creature, CreatureStack? stack);
}
