using System.Collections;

namespace Hexbanner;

/// <summary>How stacks and objects come onto the field in the middle of a battle.</summary>
internal static class Summons
{
    /// <summary>Half a second from nothing to the whole.</summary>
    private const float FadesPerSecond = 2;

    /// <summary>How many creatures come: the first rule that gives any decides.</summary>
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

    /// <summary>How many creatures a leadership commands.</summary>
    public static int CountFor(int leadership, Creature? kind) =>
        kind != null && kind.metadata.leadership > 0 ? Math.Max(0, leadership) / kind.metadata.leadership : 0;

    /// <summary>The tile, or the first one next to it on which a creature can stand.</summary>
    public static FieldTile? FindPlace(FieldTile? tile, Creature? creature)
    {
        if (tile == null || tile.IsFreeForCreature(creature))
            return tile;
        foreach (var neighbour in tile)
            if (neighbour.IsFreeForCreature(creature))
                return neighbour;
        return null;
    }

    /// <summary>Something appears bit by bit, as soon as everything that it shows is there.</summary>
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

    /// <summary>A summoned stack fades in, with an animation and a sound of the ability that has called it.</summary>
    public static IEnumerator Appear(
        CreatureStack stack, AnimationSequence? sequence, string summonAnimation, QvSound? summonSound) =>
        FadeIn(stack.creature.opaque, 1, () =>
        {
            if (summonAnimation != "")
                sequence?.Monitor(stack.creature.SetAction(summonAnimation));
            QvSoundManager.current.PlaySound(summonSound);
        });
}
