/*
 * Builds the hero sheet in code and offers two example scenes for it. Fill creates what different
 * hero sheets share: the window, the stage with figure and slots, and the attribute card.
 * OwnTemplate then adds the blessing panel and the preset buttons to that card. The created parts
 * are stored in fields, which the configuring code expects to be filled.
 */
namespace Hexbanner;

public partial class HeroPopup
{
    private const float Height = 480;
    private const float StageWidth = 440;
    private const float CardWidth = 460;
    private const float SlotSize = 92;

    /// <summary>
    /// One row is created for each entry, in this order.
    /// </summary>
    private static readonly PlayerAttribute[] shownAttributes =
    [
        PlayerAttribute.LeadershipBase, PlayerAttribute.LeadershipWarriors, PlayerAttribute.LeadershipDefenders,
        PlayerAttribute.LeadershipArchers, PlayerAttribute.LeadershipMages,
    ];

    [Template("Popups/HeroPopup")]
    private static HeroPopup OwnTemplate() => Kit.Popup<HeroPopup>((it, at) =>
    {
        // Has to come first, as it creates the card to which the blessing and the presets are
        // added.
        Fill(it, at, out var card, out _);
        AddBlessing(it, card);
        // The icon's parent is the blessing cell, so AddBlessing must have run. The button lands
        // near the right edge, at 460 / 2 - 46 = 184.
        it.blessButton = Kit.PictureButton(it.iconBless.transform.parent!, "button_plus", CardWidth / 2 - 46, 0, 60);
        Kit.Text(card, "HeroPopup.Outfits", TextLook.PaperNote, 21);
        var outfits = Kit.Row(card, gap: 10);
        // The captions count from 1, while the Index that OnConfigure gives the buttons counts
        // from 0.
        it.extraEquip = [.. Enumerable.Range(1, Player.EquipPresetCount).Select(number =>
            Kit.Button(outfits, number.ToString(), 0, 0, 104, 56, ButtonLook.Info, "shield"))];
    });

    /// <summary>Creates the hero with his equipment slots at the left, and his attributes at the right.</summary>
    protected static void Fill(HeroPopup it, Transform at, out Transform card, out Transform actions)
    {
        var window = Kit.Window(at, "", WindowStyle.Paper, 980);
        it.okButton = window.close;
        it.heroNameLabel = window.title;
        // Handed out so that a caller can add buttons of its own; OwnTemplate discards it.
        actions = window.actions;
        var halves = Kit.Row(window.content, gap: 20);
        AddStage(it, Kit.Cell(halves, StageWidth, Height));
        card = Kit.Column(halves, gap: 12);
        var lines = Kit.Cell(card, CardWidth, 226);
        Kit.Inset(lines, 0, 0, CardWidth, 226);
        var column = Kit.Column(lines, gap: 4);
        it._attrs = [.. shownAttributes.Select(attribute => HeroPopupAttribute.Add(column, attribute, CardWidth - 30))];
        it._tooltipPrototype = Templates.Load<Tooltip>("Popups/Tooltip")!;
    }

    private static void AddStage(HeroPopup it, Transform at)
    {
        // 440 / 2 - 92 / 2 - 22 = 152, which leaves a margin of 22 between slot and stage edge.
        const float Side = StageWidth / 2 - SlotSize / 2 - 22;
        Kit.Stretched(at, "stage_blue", 0, 0, StageWidth, Height);
        it.hero = Kit.Figure(at, 240, widest: 200).At(0, -124);
        // Takes its length from Tables.ItemSlots, because OnConfigure pairs both arrays by index.
        it._slots = new HeroPopupSlot[Tables.ItemSlots.Length];
        // Even slots go left and odd ones right, and the integer division i / 2 gives the row.
        // Slots 0 and 1 stand at height 172, slots 2 and 3 at 58, slots 4 and 5 at -56.
        for (var i = 0; i < it._slots.Length; i++)
            it._slots[i] = HeroPopupSlot.Add(at, i % 2 == 0 ? -Side : Side, 172 - i / 2 * 114, SlotSize);
        it.clanNameLabel = Kit.Label(at, "", 0, -150, TextLook.Title, 25);
        FitText.Add(it.clanNameLabel, StageWidth - 40);
        it.xp = Kit.Progress(at, "blue", 280).At(14, -200);
        Kit.Sprite(at, "xp", -134, -198, 64);
        it.level = Kit.Label(at, "", -134, -200, TextLook.Button, 23);
    }

    protected static void AddBlessing(HeroPopup it, Transform card)
    {
        const float CardHeight = 84;
        var at = Kit.Cell(card, CardWidth, CardHeight);
        Kit.Inset(at, 0, 0, CardWidth, CardHeight);
        it.iconBless = Kit.Sprite(at, "blessing_gold_icon_light", 50 - CardWidth / 2, 0, 78, "Shop");
        it.blessLevel = Kit.Label(at, "", 50 - CardWidth / 2, 0, TextLook.PaperBold, 25);
        // The time group and the invitation below occupy the same area; RefreshPremium makes just
        // one of them visible.
        var time = Kit.Group(at, "time", 20, 0);
        it.timeNode = Kit.Node(time);
        it.timePremium = Kit.Countdown(time, TextLook.PaperBold);
        it.getPremium = Kit.Text(at, "HeroPopup.GetPremium", TextLook.Paper, 23, wrapWidth: CardWidth - 210).At(10, 0);
    }

    [Example("hero")]
    private static void Show()
    {
        ExampleGround.Show();
        var player = Player.current;
        SampleGame.Open(player, level: 24);
        // Row 23 holds the start of level 24, as rows count from 0. Subtracting the present points
        // brings the total to 40,000 above that start, so the bar is partly filled.
        player.AddXP(Tables.Levels[23].XP + 40_000 - player.xp);
        player.blessing.AddTime(3 * 24 * 3600);
        // The name's length gives varied yet repeatable values: "WeaponBow" has 9 letters and
        // yields 1, "ArmorBronze" has 11 and yields 3.
        foreach (var name in (string[])["WeaponBow", "ArmorBronze", "BeltRope", "BootsGold", "AmuletArcher", "Ring"])
            SampleGame.Wear(player, name, name.Length % 4);
        Spawn();
    }

    [Example("hero-beginner")]
    private static void ShowBeginner()
    {
        ExampleGround.Show();
        SampleGame.Begin(Player.current, CreatureFaction.Northern);
        Spawn();
    }
}
