namespace Hexbanner;

public abstract partial class Spell
{
    /// <summary>Counts a cast. It never ends a stack's turn.</summary>
    public override bool Consume() => throw new NotImplementedException();
}
