namespace Hexbanner;

/// <summary>The health of a stack's top creature, on its plate.</summary>
public partial class CreatureHealthBar : Component
{
    public QvOpacityController? opacity;
}
