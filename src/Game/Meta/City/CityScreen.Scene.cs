/*
 * Builds the city's objects and fills the screen's fields with their buttons, plates, marks and
 * effects. Build creates the scenery and cameras, then runs the Add methods on the new CityScreen
 * in a fixed order, since some use what earlier ones made. Tap handlers for the buildings are
 * attached later by the entry routine, and which twin of a closable building shows is settled by
 * ConfigureBuildings. Texts go through Name, and TextKeys lists keys that are composed at run
 * time.
 */
namespace Hexbanner;

// Creates the scene, and turns the buildings into buttons.
public sealed partial class CityScreen
{
    /// <summary>X that must be visible at first, also on narrow screens: the right edge of the gate.</summary>
    private const float GateEdge = 660;

    /// <summary>Plates of the buildings that look the same before and after they open.</summary>
    public NamePlate forgePlate, marketPlate, duelsPlate;

    /// <summary>
    /// Created in AddStones; AddPass, ConfigureBuildings and WirePeople add their explanations to
    /// it.
    /// </summary>
    public ButtonHints hints;

    /// <summary>
    /// Depth at which the entry routine places the top bars and the offer bar.
    /// </summary>
    private const float BarsZ = 30;
    private const float ScreenZ = 60;

    [Scene("main")]
    private static void Build()
    {
        var root = new GameObject("City");
        var scenery = new CityScenery(Kit.Group(root.transform, "scenery"));
        AddCameras(root.transform, scenery.size);
        root.AddComponent<CityScreen>(it =>
        {
            it.AddPeople(scenery);
            it.AddOpenBuildings(scenery);
            it.AddClosableBuildings(scenery);
            // Must precede AddPass, which already needs the hints created here.
            it.AddStones(scenery);
            it.AddPass(scenery);
            it.AddMarks(scenery);
            // Serves the cancel trigger set below; WireBuildings gives it the question whether to
            // leave.
            it.fakeButton = Kit.TapArea(root.transform, 0, 0, 0, 0);
            it.fakeButton.TriggerOnCancel = true;
            // Holds the template for now. The entry routine instantiates it and stores the
            // instance in the same field.
            it.topBars = Templates.Load<TopBars>("Ui/TopBars")!;
        });
        // Comes after the buildings were added, so that they are in the scenery when it gets the
        // layer the scrolling camera draws.
        CityScenery.SetLayer(scenery.root);
        var screen = Kit.Group(root.transform, "Screen", z: ScreenZ);
        screen.gameObject.AddComponent<ScreenButtons>();
        RaidbossNotificator.Add(Kit.Corner(screen, "clan", -452, -322, QvAnchorHorizontal.Left, QvAnchorVertical.Bottom), 88);
        AccumulativeChestNotificator.Add(Kit.Corner(screen, "savings", 464, 162, QvAnchorHorizontal.Right, QvAnchorVertical.Top));
    }

    /// <summary>Creates a scrolling camera for the city, and a fixed one for bars and popups.</summary>
    private static void AddCameras(Transform at, Vector2 size)
    {
        var scrolling = Kit.Group(at, "CityCamera", z: -100).gameObject.AddComponent<Camera>(
            it =>
            {
                it.depth = -1;
                // Selects a single layer by its bit, and the fixed camera below takes the
                // complement. For layer 8 the masks would be 256 and everything but 256, so no
                // layer is drawn twice or left out.
                it.cullingMask = 1 << CityScreenView.Layer;
                it.background = Color.black;
            });
        scrolling.gameObject.AddComponent<CityScreenView>(
            it =>
            {
                it.cityCamera = scrolling;
                it.size = size;
                it.rightEdge = GateEdge;
            });
        Kit.Group(at, "Camera", z: -100).gameObject.AddComponent<Camera>(
            it => (it.isMain, it.cullingMask) = (true, ~(1 << CityScreenView.Layer)));
    }

    private void AddOpenBuildings(CityScenery scenery)
    {
        (adventuresButton, _, _) = scenery.AddBuilding("gate", Name("Gate"));
        (heroButton, _, var forge) = scenery.AddBuilding("forge", Name("Forge"));
        (armyButton, _, var market) = scenery.AddBuilding("shop", Name("Market"));
        (duelsButton, _, var arena) = scenery.AddBuilding("arena", Name("Arena"));
        // The plate can be null, as the stones are added without a name; these three buildings
        // have one.
        forgePlate = forge!;
        marketPlate = market!;
        duelsPlate = arena!;
        // armyButton is the market, so its indicator sits on the market's plate.
        armyIndicator = marketPlate.news;
        duelIndicator = duelsPlate.news;
    }

    private void AddClosableBuildings(CityScenery scenery)
    {
        // Each of these buildings is added twice, open and as a "_stone" twin, with a button and
        // an opacity node of its own. ShowOpen later picks one of the two.
        var (library, tavern, clans) = (Name("Library"), Name("Tavern"), Name("Clans"));
        (spellsButton, spellOpacity, var spells) = scenery.AddBuilding("library", library);
        (spellsStoneButton, spellStoneOpacity, _) = scenery.AddBuilding("library_stone", library);
        (tavernButton, tavernOpacity, _) = scenery.AddBuilding("tavern", tavern);
        (tavernStoneButton, tavernStoneOpacity, _) = scenery.AddBuilding("tavern_stone", tavern);
        (clansButton, clansOpacity, var clan) = scenery.AddBuilding("clan", clans);
        (clansStoneButton, clansStoneOpacity, _) = scenery.AddBuilding("clan_stone", clans);
        (tasksButton, tasksOpacity, var fair) = scenery.AddBuilding("tasks", NoEvent);
        (tasksStoneButton, tasksStoneOpacity, _) = scenery.AddBuilding("tasks_stone", Name("Fair"));
        // The indicators come from the open twins, so they disappear from use while a building is
        // closed.
        spellIndicator = spells!.news;
        clanIndicator = clan!.news;
        eventmainIndicator = fair!.news;
        // The label starts as NoEvent and is overwritten by ShowEventTitle; the fair's stone twin
        // keeps its fixed name.
        eventTitle = fair.label;
    }

    private void AddStones(CityScenery scenery)
    {
        // The null stands for the missing name, so only the button is kept.
        stoneDuelsButton = scenery.AddBuilding("stone_duels", null).button;
        stoneArenaButton = scenery.AddBuilding("stone_arena", null).button;
        stoneHuntButton = scenery.AddBuilding("stone_hunt", null).button;
        stoneCoopButton = scenery.AddBuilding("stone_coop", null).button;
        // The stones are too small for name plates, so they have tooltips.
        hints = scenery.AddHints();
        Explain(stoneDuelsButton, "StoneDuels");
        Explain(stoneArenaButton, "StoneArena");
        Explain(stoneHuntButton, "StoneHunt");
        Explain(stoneCoopButton, "StoneCoop");
        // Its name plate shows the event.
        hints.Explain(tasksButton, static () => new Hint(
            Name("Fair"), cache.eventMainAvailable ? Name("FairText") : Localization.GetMessage("CityScreen.EventNote")));

        // One key gives title and text: "StoneHunt" leads to "CityScreen.StoneHunt" and
        // "CityScreen.StoneHuntText". Both are looked up when the hint is made.
        void Explain(QvButtonBase stone, string key) => hints.Explain(stone, () => new Hint(Name(key), Name(key + "Text")));
    }

    /// <summary>The ship that opens the battle pass; hidden while there is none.</summary>
    private void AddPass(CityScenery scenery)
    {
        (battlepassButton, _, var plate) = scenery.AddBuilding("ship", "");
        // The ship is added with an empty name because the countdown takes over its label.
        battlepassTimer = battlepassButton.gameObject.AddComponent<Countdown>(it => it.label = plate!.label);
        battlepassIndicator = plate!.news;
        // The button's parent is switched, so that whatever else hangs under it disappears with
        // the button.
        battlepassObject = battlepassButton.transform.parent!.gameObject;
        battlepassButton.gameObject.AddComponent<Bobbing>();
        battlepassEffect = scenery.AddSparks("ship", 1.3f, new Vector2(0, 90));
        battlepassObject.SetActive(false);
        // Its name plate shows the remaining time.
        hints.Explain(battlepassButton, static () => new Hint(
            Localization.GetMessage("Battlepass.Title"), Localization.GetMessage("Battlepass.Hint1")));
    }

    private void AddMarks(CityScenery scenery)
    {
        (stoneDuelsStatus, stoneDuelsStatus2) = (scenery.AddMark("stone_duels", "chest_res_average"), scenery.AddMark("stone_duels", Clock));
        (stoneArenaStatus, stoneArenaStatus2) = (scenery.AddMark("stone_arena", "magic_ball"), scenery.AddMark("stone_arena", Clock));
        (stoneHuntStatus, stoneHuntStatus2) = (scenery.AddMark("stone_hunt", "paw_gold"), scenery.AddMark("stone_hunt", Clock));
        (stoneCoopStatus, stoneCoopStatus2) = (scenery.AddMark("stone_coop", "coin"), scenery.AddMark("stone_coop", Clock));
        // Hidden through its opacity when the hunt popup has loaded.
        stoneHuntDiamond = scenery.AddMark("stone_hunt", "diamond", 20, new Vector2(16, -16));

        // Sparks are switched with SetActive, unlike the marks above, which use opacity.
        chestDuelEffect = scenery.AddSparks("stone_duels", ChestSparks, default);
        chestArenaEffect = scenery.AddSparks("stone_arena", ChestSparks, default);
        chestHuntEffect = scenery.AddSparks("stone_hunt", ChestSparks, default);
    }

    /// <summary>
    /// Prefixes the key: "Forge" becomes "CityScreen.Forge".
    /// </summary>
    private static string Name(string building) => Localization.GetMessage("CityScreen." + building);

    /// <summary>
    /// Names passed to Name are joined to the prefix at run time, so a search for the full key
    /// finds no literal. A new building's name belongs in this list too.
    /// </summary>
    [TextKeys]
    private static IEnumerable<string> TextKeys() =>
        from building in (string[])["Gate", "Forge", "Market", "Arena", "Library", "Tavern", "Clans", "Fair", "FairText", .. StoneNames()]
        select "CityScreen." + building;

    /// <summary>
    /// Combines four stones with two endings into eight names, from "StoneDuels" and
    /// "StoneDuelsText" to "StoneCoopText". They must match the keys that AddStones passes to
    /// Explain.
    /// </summary>
    private static IEnumerable<string> StoneNames() =>
        from stone in (string[])["Duels", "Arena", "Hunt", "Coop"] from part in (string[])["", "Text"] select $"Stone{stone}{part}";
}
