namespace Hexbanner.Studio;

internal static class Pictures
{
    /// <summary>Figures stand in scenes and on buttons, things fly in effects: whatever changes, all pictures are drawn again.</summary>
    public static readonly string[] Sources =
    [
        "Drawing", "Figures", "Interface", "Scenery", "Effects", "Baking", "recipes/colours.txt", "recipes/figures",
        "recipes/interface/things", "recipes/scenery", "recipes/effects",
        "Illustration", "recipes/illustrations",
    ];
}
