namespace Hexbanner;

public sealed partial class CreatureStack
{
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
    public void RefreshEffectIndication() => throw new NotImplementedException();
}
