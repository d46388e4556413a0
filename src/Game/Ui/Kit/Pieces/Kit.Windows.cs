namespace Hexbanner;

/// <summary>The theme of a window defines its appearance.</summary>
public enum WindowStyle { Paper, Book, Shop, Forge, Night }

// Windows with their themes.
public static partial class Kit
{
    /// <summary>A window by the key of its title; see <see cref="WindowFrame"/>.</summary>
    /// <param name="height">0 lets the window be as high as its content.</param>
    /// <param name="hasClose">Without it, one of the actions closes the window and has <c>TriggerOnCancel</c>.</param>
    public static WindowFrame Window(
        Transform parent, string titleKey, WindowStyle style, float width, float height = 0, int titleSize = 30, bool hasClose = true)
    {
        var frame = Group(parent, "window");
        var back = Panel(frame, 0, 0, width, height > 0 ? height : 200, style);
        var fold = style == WindowStyle.Book ? Stretched(frame, "spine", 0, 0, 60, 100) : null;
        var awning = style == WindowStyle.Shop ? Awning(frame, width) : null;
        var title = Ribbon(frame, TextOf(titleKey), 0, 0, titleSize, width - 300, ClothOf(style));
        var (content, actions) = (Column(frame), Row(frame));
        var close = hasClose ? CloseButton(frame, 0, 0) : null;
        return frame.gameObject.AddComponent<WindowFrame>(it =>
        {
            it.back = back;
            it.fold = fold;
            it.awning = awning;
            it.title = title;
            it.closeOrNone = close;
            it.content = content;
            it.actions = actions;
            it.followsContent = height == 0;
        });
    }

    /// <summary>The background of a window without a title.</summary>
    public static QvSprite Panel(Transform parent, float x, float y, float width, float height, WindowStyle style)
    {
        var picture = style switch
        {
            WindowStyle.Book => "back_book",
            WindowStyle.Shop => "back_shop",
            WindowStyle.Forge => "back_forge",
            WindowStyle.Night => "back_night",
            _ => "back",
        };
        return Stretched(parent, picture, x, y, width, height);
    }

    private static string ClothOf(WindowStyle style) => style switch
    {
        WindowStyle.Shop => "ribbon_green",
        WindowStyle.Forge => "ribbon_ember",
        WindowStyle.Night => "ribbon_violet",
        _ => "ribbon",
    };

    /// <summary>The awning above a market stall, slightly wider than the window.</summary>
    private static Transform Awning(Transform frame, float width)
    {
        const float Overhang = 14;
        const float StripeWidth = 62;
        const float Height = 58;
        var awning = Group(frame, "awning");
        var whole = width + 2 * Overhang;
        var count = (int)MathF.Round(whole / StripeWidth);
        var step = whole / count;
        for (var i = 0; i < count; i++)
            Stretched(awning, "awning", (i + 0.5f) * step - whole / 2, -Height / 2, step, Height);
        Stretched(awning, "awning_rail", 0, 0, whole + 10, 20);
        return awning;
    }
}
