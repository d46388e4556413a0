namespace Hexbanner;

public sealed partial class CreatureStack
{
    /// <summary>An effect that is seen on the stack, and what ends its picture.</summary>
    private struct ShownEffect
    {
        public CreatureStackEffect? effect;
        public CreatureStackEffectVisual? visual;
        public object? cookie;
    }

    private ShownEffect shownAbove;
    private ShownEffect shownBelow;

    /// <summary>Puts an effect on the stack without asking whether it may have it.</summary>
    public void AddEffectToList(CreatureStackEffect effect)
    {
        effect.target = this;
        effects.Add(effect);
    }

    /// <summary>The first effect with this id, or null.</summary>
    public CreatureStackEffect? FindEffect(string? id)
    {
        if (!string.IsNullOrEmpty(id))
            foreach (var effect in effects)
                if (effect.id == id)
                    return effect;
        return null;
    }

    /// <summary>Shows on plate and creature what the effects do to the stack.</summary>
    public void RefreshEffectIndication()
    {
        // The marks are bits: Both is Positive and Negative.
        var marks = CreatureStackEffectIndication.None;
        CreatureStackEffect? above = null, below = null;
        for (var i = effects.Count - 1; i >= 0; i--)
        {
            marks |= effects[i].GetIndication();
            var visual = effects[i].GetVisualization();
            if (visual == null)
                continue;
            // Of several, the effect that the stack has had longest is seen.
            if (visual.OnTop())
                above = effects[i];
            else
                below = effects[i];
        }
        if (indication != null)
            indication.SetEffect(marks);
        Show(above, ref shownAbove);
        Show(below, ref shownBelow);
    }

    private void Show(CreatureStackEffect? effect, ref ShownEffect shown)
    {
        if (effect == shown.effect)
            return;
        if (shown.visual != null)
            shown.visual.StopVisualization(shown.cookie!, this);
        var visual = effect?.GetVisualization();
        var cookie = visual != null ? visual.StartVisualization(this) : null;
        shown = new() { effect = effect, visual = visual, cookie = cookie };
    }
}
