namespace Hexbanner;

/// <summary>A passive ability as players know it: a title and a text under one id.</summary>
public struct CreaturePassive
{
    public string id;

    public readonly string GetTitle() => Localization.GetMessage("Passives." + id + ".Title");
}
