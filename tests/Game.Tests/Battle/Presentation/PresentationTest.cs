/*
 * Gives derived tests stacks with a real figure, and a way to play an animation to its end. Seen
 * builds the stack, Make wraps a component in an object of its own, and Play reports what happened
 * as text, so that a whole run is compared with one string.
 */
namespace Hexbanner.Tests;

/// <summary>Base of tests with stacks that have the figure of a footman.</summary>
public abstract class PresentationTest : BattleTest
{
    protected CreatureStack Seen(int x, int y, BattlePlayerBase? side = null)
    {
        var stack = Stack(x, y, side);
        var place = stack.tile.transform.position;
        stack.transform.position = place with { Z = Field.StackDepth };
        var figure = new GameObject("Footman", stack.transform);
        figure.transform.localPosition = Vector3.Zero;
        // The clip's fields are filled in the callback, together with the components it works
        // with, so that everything is in place before Initialize is called below.
        stack.creature = figure.AddComponent<CreatureClip>(it =>
        {
            figure.AddComponent<CreatureMetadata>(made => made.className = "Footman");
            figure.AddComponent<ClipRenderer>();
            figure.AddComponent<SwfClipOpacity>();
            it.clipController = figure.AddComponent<ClipController>(made => made.playAutomatically = false);
            it.idleAnimation = "e_unit_idle";
            it.rareAnimation = "e_unit_rare";
            it.rareInterval = 5;
        });
        stack.creature.Initialize(stack);
        stack.creature.SetZ(field.GetZForY(place.Y), false);
        return stack;
    }

    protected static T Make<T>(Action<T>? set = null) where T : Component, new() =>
        new GameObject(typeof(T).Name).AddComponent<T>(it => set?.Invoke(it));

    /// <summary>Plays the animation. Returns each event with its frame, and the frame in which the animation finished.</summary>
    protected string Play(IAnimation animation, CreatureStack? owner, FieldTile? target, int limit = 600)
    {
        // The sequence is acquired here and released before the return, so callers must not hold
        // on to it.
        var sequence = AnimationSequence.Acquire();
        sequence.Play(animation, owner, target);
        var heard = new List<string>();
        for (var frame = 0; ; frame++, Run(1))
        {
            // Events are read before the end is checked, so that an event in the last frame is
            // still heard.
            if (sequence.ScanEvents())
                heard.Add($"{frame}:{string.Join('+', sequence.currentEvents)}");
            // At the limit the loop stops without an error: the returned number is then the limit
            // itself, 600 by default.
            if (!sequence.CheckFinished() && frame < limit)
                continue;
            sequence.Release();
            return string.Join(' ', [.. heard, frame.ToString()]);
        }
    }
}
