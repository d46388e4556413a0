/*
 * Adds and finds the effects of a stack and shows them. RefreshEffectIndication reduces the list
 * to one sign on the plate and at most one visual each above and below, and ShowEffect starts or
 * stops only what differs from topVisual and bottomVisual. Adding an effect refreshes neither
 * attributes nor display; InitializeCreature, for example, does both afterwards.
 */
namespace Hexbanner;

public sealed partial class CreatureStack
{
    private ShownEffect? topVisual;
    private ShownEffect? bottomVisual;

    /// <summary>An effect whose visual is shown on the creature, with the handle to stop it.</summary>
    private sealed record ShownEffect(CreatureStackEffect effect, CreatureStackEffectVisual visual, object cookie);

    /// <summary>Adds an effect without checking for immunity.</summary>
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

    /// <summary>Shows the active effects on the plate and the creature.</summary>
    public void RefreshEffectIndication()
    {
        if (indication != null)
            indication.SetEffect(GetEffectIndication());
        var (top, bottom) = (default(CreatureStackEffect), default(CreatureStackEffect));
        // Going backwards, each find overwrites the one before, so the earliest effect in the list
        // wins for each place.
        for (var i = effects.Count - 1; i >= 0; i--)
        {
            var visual = effects[i].GetVisualization();
            if (visual == null)
                continue;
            if (visual.OnTop())
                top = effects[i];
            else
                bottom = effects[i];
        }
        ShowEffect(ref topVisual, top);
        ShowEffect(ref bottomVisual, bottom);
    }

    private CreatureStackEffectIndication GetEffectIndication()
    {
        var common = CreatureStackEffectIndication.None;
        for (var i = effects.Count - 1; i >= 0; i--)
        {
            var own = effects[i].GetIndication();
            // Effects without a sign and repeats of the same sign are passed over; the first
            // different one settles the answer as Both.
            if (own == CreatureStackEffectIndication.None || own == common)
                continue;
            if (common != CreatureStackEffectIndication.None)
                return CreatureStackEffectIndication.Both;
            common = own;
        }
        return common;
    }

    private void ShowEffect(ref ShownEffect? shown, CreatureStackEffect? effect)
    {
        // An unchanged effect keeps its running visual instead of starting it again at every
        // refresh.
        if (shown?.effect == effect)
            return;
        // The old visual is stopped with its own cookie before the record that holds it is
        // replaced.
        if (shown is { } old && old.visual != null)
            old.visual.StopVisualization(old.cookie, this);
        shown = effect?.GetVisualization() is { } visual
            ? new ShownEffect(effect, visual, visual.StartVisualization(this))
            : null;
    }
}
