/*
 * Assembles the pieces of each bar and hands them to the component that shows the value. Private
 * helpers build the shared shapes: BuyPill for gold and diamonds, LevelBar for experience and
 * blessings, and Row for prices and countdowns. The rune and rating bars get a group with its own
 * opacity node instead, because they can hide.
 */
namespace Hexbanner;

/// <summary>Bars that show the player's balances and update themselves. All have the same height.</summary>
public static partial class Kit
{
    public static PlayerGoldBar GoldBar(Transform parent, float x, float y, float width = 152)
    {
        var (amount, buy) = BuyPill(parent, "coin", x, y, width);
        // The bar sits on the object of the amount, while the plus button hangs on the parent.
        // Moving or destroying the returned bar's object therefore doesn't take the button along.
        return amount.gameObject.AddComponent<PlayerGoldBar>(it => (it.amountText, it.button) = (amount, buy));
    }

    public static PlayerDiamondsBar DiamondsBar(Transform parent, float x, float y, float width = 132)
    {
        var (amount, buy) = BuyPill(parent, "diamond", x, y, width);
        return amount.gameObject.AddComponent<PlayerDiamondsBar>(it => (it.amountText, it.button) = (amount, buy));
    }

    /// <param name="row">What moves when the bar hides; it takes a place of 90.</param>
    public static PlayerRunesBar RunesBar(Transform row, float x, float y)
    {
        var group = Group(row, "runes", x, y);
        // The node is added before the tap area, because TapArea looks up its opacity controller
        // through NodeAbove at the moment it is created.
        var node = Node(group);
        var amount = MoneyPill(group, "mana", 0, 0, 84, 32, 19);
        var buy = TapArea(group, 0, 0, 84, 44);
        return group.gameObject.AddComponent<PlayerRunesBar>(it =>
        {
            it.opacityController = node;
            it.amountText = amount;
            it.button = buy;
            it.container = row;
        });
    }

    /// <param name="row">What moves when the bar hides; it takes a place of 120.</param>
    public static PlayerRatingBar RatingBar(Transform row, float x, float y)
    {
        var group = Group(row, "rating", x, y);
        var node = Node(group);
        // There is no tap area as in the runes bar, so the rating is only displayed.
        var amount = MoneyPill(group, "medal", 0, 0, 106, 42);
        return group.gameObject.AddComponent<PlayerRatingBar>(it =>
        {
            it.opacityController = node;
            it.amountText = amount;
            it.container = row;
        });
    }

    /// <summary>The level on a star, with a progress bar to the right of it.</summary>
    public static PlayerXPBar ExperienceBar(Transform parent, float x, float y, float width = 180)
    {
        var (level, points, fill) = LevelBar(parent, "xp", "blue", x, y, width);
        return fill.gameObject.AddComponent<PlayerXPBar>(
            it =>
            {
                it.levelText = level;
                it.xpText = points;
                it.xpFill = fill;
            });
    }

    public static PlayerBlessBar BlessBar(Transform parent, float x, float y, float width = 180)
    {
        var (level, points, fill) = LevelBar(parent, "blessing", "gold", x, y, width);
        return fill.gameObject.AddComponent<PlayerBlessBar>(
            it =>
            {
                // PlayerBlessBar has the same field names as PlayerXPBar; here xpText and xpFill
                // hold the points and the fill of the blessing bar.
                it.levelText = level;
                it.xpText = points;
                it.xpFill = fill;
            });
    }

    /// <summary>A price; the row is centred at x.</summary>
    public static CostGroup Cost(Transform parent, float x, float y, TextLook look, int size = 26)
    {
        var (row, icon, label) = Row(parent, "coin", x, y, look, size);
        return row.AddComponent<CostGroup>(it => (it.icon, it.label) = (icon, label));
    }

    /// <summary>A countdown; the row is centred at x.</summary>
    public static TimerGroup Timer(Transform parent, float x, float y, TextLook look, int size = 26)
    {
        // TimerGroup only needs the label, so the clock is dropped from the result and keeps its
        // picture; Cost hands its icon over as well.
        var (row, _, label) = Row(parent, "clock", x, y, look, size);
        return row.AddComponent<TimerGroup>(it => it.label = label);
    }

    /// <summary>A balance whose whole area, including the plus, opens a shop.</summary>
    private static (QvTextMesh amount, QvButtonBase buy) BuyPill(
        Transform parent, string icon, float x, float y, float width)
    {
        var amount = MoneyPill(parent, icon, x, y, width, margin: 34);
        var buy = PictureButton(parent, "button_plus", x + width / 2 - 12, y);
        // The area is relative to the button, whose centre lies 12 inside the right end of the
        // pill. With a width of 152 it reaches from -132 to 24, which is from -68 to 88 around the
        // middle of the pill, so a tap on the amount counts as a tap on the plus.
        buy.TouchArea = new Rect(20 - width, -24, width + 4, 48);
        return (amount, buy);
    }

    private static (QvTextMesh level, QvTextMesh points, QvCroppedSprite fill) LevelBar(
        Transform parent, string icon, string colour, float x, float y, float width)
    {
        var fill = Bar(parent, colour, x, y, width);
        // The icon is 60 wide and centred on the left end, so it covers 30 of the bar. Moving the
        // points 14 to the right puts them near the middle of the rest.
        var points = Label(parent, "", x + 14, y, TextLook.Button, size: 17);
        Sprite(parent, icon, x - width / 2, y + 2, size: 60);
        // The level has the same x as the icon, 2 lower, so it reads as a number on it.
        return (Label(parent, "", x - width / 2, y, TextLook.Button, size: 22), points, fill);
    }

    private static (GameObject row, QvSprite icon, QvTextMesh label) Row(
        Transform parent, string picture, float x, float y, TextLook look, int size)
    {
        var row = Group(parent, picture, x, y);
        var icon = Sprite(row, picture, -size, 0, size * 1.3f);
        var label = Label(row, "0", 0, 0, look, size, TextAnchor.MiddleLeft);
        // The positions above are only a start: the label's width changes with its text, so fixed
        // offsets couldn't keep the row centred at x. The layout component does that.
        row.gameObject.AddComponent<QvAutoHorizontalLayout>();
        return (row.gameObject, icon, label);
    }
}
