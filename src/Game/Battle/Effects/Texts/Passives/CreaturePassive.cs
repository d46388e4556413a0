namespace Hexbanner;

/// <summary>A passive ability as shown to players: a title and a description with the same id.</summary>
public struct CreaturePassive
{
    public string id;

    public readonly string GetTitle() => Localization.GetMessage("Passives." + id + ".Title");

    /// <summary>The description with the numbers of the creature.</summary>
    public readonly string GetDescription(CreatureMetadata creature)
    {
        var text = Localization.GetMessage("Passives." + id + ".Description");
        foreach (var description in creature.GetComponents<CreaturePassiveDescription>())
            text = description.ProcessDescription(id, text);
        return QvText.Agree(text);
    }
}
