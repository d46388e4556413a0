namespace Hexbanner;

/// <summary>The creature has a flag for the whole battle.</summary>
public sealed class SetCreatureFlag : CreatureScript
{
    public string flag = "";

    public override void OnInitialize() => creature.attributes.AddFlag(flag);
}
