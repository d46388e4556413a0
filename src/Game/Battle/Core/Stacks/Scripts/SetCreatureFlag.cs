namespace Hexbanner;

/// <summary>Sets a flag on the creature for the whole battle.</summary>
public sealed class SetCreatureFlag : CreatureScript
{
    public string flag = "";

    public override void OnInitialize() => creature.attributes.AddFlag(flag);
}
