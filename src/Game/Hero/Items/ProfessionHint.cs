namespace Hexbanner;

/// <summary>Explains the professions in the effects of an item, which are highlighted there.</summary>
public static class ProfessionHint
{
    private const float Height = 34;

    /// <param name="effects">A left-aligned text.</param>
    public static void Add(QvTextMesh effects, float width) => Kit.HintArea(effects.transform, width / 2, 0, width, Height).Explain(
        () => effects.text?.Contains("<color", StringComparison.Ordinal) == true
            ? new Hint(Localization.GetMessage("Hero.Professions"), Localization.GetMessage("Hero.ProfessionsText"))
            : null);
}
