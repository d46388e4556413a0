namespace Hexbanner;

/// <summary>The common layout of offer popups: a character, the goods and the countdown.</summary>
public sealed class OfferStage : Component
{
    private const float Width = 280, Height = 400, GoodsWidth = 610;

    public WindowFrame window;
    public Landscape ground;
    public FigureView figure;

    /// <summary>The line that recommends the offer.</summary>
    public QvTextMesh title;

    /// <summary>The column for the goods, below the title.</summary>
    public Transform goods;

    public Countdown timer;

    public static OfferStage Add(Transform parent)
    {
        var window = Kit.Window(parent, "BundleOfferPopup.SpecialOffer", WindowStyle.Shop, 960);
        var halves = Kit.Row(window.content, gap: 18);
        var view = Kit.Cell(halves, Width, Height);
        var ground = Kit.Landscape(view, Width, Height);
        var figure = Kit.Figure(view, 230, widest: Width - 20).At(0, -150);
        var goods = Kit.Column(Kit.Cell(halves, GoodsWidth, Height), gap: 12);
        var title = Kit.Text(goods, "", TextLook.PaperTitle, 30, wrapWidth: GoodsWidth - 20);
        var timer = Kit.Countdown(Kit.Cell(window.actions, 170, 44), TextLook.PaperBold, 24, "Countdown.Offer");
        return window.gameObject.AddComponent<OfferStage>(it =>
        {
            it.window = window;
            it.ground = ground;
            it.figure = figure;
            it.title = title;
            it.goods = goods;
            it.timer = timer;
        });
    }

    /// <param name="hero">The class name of the character's skin.</param>
    public void Show(string backdrop, string hero)
    {
        ground.Show(backdrop);
        if (SkinMetadata.Find(hero) is { } skin)
            figure.Show(skin);
        figure.Cheer();
    }

    /// <summary>Shows how long the offer lasts.</summary>
    public void Follow(Offer? offer, Action ended) => timer.Follow(() => offer?.secondsLeft ?? 0, ended);
}
