namespace Hexbanner;

/// <summary>A passive ability as players know it: a title and a text under one id.</summary>
public struct CreaturePassive
{
    public string id;

    public readonly string GetTitle() => Localization.GetMessage("Passives." + id + ".Title");

    /// <summary>The text with the numbers of a creature that has the passive.</summary>
    public readonly string GetDescription(CreatureMetadata creature)
    {
        var text = Localization.GetMessage("Passives." + id + ".Description");
        foreach (var description in creature.GetComponents<CreaturePassiveDescription>())
            text = description.ProcessDescription(id, text);
        return QvText.Agree(text);
    }
}
