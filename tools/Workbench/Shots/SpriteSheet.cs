/*
 * Lays out the sprites of one bundle as a captioned grid. The name is split at the slash: Bundle
 * takes the first part, and Wanted filters by the second. Check Has before Build, because an empty
 * selection gives 0 columns, by which the rows are divided.
 */
namespace Hexbanner.Workbench;

/// <summary>
/// Shows the sprites of a bundle side by side: "CommonUI" shows all, "CommonUI/star" those whose names start with "star".
/// </summary>
internal static class SpriteSheet
{
    private const float Width = 1280;
    private const float Height = 730;

    public static bool Has(string name) => Wanted(name).Any();

    public static void Build(string name)
    {
        new GameObject("camera").AddComponent<Camera>().background = Color.Hex("#B9A57A");
        var sheet = new GameObject("sheet").transform;
        var names = Wanted(name).Order(StringComparer.Ordinal).ToList();
        // Aims at more columns than rows: 6 sprites give sqrt(9) = 3 columns and (6 + 2) / 3 = 2
        // rows.
        var columns = (int)MathF.Ceiling(MathF.Sqrt(names.Count * 1.5f));
        var rows = (names.Count + columns - 1) / columns;
        var (width, height) = (Width / columns, Height / rows);
        for (var i = 0; i < names.Count; i++)
        {
            var (x, y) = ((i % columns + 0.5f) * width - Width / 2, Height / 2 - (i / columns + 0.5f) * height);
            Kit.Sprite(sheet, names[i], x, y + 5, Math.Min(width, height) - 18, Bundle(name));
            // The text shrinks with the cell: 90 wide gives size 10, and the limits are 7 and 16.
            Kit.Label(sheet, names[i], x, y - height / 2 + 6, TextLook.Paper, Math.Clamp((int)(width / 9), 7, 16));
        }
    }

    private static string Bundle(string name) => name.Split('/')[0];

    private static IEnumerable<string> Wanted(string name)
    {
        // Without a slash there is no second part, and the whole bundle is shown. A bundle that
        // can't be loaded gives no names, so Has is false.
        var beginning = name.Split('/').ElementAtOrDefault(1) ?? "";
        return QvSpriteBundle.Load(Bundle(name)) is { } bundle
            ? bundle.GetAnimationNames().Where(sprite => sprite.StartsWith(beginning, StringComparison.Ordinal))
            : [];
    }
}
