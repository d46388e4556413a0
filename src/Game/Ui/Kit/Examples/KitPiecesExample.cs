/*
 * Fills a popup whose layout comes from a template and whose content comes from game data.
 * Template nests rows and columns, so it gives sizes and gaps but no coordinates, and keeps the
 * widgets in fields. Show opens a sample game for the current player before it spawns the popup,
 * and OnConfigure writes the values into the widgets.
 */
namespace Hexbanner;

/// <summary>The widgets with automatic layout: tiles, stat lines, prices, and a list filled from data.</summary>
internal sealed class KitPiecesExample : Popup
{
    public QvButtonBase close;
    public ThingTile creature;
    public ThingTile item;
    public ThingTile spell;
    public ThingTile resource;
    public ThingTile locked;
    public StatLine damage;
    public StatLine health;
    public ProgressBar experience;
    public Countdown timeLeft;
    public DataList list;
    public TextButton later;
    public PriceButton buy;

    [Template("Popups/KitPiecesExample")]
    private static KitPiecesExample Template() => Kit.Popup<KitPiecesExample>((it, at) =>
    {
        var window = Kit.Window(at, "KitExample.Title", WindowStyle.Shop, 900);
        it.close = window.close;

        var tiles = Kit.Row(window.content, gap: 26);
        it.creature = Kit.Tile(tiles);
        it.item = Kit.Tile(tiles);
        it.spell = Kit.Tile(tiles);
        it.resource = Kit.Tile(tiles);
        it.locked = Kit.Tile(tiles);

        // The stat lines take 300, the gap 30 and the list 480, together 810 of the window's 900.
        // Widening one of them has to stay within the rest.
        var halves = Kit.Row(window.content, gap: 30);
        var card = Kit.Column(halves, gap: 4);
        it.damage = Kit.StatLine(card, "attr_damage", "KitExample.Damage", 300);
        it.health = Kit.StatLine(card, "heart", "KitExample.Health", 300);
        it.experience = Kit.Progress(card, "blue", 300);
        it.timeLeft = Kit.Countdown(card, TextLook.PaperBold);
        it.list = Kit.List(halves, 480, 220);

        it.later = Kit.Button(window.actions, "KitExample.Later", ButtonLook.Plain);
        // The button only gets its caption here; the cost of 350 diamonds is set in OnConfigure.
        it.buy = Kit.PriceButton(window.actions, "KitExample.Hire");
    });

    [Example("kit-pieces")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        Spawn(Prototype<KitPiecesExample>());
    }

    protected override void OnConfigure()
    {
        // The later and buy buttons share the handler of the close button, so a tap on the price
        // does the same as a tap on the cross.
        close.Tap = later.Tap = buy.Tap = CloseHandler;
        ShowTiles();
        // One value has a positive change and the next a negative one, so that both can be
        // compared.
        damage.Set(24, change: 3);
        health.Set(310, change: -20);
        experience.Set(620, 1000);
        // The countdown is given a moment in UTC, not a duration, so the 90 minutes are added to
        // the current time here.
        timeLeft.Until(Clock.utcNow.AddMinutes(90));
        // AddRow builds the content of an entry for a creature of level 2, so the number of rows
        // follows the game data.
        list.Fill(CreatureMetadata.GetAllByLevel(2), AddRow);
        buy.Set(new GameCost(GameCurrency.Diamonds, 350));
    }

    private void ShowTiles()
    {
        creature.Show(CreatureMetadata.Find("Titan")!, 12);
        creature.title = CreatureMetadata.Find("Titan")!.title;
        item.Show(QvSpriteBundle.Load("Items"), "WeaponGold", 4);
        spell.Show(Spell.Find("Fire.Rain")!, level: 3);
        resource.Show(Tables.ItemResources[5], 240);
        resource.isSelected = true;
        locked.Lock();
    }

    /// <summary>
    /// Builds a row with a small tile and two lines of text under the given entry. It is static and
    /// uses nothing of the popup, only its arguments.
    /// </summary>
    private static void AddRow(Transform entry, CreatureMetadata creature)
    {
        var row = Kit.Row(entry);
        Kit.Tile(row, 64).Show(creature);
        var texts = Kit.Column(row, gap: 0, TextAlignment.Left);
        // The name comes from the creature's data, so the text is created empty and assigned
        // afterwards, unlike the fixed text below it.
        Kit.Text(texts, "", TextLook.PaperBold).text = creature.title;
        Kit.Text(texts, "KitExample.Dozen", TextLook.PaperNote, 20);
    }
}
