namespace Hexbanner.Studio;

internal static class ImageSources
{
    /// <summary>
    /// Figures, scenes, buttons and effects contain each other, so all images are drawn again when any of these sources changes.
    /// </summary>
    public static readonly string[] All =
    [
        "Drawing", "Fonts", "Figures", "Interface", "Scenery", "Effects", "Baking", "recipes/colours.txt", "recipes/figures",
        "recipes/interface/things", "recipes/scenery", "recipes/effects",
        "Illustration", "recipes/illustrations",
    ];
}
