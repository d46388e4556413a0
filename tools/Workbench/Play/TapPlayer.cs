namespace Hexbanner.Workbench;

/// <summary>
/// A scripted player who plays battles by taps on what the screen shows: first the spell book and the abilities of the stack,
/// then a highlighted enemy, a highlighted tile near one, or the defence button. In a tutorial he follows its bubbles.
/// </summary>
public class TapPlayer
{
    private const int HoldFrames = 3;
    private const int RestFrames = 12;

    /// <summary>Frames between two searches for a button, which are slow.</summary>
    private const int FramesBetweenLooks = 4;

    private int frame;
    private int framesUntilLook;
    private Vector2 finger;

    /// <summary>The buttons that were tapped in this turn.</summary>
    private readonly List<QvButtonBase> tried = [];
    private (int round, CreatureStack? stack) turn;
    private int spells;

    /// <summary>How often the hero was sent to each map node.</summary>
    private readonly Dictionary<string, int> visits = [];

    /// <summary>The number of taps so far.</summary>
    public int taps { get; private set; }

    /// <summary>The faction that is chosen for a new game.</summary>
    public CreatureFaction faction { get; init; } = CreatureFaction.Knights;

    /// <summary>Call this before every frame.</summary>
    public void Step()
    {
        if (frame == 0)
        {
            if (--framesUntilLook > 0)
                return;
            if (FindTarget() is not { } target)
            {
                framesUntilLook = FramesBetweenLooks;
                return;
            }
            finger = target;
            taps++;
            InputFeed.TouchDown(1, finger);
        }
        else if (frame == HoldFrames)
            InputFeed.TouchUp(1, finger);
        frame = (frame + 1) % (HoldFrames + RestFrames);
    }

    /// <summary>The next tap in pixels; null to wait.</summary>
    protected virtual Vector2? FindTarget()
    {
        var scene = BattleScene.current;
        if (scene == null && PopupBase.popupsCount == 0)
            return FindWayOn();
        if (scene != null && scene.tutorial is { } lesson && IsTaught(lesson, out var hinted))
            return hinted;
        if (PopupBase.popupsCount > 0)
            return FindPopupButton();
        if (scene == null || scene.isOver || !scene.processingPlayerInput || scene.currentPlayer != scene.userPlayer)
            return null;
        if (turn != (scene.currentRound, scene.currentStack))
        {
            turn = (scene.currentRound, scene.currentStack);
            tried.Clear();
        }
        return PixelOf(FindTile(scene) is { } tile ? tile.transform : FindButton(scene).transform);
    }

    /// <summary>Leads from the title screen to the next battle of the campaign. Dialogues come first.</summary>
    protected virtual Vector2? FindWayOn()
    {
        if (EngineObject.FindObjectOfType<ChatBase>() is { } chat)
            return PixelOf(chat.transform);
        return Scenes.current switch
        {
            NewGameScreen.SceneName => PixelOf(FindBanner(NewGameScreen.current).transform),
            "lobby" => PixelOf(FindWayIn(LobbyScreen.current).transform),
            _ when CityScreen.current is { controlsLocked: false } city => PixelOf(city.adventuresButton.transform),
            _ => WorldMap.current is { } map ? FindPlace(map) : null,
        };
    }

    private static QvButtonBase FindWayIn(LobbyScreen lobby) =>
        lobby.panel1.opacity > 0 ? lobby.playAsGuest : lobby.panel2.opacity > 0 ? lobby.play : lobby.continuee;

    /// <summary>The map node with an event that was visited least often.</summary>
    private Vector2? FindPlace(WorldMap map)
    {
        var next = NodeEvent.current is ForkEvent fork ? fork.nodes[^1].node
            : map is { mapControlsEnabled: true, isMoving: false } ? map.nodes.Where(node => node is { isEnabled: true, currentEvent: not null })
                .OrderBy(CountVisits).ThenBy(node => node.distance).FirstOrDefault()
            : null;
        if (next == null)
            return null;
        visits[next.name] = CountVisits(next) + 1;
        map.view.Focus(next.place.X, next.place.Y);
        return PixelOf(next.transform);
    }

    private int CountVisits(Node node) => visits.GetValueOrDefault(node.name);

    private QvButtonBase FindBanner(NewGameScreen screen) => faction switch
    {
        CreatureFaction.Northern => screen.academyButton,
        CreatureFaction.Pirates => screen.piratesButton,
        _ => screen.knightsButton,
    };

    /// <summary>True while the tutorial shows a bubble. The tap goes to the bubble once it is visible.</summary>
    private static bool IsTaught(BattleTutorial lesson, out Vector2? place)
    {
        place = null;
        if (!lesson.isRunning)
        {
            if (EngineObject.FindObjectOfType<Chat>() is { } chat)
                place = PixelOf(chat.transform);
            return place is not null;
        }
        var bubbles = BattleTutorialMessage.all;
        if (bubbles.Exists(bubble => FindTopPopup() is { } popup && popup.transform.position.Z < bubble.transform.position.Z))
            return false;
        if (bubbles.Find(bubble => bubble.isVisible) is { } shown)
            place = PixelOf(shown.transform);
        return bubbles.Count > 0;
    }

    /// <summary>Null while there are buttons that weren't tapped in this turn.</summary>
    private FieldTile? FindTile(BattleScene scene)
    {
        var tiles = new List<FieldTile>();
        foreach (var tile in scene.field)
            tiles.Add(tile);
        if (WaitingForPlayerActionState.instance.currentDecision.type != BattleDecisionType.DefaultAction)
            return tiles.Find(tile => tile.accent is >= FieldTileAccent.Enemy and <= FieldTileAccent.TargetTile);
        return FindUntried(scene.hud) == null
            ? tiles.Find(tile => tile.accent == FieldTileAccent.Enemy) ?? FindWay(scene, tiles)
            : null;
    }

    /// <summary>A selected ability without a target is deselected by a second tap.</summary>
    private QvButtonBase FindButton(BattleScene scene)
    {
        if (WaitingForPlayerActionState.instance.currentDecision.type != BattleDecisionType.DefaultAction)
            return Array.Find<QvButtonBase>(scene.hud.specialButton, button => button is ActionButton { isSelected: true })
                ?? scene.hud.rageButton!;
        if (FindUntried(scene.hud) is not { } button)
            return scene.hud.defenseButton;
        tried.Add(button);
        return button;
    }

    private QvButtonBase? FindUntried(BattleSceneUI ui) =>
        Array.Find<QvButtonBase>([ui.rageButton, .. ui.specialButton], button => button.IsEnabled && !tried.Contains(button));

    private static FieldTile? FindWay(BattleScene scene, List<FieldTile> tiles)
    {
        var enemies = scene.aliveCreatures.FindAll(stack => BattleScene.IsEnemy(scene.actingStack, stack));
        // The last ones may be charmed.
        if (enemies.Count == 0)
            return null;
        return tiles.Where(tile => tile.accent is FieldTileAccent.Move or FieldTileAccent.MoveLast)
            .MinBy(tile => enemies.Min(enemy => scene.GetDistance(tile, enemy.tile)));
    }

    protected virtual Vector2? FindPopupButton()
    {
        var popup = FindTopPopup();
        if (popup == null)
            return null;
        var button = popup switch
        {
            BattleEndPopup end => end.okButton,
            BattleStartPopup start => start.startButton,
            Shop2ChestResultPopup chest =>
                chest.slots.gameObject.GetComponentsInChildren<QvButtonBase>().Find(slot => slot.IsEnabled) ?? chest.button,
            SpellsCastNewPopup book => FindSpell(book),
            _ => null,
        };
        button ??= popup.GetComponentsInChildren<QvButtonBase>().Find(candidate => candidate.TriggerOnCancel);
        return button == null ? null : PixelOf(button.transform);
    }

    protected static Popup? FindTopPopup() =>
        EngineObject.FindObjectsOfType<Popup>().Where(open => open.isAppeared).MinBy(open => open.transform.position.Z);

    /// <summary>Another spell each time.</summary>
    private QvButtonBase? FindSpell(SpellsCastNewPopup book)
    {
        var ready = book.GetComponentsInChildren<SpellsCastNewSlot>().FindAll(slot => slot.button.ShouldReceiveInput
            && slot.spell is { } spell && spell.GetCooldownRounds() == 0 && spell.runeCost <= book.currentRunes);
        return ready.Count > 0 ? ready[spells++ % ready.Count].button : null;
    }

    protected static Vector2 PixelOf(Transform shown) =>
        QvGraphicsCore.FindCameraFor(shown.gameObject)!.WorldToScreen(shown.position);
}
