namespace Hexbanner;

public abstract partial class Spell
{
    private List<SpellDescription>? _descriptions;

    public string title => Localization.GetMessage($"Spells.{name}.Title");

    /// <summary>The localized description, with its numbers for a level of the spell and of the hero.</summary>
    public string GetDescription(int level, int playerLevel)
    {
        var text = Localization.GetMessage($"Spells.{name}.Description");
        foreach (var description in _descriptions ??= GetComponents<SpellDescription>())
            text = description.ProcessDescription(level, playerLevel, text);
        return QvText.Agree(text);
    }
}
