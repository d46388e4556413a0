using System.Collections;

namespace Hexbanner;

/// <summary>Adds stacks and objects to the field during a battle.</summary>
internal static class Summons
{
    /// <summary>A fade-in takes half a second.</summary>
    private const float FadesPerSecond = 2;

    /// <summary>The number of summoned creatures: the first rule that yields any applies.</summary>
    public static int Count(
        CreatureStack? owner, Creature? kind, int countPercent, int leadershipPercent, int leadership, int count)
    {
        var found = 0;
        if (owner != null && countPercent > 0)
            found = owner.startCount * countPercent / 100;
        else if (owner != null && leadershipPercent > 0)
            found = CountFor(owner.power * leadershipPercent / 100, kind);
        if (found <= 0)
            found = CountFor(leadership, kind);
        return found > 0 ? found : Math.Max(0, count);
    }

    /// <summary>The number of creatures that fit into a leadership.</summary>
    public static int CountFor(int leadership, Creature? kind) =>
        kind != null && kind.metadata.leadership > 0 ? Math.Max(0, leadership) / kind.metadata.leadership : 0;

    /// <summary>The tile itself, or the first neighbour on which the creature can stand.</summary>
    public static FieldTile? FindPlace(FieldTile? tile, Creature? creature)
    {
        if (tile == null || tile.IsFreeForCreature(creature))
            return tile;
        foreach (var neighbour in tile)
            if (neighbour.IsFreeForCreature(creature))
                return neighbour;
        return null;
    }

    /// <summary>Fades a visual in, as soon as its assets are loaded.</summary>
    public static IEnumerator FadeIn(IQvOpaque visual, float opacity, Action? begin = null)
    {
        visual.opacity = 0;
        yield return null;
        while (Utilities.areAssetsLoading)
            yield return null;
        begin?.Invoke();
        while (visual.opacity < opacity)
        {
            visual.opacity = MathF.Min(opacity, visual.opacity + opacity * FadesPerSecond * Time.delta);
            yield return null;
        }
    }

    /// <summary>Fades in a summoned stack, with the ability's animation and sound.</summary>
    public static IEnumerator Appear(
        CreatureStack stack, AnimationSequence? sequence, string summonAnimation, QvSound? summonSound) =>
        FadeIn(stack.creature.opaque, 1, () =>
        {
            if (summonAnimation != "")
                sequence?.Monitor(stack.creature.SetAction(summonAnimation));
            QvSoundManager.current.PlaySound(summonSound);
        });
}
