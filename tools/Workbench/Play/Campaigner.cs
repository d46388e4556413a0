namespace Hexbanner.Workbench;

/// <summary>
/// A scripted player who plays the campaign by clicks: he visits new map nodes, improves his squad and his equipment, and
/// after repeated defeats trains in dungeons. The AI plays his battles, but he casts the spells.
/// </summary>
public sealed partial class Campaigner : TapPlayer
{
    /// <summary>Taps without effect after which a map node is avoided for a while.</summary>
    private const int MaxTaps = 4;

    /// <summary>Taps in a round after which he leaves it to the AI, because no spell has a target.</summary>
    private const int MaxTapsForSpell = 6;

    /// <summary>Defeats at a node after which he trains in dungeons, one battle for each further defeat.</summary>
    private const int MaxDefeats = 3;

    /// <summary>Hours of play on the first day. All other days have less.</summary>
    private static readonly TimeSpan firstEvening = TimeSpan.FromHours(3);
    private static readonly TimeSpan evening = TimeSpan.FromMinutes(75);

    // What a person needs in a round of a battle: to watch the turn of a stack, and to decide for one of his own.
    private static readonly TimeSpan timeOfAnimation = TimeSpan.FromSeconds(2);
    private static readonly TimeSpan timeOfDecision = TimeSpan.FromSeconds(5);

    /// <summary>What he needs for a battle even if it ends in the first rounds.</summary>
    private static readonly TimeSpan shortestBattle = TimeSpan.FromMinutes(2);

    /// <summary>What he needs between two battles to read, to look at his rewards and to compare the next armies.</summary>
    private static readonly TimeSpan timeBetweenBattles = TimeSpan.FromSeconds(30);

    private const int NightsBetweenLooks = 5;

    private static readonly TimeSpan patience = TimeSpan.FromHours(1);
    private static readonly TimeSpan pause = TimeSpan.FromMinutes(5);

    private readonly Dictionary<string, int> tapsOnNode = [];
    private readonly Dictionary<string, int> defeats = [];
    private readonly Dictionary<string, DateTime> avoided = [];
    private readonly HashSet<string> seen = [];
    private int training;
    private DateTime? bedtime;
    private int nights, nightOfLook;
    private bool wantsCity;
    private int levelInCity;
    private BattleScene? counted;
    private int roundOfSpell, tapsBeforeSpell;
    private DateTime battleStart;

    /// <summary>The time without an available battle since the last battle.</summary>
    private TimeSpan wait;

    private static Player player => Player.current;

    /// <summary>What he does in the city besides caring for his army; null to play only the campaign.</summary>
    internal DailyRound? round { get; init; }

    public int battles { get; private set; }

    public int wins { get; private set; }

    /// <summary>The player's level at the first victory at each node.</summary>
    public Dictionary<string, int> victories { get; } = [];

    /// <summary>The node of the last battle.</summary>
    public string place { get; private set; } = "";

    /// <summary>The time without an available battle.</summary>
    public TimeSpan totalWait { get; private set; }

    /// <summary>The longest time without an available battle between two battles.</summary>
    public TimeSpan longestWait { get; private set; }

    /// <summary>The duration of all nights.</summary>
    public TimeSpan timeAsleep { get; private set; }

    /// <summary>Whether the game is closed every other night: see <see cref="closedUntil"/>.</summary>
    public bool closesGame { get; init; }

    /// <summary>Set when the caller has to close the game and to restart it at this time.</summary>
    public DateTime? closedUntil { get; set; }

    protected override Vector2? FindTarget()
    {
        if (BattleScene.current is { } battle)
        {
            if (!battle.isOver)
            {
                if (Flees(battle))
                    return FindExit(battle);
                battle.aiBattleActivated = battle is { tutorial: null or { isOver: true }, userPlayer.isAiBattleSupported: true }
                    && !WantsToCast(battle);
                // In a live battle the others would notice the jump, so it comes at the end.
                if (battle.configuration is not PvpBattleConfiguration)
                    SpendTime(battle, battle.currentRound - 1);
            }
            return round?.FindInBattle(battle) is { } wish ? PixelOf(wish) : base.FindTarget();
        }
        battleStart = Clock.utcNow;
        if (NodeEvent.current is { } here
            && (here is not (BattleEvent or DungeonEvent or ChallengeTreasureEvent) || (here is DungeonEvent dungeon && !IsForAnySquad(dungeon))))
            seen.Add(KeyOf(here));
        if (EngineObject.FindObjectOfType<ChatMessageQuestion>() is { } question)
            return PixelOf(question.GetComponentsInChildren<QvButtonBase>()[0].transform);
        return base.FindTarget();
    }

    /// <summary>Whether he interrupts the AI, which never casts the spells of the player's hero. One is possible in each round.</summary>
    private bool WantsToCast(BattleScene battle)
    {
        if (battle.userPlayer is not { isSpecialButtonAvailable: true } hero
            || !Array.Exists(hero.GetAvailableSpells(), spell => spell.IsAvailable()))
            return false;
        if (roundOfSpell != battle.currentRound)
        {
            roundOfSpell = battle.currentRound;
            tapsBeforeSpell = taps;
        }
        return taps - tapsBeforeSpell < MaxTapsForSpell;
    }

    /// <summary>Updates the statistics after a battle, once.</summary>
    private void CountBattle()
    {
        if (BattleScene.current == counted || BattleScene.current is not { } scene)
            return;
        counted = scene;
        battles++;
        isFleeing = scene == fled;
        if (isFleeing)
            return;
        wait = TimeSpan.Zero;
        SpendTime(scene, scene.currentRound, shortestBattle);
        var isOnMap = scene.configuration is { nodeName.Length: > 0 };
        if (round is not null)
        {
            LeaveFor(timeBetweenBattles);
            round.CountBattle(isOnMap);
        }
        if (!isOnMap)
        {
            wins += BattleResult.win ? 1 : 0;
            return;
        }
        var node = (scene.isAdditionalContent ? "island " : "") + scene.configuration?.nodeName;
        place = node;
        tapsOnNode.Remove(node);
        seen.Add($"{node}.{scene.configuration?.eventName}");
        if (BattleResult.win)
        {
            wins++;
            victories.TryAdd(node, player.level);
            training--;
            defeats.Remove(node);
            return;
        }
        defeats[node] = defeats.GetValueOrDefault(node) + 1;
        training = defeats[node] >= MaxDefeats ? defeats[node] - MaxDefeats + 1 : 0;
        wantsCity = true;
    }

    /// <summary>Skips the time that a person would have needed for so many rounds.</summary>
    private void SpendTime(BattleScene battle, int rounds, TimeSpan least = default)
    {
        if (round is null || battle is not { userPlayer.totalArmy.Count: var own, cpuPlayer.totalArmy.Count: var others })
            return;
        var needed = rounds * (own * timeOfDecision + (own + others) * timeOfAnimation);
        if ((needed > least ? needed : least) - (Clock.utcNow - battleStart) is { Ticks: > 0 } rest)
            LeaveFor(rest);
    }

    protected override Vector2? FindWayOn()
    {
        if (CityScreen.current is { controlsLocked: false } city)
        {
            var door = FindErrand(city);
            return PixelOf(door == city.adventuresButton ? round?.FindNext(city) ?? door : door);
        }
        ForgetErrands();
        if (round?.FindWay() is { } way)
            return PixelOf(way);
        bedtime ??= Clock.utcNow + firstEvening;
        if (WorldMap.current is not { mapControlsEnabled: true, isMoving: false } map || EngineObject.FindObjectOfType<ChatBase>() != null
            || NodeEvent.current is ForkEvent)
            return base.FindWayOn();
        if (Clock.utcNow > bedtime)
            Sleep();
        if (!isFleeing && (wantsCity || levelInCity < player.level || round is { isDue: true }))
            return PixelOf(EngineObject.FindObjectOfType<AdventureHud>()!.cityButton.transform);
        if ((FindResting(map) ?? FindNode(map)) is not { } next)
        {
            if (round is { hasContest: true })
            {
                round.isBored = true;
                return PixelOf(EngineObject.FindObjectOfType<AdventureHud>()!.cityButton.transform);
            }
            Rest();
            return null;
        }
        var taps = tapsOnNode[next.name] = tapsOnNode.GetValueOrDefault(next.name) + 1;
        if (taps == MaxTaps)
        {
            tapsOnNode.Remove(next.name);
            avoided[next.name] = Clock.utcNow + patience;
        }
        map.view.Focus(next.place.X, next.place.Y);
        return PixelOf(next.transform);
    }

    /// <summary>The centre of the touch area. The origin of a building is at its base.</summary>
    private static Vector2? PixelOf(Component? target)
    {
        if (target == null)
            return null;
        var middle = target is QvButtonBase button ? new Vector3(button.TouchArea.center, 0) : Vector3.Zero;
        return QvGraphicsCore.FindCameraFor(target.gameObject)!.WorldToScreen(target.transform.TransformPoint(middle));
    }

    /// <summary>Ends the day. He continues in the city on the next evening.</summary>
    private void Sleep()
    {
        var now = Clock.utcNow;
        var nextEvening = now.Date.AddDays(1).AddHours(18);
        bedtime = nextEvening + evening;
        timeAsleep += nextEvening - now;
        wantsCity = true;
        if (++nights % 2 == 0 && closesGame)
        {
            closedUntil = nextEvening;
            return;
        }
        // The window is minimised meanwhile.
        AppLifecycle.Pause(true);
        LeaveFor(nextEvening - now);
        AppLifecycle.Pause(false);
    }

    /// <summary>Waits some minutes, because all nodes are on cooldown or too difficult.</summary>
    private void Rest()
    {
        training = 0;
        wait += pause;
        totalWait += pause;
        longestWait = wait > longestWait ? wait : longestWait;
        LeaveFor(pause);
    }

    /// <summary>Skips time, and advances the player's timers by as much.</summary>
    private static void LeaveFor(TimeSpan time)
    {
        Clock.Skip(time);
        player.Step((float)time.TotalSeconds, refreshTime: true);
    }

    private Node? FindNode(WorldMap map)
    {
        var open = map.nodes.Where(node => node is { isEnabled: true, currentEvent: { } here } && IsReady(here)
            && avoided.GetValueOrDefault(node.name) < Clock.utcNow).ToList();
        if (isFleeing && open.Find(node => node.currentEvent is CustomEvent { onFire: Harbour }) is { } harbour)
            return harbour;
        return open.Where(node => Rank(node) < int.MaxValue).OrderBy(Rank).ThenBy(node => node.distance).FirstOrDefault();
    }

    /// <summary>A node on cooldown, to open its popup every few days.</summary>
    private Node? FindResting(WorldMap map)
    {
        if (round is null || nights - nightOfLook < NightsBetweenLooks)
            return null;
        var resting = map.nodes.Where(node => node is { isEnabled: true, currentEvent: { } here } && !IsReady(here)).MinBy(node => node.distance);
        if (resting != null)
            nightOfLook = nights;
        return resting;
    }

    private static bool IsReady(NodeEvent here) => here is not CooldownEvent { isUnlocked: false };

    /// <summary>The priority of a node: the lowest is visited first.</summary>
    private int Rank(Node node)
    {
        var here = node.currentEvent!;
        var isNew = !seen.Contains(KeyOf(here));
        // Dungeons with special squad rules are only opened once.
        if (here is DungeonEvent dungeon && (dungeon.IsTerminated() || (!IsForAnySquad(dungeon) && (round is null || !isNew))))
            return int.MaxValue;
        // Half of the side nodes are visited at once, the others when the story is on cooldown.
        var detour = node.name.Sum(letter => letter) % 2 == 0 ? 5 : 20;
        return here switch
        {
            CustomEvent { onFire: Harbour } when seeksIslands => empty.Count == 2 ? int.MaxValue : 10,
            BattleEvent when IsOnRoad(node) => training > 0 ? 40 : 10,
            BattleEvent or ChallengeTreasureEvent => detour + defeats.GetValueOrDefault(node.name) * 20,
            DungeonEvent => isNew ? detour : training > 0 ? 30 : round is null ? int.MaxValue : 50,
            _ => isNew ? 0 : int.MaxValue,
        };
    }

    /// <summary>True for nodes that lead on. Side nodes have a third number: 2_8_1, unlike 2_8 and its branch 2_8_a.</summary>
    private static bool IsOnRoad(Node node) => node.name.Split('_') is not [_, _, var side, ..] || !char.IsDigit(side[0]);

    private static bool IsForAnySquad(DungeonEvent dungeon) =>
        dungeon is not (DungeonLimitedEvent or FactionDungeonEvent or RestrictedSquadDungeonEvent);

    private static string KeyOf(NodeEvent happening) => $"{happening.node.name}.{happening.name}";
}
