namespace Hexbanner;

/// <summary>Summons creatures from a body.</summary>
public sealed class ActionTargetedRaise : ActionTargetedSpawn
{
    public override void OnSuccess(FieldTile target) => ReplaceCorpse(target);
}
