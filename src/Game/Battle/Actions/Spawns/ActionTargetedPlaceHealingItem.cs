using System.Collections;

namespace Hexbanner;

/// <summary>Throws an item that heals whoever reaches it. It triggers a trap on its tile, and is lost then.</summary>
public sealed class ActionTargetedPlaceHealingItem : TargetedCreatureAction
{
    /// <summary>Hit points for each creature of the owner.</summary>
    public int healing;

    public CreatureStackHealing mode;
    public ProjectileBase? spriteProjectile;
    public AnimatedActivatable? itemPrototype;

    /// <summary>Sprites of a small, a medium and a large item.</summary>
    public string[]? variations;

    /// <summary>The sprite of this throw, or an empty string.</summary>
    private string _variation = "";

    public override void StartAction(FieldTile? target)
    {
        base.StartAction(target);
        _variation = variations is { Length: > 0 } ? ChooseVariation(variations) : "";
        if (spriteProjectile != null && _variation != "")
            spriteProjectile.SetAnimation(_variation);
    }

    private string ChooseVariation(string[] variations)
    {
        // The random number is taken even when it isn't needed, so that the sequence stays the same.
        var index = BattleScene.current.random.Range(0, variations.Length);
        if (owner != null)
            index = owner.LivingShare() switch { >= 0.64f => 2, >= 0.34f => 1, _ => 0 };
        return variations[Math.Min(index, variations.Length - 1)];
    }

    public override void Apply(FieldTile? target)
    {
        if (target == null || itemPrototype == null)
            return;
        if (target.placeables.Count > 0)
            RunAlong(CheckPlaceables(target));
        else
            Place(target, itemPrototype);
    }

    private void Place(FieldTile target, AnimatedActivatable prototype)
    {
        var item = Instantiate(prototype);
        item.gameObject.AddComponent<HealingApplicator>(
            made => (made.value, made.healingMode) = (healing * casterCount, mode));
        if (!BattleScene.current.PlaceObject(item, target))
        {
            Destroy(item.gameObject);
            return;
        }
        item.gameObject.SetActive(true);
        if (_variation != "" && owner != null && item.GetComponentInChildren<ClipRenderer>() is { } renderer)
            renderer.asset = owner.creature.FindClip(_variation);
    }

    /// <summary>Triggers the traps on a tile, up to the first object of another kind.</summary>
    private static IEnumerator CheckPlaceables(FieldTile to)
    {
        foreach (var placeable in to.placeables.ToArray())
        {
            if (placeable is not Activatable)
                continue;
            if (placeable is not Trap trap)
                yield break;
            trap.LeaveField();
            var animation = AnimationBase.GetAnimation(trap.animation, out var isCopy);
            if (animation != null)
            {
                animation.SetTarget(to);
                animation.Play();
                while (!animation.isFinished)
                    yield return null;
                if (isCopy)
                    Destroy(animation.gameObject);
            }
            Destroy(trap.gameObject);
        }
    }
}
