namespace Hexbanner;

// Widgets that know their own size and texts. They are placed by a row, column or grid, or with At(x, y).
public static partial class Kit
{
    private const float ButtonHeight = 60;
    private const float NarrowestButton = 170;

    /// <summary>The minimum width of the main button.</summary>
    private const float NarrowestMainButton = 240;

    /// <summary>A localized text; "" for one that is set later.</summary>
    public static QvTextMesh Text(Transform parent, string key, TextLook look, int size = 24, float wrapWidth = 0) =>
        Label(parent, TextOf(key), 0, 0, look, size, wrapWidth: wrapWidth);

    /// <summary>A sprite whose longer side has this size.</summary>
    public static QvSprite Icon(Transform parent, string sprite, float size, string bundle = Common) =>
        Sprite(parent, sprite, 0, 0, size, bundle);

    /// <summary>A button by the key of its text, as wide as that needs.</summary>
    /// <param name="icon">A sign of the common bundle before the text.</param>
    public static TextButton Button(Transform parent, string key, ButtonLook look, string? icon = null)
    {
        var button = FittedButton<TextButton>(parent, key, look, icon);
        button.Fit();
        return button;
    }

    /// <summary>A button with a price beside its text; see <see cref="PriceButton.Set"/>.</summary>
    public static PriceButton PriceButton(Transform parent, string key, ButtonLook look = ButtonLook.Go)
    {
        var button = FittedButton<PriceButton>(parent, key, look, null);
        var price = Group(button.content, "price");
        button.costNode = Node(price);
        button.cost = Cost(price, 0, 0, TextLook.Button, 25);
        button.Fit();
        return button;
    }

    /// <summary>A self-updating countdown; see <see cref="Hexbanner.Countdown"/>.</summary>
    /// <param name="explanation">The text key of a tooltip that tells what happens at the end.</param>
    public static Countdown Countdown(Transform parent, TextLook look, int size = 24, string? explanation = null)
    {
        var (row, _, label) = Row(parent, "clock", 0, 0, look, size);
        return row.AddComponent<Countdown>(it => (it.label, it.explanation) = (label, explanation));
    }

    /// <summary>One line of a card; see <see cref="StatLine.Set(int, int)"/>.</summary>
    public static StatLine StatLine(Transform parent, string icon, string key, float width)
    {
        const float Height = 38;
        var line = Cell(parent, width, Height);
        var sign = Sprite(line, icon, (Height - width) / 2, 0, Height * 0.84f);
        var title = Label(line, TextOf(key), Height + 8 - width / 2, 0, TextLook.Paper, size: 23, TextAnchor.MiddleLeft);
        var value = Label(line, "", width / 2 - 4, 0, TextLook.PaperBold, size: 24, TextAnchor.MiddleRight);
        return line.gameObject.AddComponent<StatLine>(it =>
        {
            it.icon = sign;
            it.title = title;
            it.value = value;
        });
    }

    /// <summary>A progress bar with a text on it. Colours: green, blue, red, gold, violet.</summary>
    public static ProgressBar Progress(Transform parent, string colour, float width)
    {
        var bar = Cell(parent, width, 26);
        var fill = Bar(bar, colour, 0, 0, width);
        var label = Label(bar, "", 0, 0, TextLook.Button, size: 18);
        return bar.gameObject.AddComponent<ProgressBar>(it => (it.fill, it.label) = (fill, label));
    }

    /// <summary>The size of a picture in a frame that has its own background, in parts of the frame.</summary>
    public const float FramedShare = 0.84f;

    /// <summary>Adds a frame in the colour of a rarity behind a picture, or none for null.</summary>
    public static void RarityFrame(Transform parent, int? rarity, float x, float y, float size)
    {
        if (rarity is { } colour)
            Sprite(parent, "slot_" + colour, x, y, size);
    }

    /// <summary>A tile for a creature, an item, a spell or a resource; see <see cref="ThingTile"/>.</summary>
    public static ThingTile Tile(Transform parent, float size = 96)
    {
        var at = Group(parent, "tile");
        var frame = Sprite(at, "slot_empty", 0, 0, size);
        var picture = Sprite(at, "", 0, 1);
        var ring = Selection(at, 0, 0, size + 4, size + 4);
        ring.startOpacity = 0;
        var plate = Badge(at, size / 2 - 10, 12 - size / 2, ground: "plate_count");
        var stars = Sprite(at, "star_5", 0, -size / 2 - 14, size * 0.9f);
        stars.startOpacity = 0;
        var caption = Label(at, "", 0, -size / 2 - 8, TextLook.PaperBold, size: 20, TextAnchor.UpperCenter, size * 1.25f);
        var button = TapArea(at, 0, 0, size, size);
        button.IsEnabled = false;
        return at.gameObject.AddComponent<ThingTile>(it =>
        {
            it.frame = frame;
            it.picture = picture;
            it.ring = ring;
            it.plate = plate;
            it.starRow = stars;
            it.caption = caption;
            it.button = button;
            it.size = size;
        });
    }

    /// <summary>A list on a paper panel; see <see cref="DataList.Fill"/>.</summary>
    public static DataList List(Transform parent, float width, float height, int columns = 1, float gap = 8)
    {
        const float Mark = 10;
        const float Margin = 12;
        var at = Cell(parent, width, height);
        Sheet(at, 0, 0, width, height);
        var scroll = Scroll(at, -Mark / 2, 0, width - 2 * Margin - Mark, height - 2 * Margin, 0);
        var rows = (columns == 1 ? Column(scroll.content, gap) : Grid(scroll.content, columns, gap)).gameObject;
        var mark = Stretched(at, "scroll_mark", width / 2 - Margin, 0, Mark, height);
        return at.gameObject.AddComponent<DataList>(
            it => (it.scroll, it.rows, it.mark) = (scroll, rows.GetComponent<LayoutGroup>()!, mark));
    }

    /// <summary>A framed part of a background image; see <see cref="Landscape.Show"/>.</summary>
    public static Landscape Landscape(Transform parent, float width, float height)
    {
        var at = Cell(parent, width, height);
        var picture = Group(at, "view").gameObject.AddComponent<QvBackgroundArea>(
            it => (it.size, it.opacityController) = (new Vector2(width - 6, height - 6), NodeAbove(parent)));
        Stretched(at, "picture_frame", 0, 0, width, height);
        return at.gameObject.AddComponent<Landscape>(it => it.picture = picture);
    }

    /// <summary>A creature or a hero; see <see cref="FigureView"/>.</summary>
    /// <param name="height">Of a man without his hat.</param>
    /// <param name="widest">Larger ones are scaled down; 0 for any width.</param>
    public static FigureView Figure(Transform parent, float height, float widest = 0)
    {
        const float Man = 170;
        var player = Clip(parent, 0, 0, height / Man);
        return player.gameObject.AddComponent<FigureView>(it => (it.player, it.widest) = (player, widest));
    }

    /// <summary>The background effect for good news; see <see cref="Hexbanner.Celebration"/>.</summary>
    public static Celebration Celebration(Transform parent, float size = 1100)
    {
        const string Bundle = "Celebration";
        const int Sparks = 18;
        var at = Group(parent, "celebration");
        var halo = Sprite(at, "halo", 0, 0, size * 0.75f, Bundle);
        var rays = Sprite(at, "rays", 0, 0, size, Bundle);
        var sparks = new QvSprite[Sparks];
        for (var i = 0; i < Sparks; i++)
            sparks[i] = Sprite(at, "spark", 0, 0, bundle: Bundle);
        foreach (var light in sparks.Append(halo).Append(rays))
            light.startOpacity = 0;
        return at.gameObject.AddComponent<Celebration>(
            it =>
            {
                it.halo = halo;
                it.rays = rays;
                it.sparks = sparks;
                it.size = size;
            });
    }

    private static T FittedButton<T>(Transform parent, string key, ButtonLook look, string? icon)
        where T : TextButton, new()
    {
        var width = look == ButtonLook.Main ? NarrowestMainButton : NarrowestButton;
        var face = Stretched(parent, "button" + (int)look, 0, 0, width, ButtonHeight);
        var button = MakeButton<T>(face, Centered(width, ButtonHeight));
        var shifted = Group(face.transform, "content", 0, 3);
        button.content = Row(shifted, 8);
        if (icon is not null)
            Icon(button.content, icon, ButtonHeight * 0.6f);
        button.label = Text(button.content, key, TextLook.Button, 25);
        button.smallestWidth = width;
        MoveWithFace(button, shifted, button.label);
        return button;
    }

    private static string TextOf(string key) => key == "" ? "" : Localization.GetMessage(key);
}
