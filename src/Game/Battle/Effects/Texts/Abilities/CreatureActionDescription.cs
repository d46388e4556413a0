namespace Hexbanner;

/// <summary>Fills numbers of an ability into its text. Stands on the ability's own object.</summary>
public abstract class CreatureActionDescription : Component
{
    /// <summary>Both creature and stack are absent outside a battle, or where nobody knows them.</summary>
    public abstract string ProcessDescription(string description, CreatureMetadata? creature, CreatureStack? stack);
}
