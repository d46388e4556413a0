/*
 * Opens a practice battle and ends it once its first round has begun, so that the result can be
 * seen without playing. Show leaves a helper object behind, whose EachFrame waits for the battle,
 * sets the losses, adds rewards and starts the ending. Variants call Show first and then add
 * listeners to onBattleEnd, which put their own values into the result.
 */
namespace Hexbanner;

/// <summary>Battles that end immediately, to show their result.</summary>
internal sealed class BattleEndExamples : Component
{
    private bool isWon;

    [Example("battle-end")]
    private static void Victory() => Show(true);

    [Example("battle-end-lost")]
    private static void Defeat() => Show(false);

    [Example("battle-end-duel")]
    private static void Duel() => ShowLive(28, isArena: false);

    [Example("battle-end-arena")]
    private static void Arena() => ShowLive(0, isArena: true);

    [Example("battle-end-patrol")]
    private static void Patrol()
    {
        ShowLive(28, isArena: false);
        AddEventPoints();
    }

    [Example("battle-end-team-fight")]
    private static void TeamFight()
    {
        Show(true);
        AddEventPoints();
    }

    /// <summary>
    /// Looks up the scene when the battle ends, not when the listener is added.
    /// </summary>
    private static void AddEventPoints() =>
        Player.current.onBattleEnd.AddListener(_ => BattleScene.current!.teamFightPoints = 1550);

    /// <summary>A live battle that was won.</summary>
    private static void ShowLive(int rating, bool isArena)
    {
        Show(true);
        var player = Player.current;
        player.onlineArenaBattle = isArena;
        player.cache.rating = 458;
        player.onBattleEnd.AddListener(_ =>
        {
            BattleResult.isPvpBattle = true;
            player.medalsReported = isArena ? 0 : 5;
            BattleResult.ratingDelta = rating;
            BattleResult.prestigeDelta = 40;
            BattleResult.battleEndPopupPrototype = Templates.Load<BattleEndPopup>("Prefabs/BattleEndDuelPopup");
        });
    }

    private static void Show(bool isWon)
    {
        PracticeBattle.Open();
        // The helper has to outlive the loading of the battle scene, or nothing would be left to
        // end the battle.
        DontDestroyOnLoad(new GameObject("End").AddComponent<BattleEndExamples>(it => it.isWon = isWon).gameObject);
    }

    protected override void EachFrame()
    {
        var scene = BattleScene.current;
        if (scene == null || scene.currentRound == 0)
            return;
        // The winning side keeps two thirds, rounded down: 10 become 6, and a single creature
        // becomes 0. The losing side is wiped out.
        foreach (var stack in scene.totalCreatures)
            stack.count = (stack.player == scene.userPlayer) == isWon ? stack.count * 2 / 3 : 0;
        foreach (var resource in Tables.ItemResources[..5])
            scene.AddReward(new BattleReward { itemResource = new ItemResource { id = resource.Id, amount = 1 } });
        // Runs on the scene because this object is destroyed right after, which would stop a
        // coroutine of its own.
        scene.StartCoroutine(scene.Win(isWon ? scene.userPlayer : scene.cpuPlayer, BattleWinMode.Normal));
        Destroy(gameObject);
    }
}
