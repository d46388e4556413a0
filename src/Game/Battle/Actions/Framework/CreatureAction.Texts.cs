/*
 * Builds the texts shown for an ability: the reason why it can't be used, and its description, a
 * localized text that each CreatureActionDescription component rewrites in turn.
 */
namespace Hexbanner;

public abstract partial class CreatureAction
{
    private List<CreatureActionDescription>? _descriptions;

    /// <summary>
    /// IsAvailableInternal ignores silence, so silence counts only when nothing else blocks the
    /// action. While a cooldown blocks it and charges are left, this is false, even under silence.
    /// </summary>
    public override bool HasAvailabilityDescription() =>
        isSpecial && (IsAvailableInternal() ? isSilenced : isOutOfCharges);

    public override string? GetAvailabilityDescription()
    {
        // Silence comes first: a silenced action without charges reports the silence.
        if (isSilenced)
            return Localization.GetMessage("Actions.SilenceNotAvailable");
        return isSpecial && isOutOfCharges ? Localization.GetMessage("Actions.NoChargesSpecialAction") : null;
    }

    /// <summary>The localized description of the ability, with its numbers filled in.</summary>
    public string GetDescription(CreatureMetadata? creature, CreatureStack? stack)
    {
        if (stack == null)
            stack = owner;
        if (creature == null && stack != null)
            creature = stack.creature.metadata;
        var text = Localization.GetMessage($"Actions.{className}.Text");
        // Added before the loop, so that the components process this sentence too.
        if (charges > 0)
            text += ". " + Localization.GetMessage("Actions.ChargesValue");
        // Looked up once; components added after the first call are not seen.
        _descriptions ??= GetComponents<CreatureActionDescription>();
        foreach (var description in _descriptions)
            text = description.ProcessDescription(text, creature, stack);
        return QvText.Agree(text);
    }

    /// <summary>Whether the description has numbers that are higher for more creatures.</summary>
    public bool GrowsWithStack(CreatureMetadata creature) =>
        GetDescription(creature, new CreatureStack { creature = creature.creature, count = 10, startCount = 10 })
        != GetDescription(creature, new CreatureStack { creature = creature.creature, count = 1, startCount = 1 });
}
