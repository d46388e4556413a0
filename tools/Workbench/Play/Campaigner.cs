namespace Hexbanner.Workbench;

/// <summary>
/// Plays the campaign by clicks, as a sensible person would: he visits whatever is new, keeps his squad and his equipment at
/// their best, and after a defeat trains in dungeons before he tries again. The computer leads his battles.
/// </summary>
public sealed partial class Campaigner : TapPlayer
{
    /// <summary>A place where nothing came of so many taps is left alone for a while.</summary>
    private const int MostTaps = 4;

    /// <summary>After so many defeats at a place he trains in dungeons, one battle for each, before he tries again.</summary>
    private const int MostDefeats = 3;

    /// <summary>He plays for long on the first day, and then a little each evening.</summary>
    private static readonly TimeSpan firstEvening = TimeSpan.FromHours(3);
    private static readonly TimeSpan evening = TimeSpan.FromMinutes(75);

    /// <summary>What a round takes somebody who decides for himself.</summary>
    private static readonly TimeSpan roundOfPerson = TimeSpan.FromSeconds(45);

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
    private DateTime battleStart;

    private static Player player => Player.current;

    /// <summary>What he does in the city each day, besides caring for his army.</summary>
    internal DailyRound? round { get; init; }

    public int battles { get; private set; }

    public int wins { get; private set; }

    /// <summary>His level when he first won at a place.</summary>
    public Dictionary<string, int> victories { get; } = [];

    /// <summary>The place of the last battle, or where he stands.</summary>
    public string place { get; private set; } = "";

    /// <summary>He has put the game away so often, because everything rested.</summary>
    public int pauses { get; private set; }

    /// <summary>Every other night he closes the game: see <see cref="closedUntil"/>.</summary>
    public bool closesGame { get; init; }

    /// <summary>Set when the game is to be closed, and started again at this time.</summary>
    public DateTime? closedUntil { get; set; }

    protected override Vector2? FindTarget()
    {
        if (BattleScene.current is { } battle)
        {
            if (!battle.isOver)
                battle.aiBattleActivated = battle is { tutorial: null or { isOver: true }, userPlayer.isAiBattleSupported: true };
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

    /// <summary>Remembers how the battle went, once.</summary>
    private void CountBattle()
    {
        if (BattleScene.current == counted || BattleScene.current is not { } scene)
            return;
        counted = scene;
        battles++;
        if (round is not null && scene.currentRound * roundOfPerson - (Clock.utcNow - battleStart) is { Ticks: > 0 } rest)
            LeaveFor(rest);
        if (scene.configuration is not { nodeName: { Length: > 0 } })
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
        training = defeats[node] >= MostDefeats ? defeats[node] - MostDefeats + 1 : 0;
        wantsCity = true;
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
        if (wantsCity || levelInCity < player.level || round is { isDue: true })
            return PixelOf(EngineObject.FindObjectOfType<AdventureHud>()!.cityButton.transform);
        if ((FindResting(map) ?? FindNode(map)) is not { } next)
        {
            Rest();
            return null;
        }
        var taps = tapsOnNode[next.name] = tapsOnNode.GetValueOrDefault(next.name) + 1;
        if (taps == MostTaps)
        {
            tapsOnNode.Remove(next.name);
            avoided[next.name] = Clock.utcNow + patience;
        }
        map.view.Focus(next.place.X, next.place.Y);
        return PixelOf(next.transform);
    }

    /// <summary>Where he taps on a building, whose middle may be far from its foot.</summary>
    private static Vector2? PixelOf(Component? target)
    {
        if (target == null)
            return null;
        var middle = target is QvButtonBase button ? new Vector3(button.TouchArea.center, 0) : Vector3.Zero;
        return QvGraphicsCore.FindCameraFor(target.gameObject)!.WorldToScreen(target.transform.TransformPoint(middle));
    }

    /// <summary>He goes on the next evening, with what the new day brings to the city.</summary>
    private void Sleep()
    {
        var now = Clock.utcNow;
        var nextEvening = now.Date.AddDays(1).AddHours(18);
        bedtime = nextEvening + evening;
        wantsCity = true;
        if (++nights % 2 == 0 && closesGame)
            closedUntil = nextEvening;
        else
            LeaveFor(nextEvening - now);
    }

    /// <summary>Everything rests or is too hard: he does something else for a while.</summary>
    private void Rest()
    {
        pauses++;
        training = 0;
        LeaveFor(pause);
    }

    /// <summary>The game is minimised for so long.</summary>
    private static void LeaveFor(TimeSpan time)
    {
        Clock.Skip(time);
        player.Step((float)time.TotalSeconds, refreshTime: true);
    }

    private Node? FindNode(WorldMap map)
    {
        var open = map.nodes.Where(node => node is { isEnabled: true, currentEvent: { } here } && IsReady(here)
            && avoided.GetValueOrDefault(node.name) < Clock.utcNow).ToList();
        return open.Where(node => Rank(node) < int.MaxValue).OrderBy(Rank).ThenBy(node => node.distance).FirstOrDefault();
    }

    /// <summary>Once in a while he looks how long a place still rests.</summary>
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

    /// <summary>The lower, the sooner he goes there.</summary>
    private int Rank(Node node)
    {
        var here = node.currentEvent!;
        var isNew = !seen.Contains(KeyOf(here));
        // Those for other squads than his he only looks at.
        if (here is DungeonEvent dungeon && (dungeon.IsTerminated() || (!IsForAnySquad(dungeon) && (round is null || !isNew))))
            return int.MaxValue;
        // Half of what lies beside the road tempts him at once, the rest while the story has to wait.
        var detour = node.name.Sum(letter => letter) % 2 == 0 ? 5 : 20;
        return here switch
        {
            CustomEvent { onFire: Harbour } when seeksIslands => 10,
            BattleEvent when IsOnRoad(node) => training > 0 ? 40 : 10,
            BattleEvent or ChallengeTreasureEvent => detour + defeats.GetValueOrDefault(node.name) * 20,
            DungeonEvent => isNew ? detour : training > 0 ? 30 : int.MaxValue,
            _ => isNew ? 0 : int.MaxValue,
        };
    }

    /// <summary>Dead ends have a third number: 2_8_1, but 2_8 and its branch 2_8_a.</summary>
    private static bool IsOnRoad(Node node) => node.name.Split('_') is not [_, _, var side, ..] || !char.IsDigit(side[0]);

    private static bool IsForAnySquad(DungeonEvent dungeon) =>
        dungeon is not (DungeonLimitedEvent or FactionDungeonEvent or RestrictedSquadDungeonEvent);

    private static string KeyOf(NodeEvent happening) => $"{happening.node.name}.{happening.name}";
}
