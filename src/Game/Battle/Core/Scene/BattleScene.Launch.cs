/*
 * Builds the arena and starts the battle as one coroutine. Launch fills the field, finishes the
 * HUD if there is one, and gives the scene scripts their calls in a fixed order: DoConfigure,
 * DoPreStart, DoStart, DoLoaded, DoShow. Each side gets its role before its army is loaded, and
 * the stack lists are collected from those armies. Last, the battle's logic is started as a
 * coroutine of its own, so Launch ends without waiting for the battle.
 */
using System.Collections;

namespace Hexbanner;

public sealed partial class BattleScene
{
    /// <summary>Lets a configuration add scripts while the arena is created.</summary>
    public event Action<BattleScene, List<BattleSceneScriptBase>>? loadScripts;

    private int _randomNotificationId;

    /// <summary>The id under which the map's event has recorded this battle, first as a loss.</summary>
    public int randomNotificationId => _randomNotificationId;

    public void OnLoadScripts(List<BattleSceneScriptBase> list) => loadScripts?.Invoke(this, list);

    /// <summary>Prepares the arena up to the first round.</summary>
    public IEnumerator Launch()
    {
        // Nothing is set up in this case, not even current.
        if (!Player.current.isLoaded)
            yield break;
        // Null without a HUD, which also skips hiding it below.
        var overlay = hasHud ? PrepareView() : null;
        current = this;
        yield return FillField();
        AllowAiBattle();
        if (hasHud)
            yield return FinishView();
        Screen.isKeptAwake = true;
        yield return RunScripts(script => script.DoLoaded());
        HideIndication();
        ShowSpellButton();
        if (overlay is not null)
            yield return overlay.Hide();
        Player.current.autobattleFree.Locking = false;
        configuration?.BattleStart(this);
        if (hasHud && showEncountered)
            yield return ShowEncountered();
        ReportProvisionalLoss();
        yield return RunScripts(script => script.DoShow());
        // Chosen before the first query for targets: queries mustn't take random numbers.
        FindObjectOfType<InfernalPoints>()?.EnsureSet(random);
        _battleStartTime = (float)Time.unscaled;
        StartCoroutine(Logic());
        if (hasHud)
            StartCoroutine(UpdateRunes());
    }

    /// <summary>Places objects, sides and stacks. The scripts can change each step before it is final.</summary>
    private IEnumerator FillField()
    {
        AllocateMaps();
        yield return RunScripts(script => script.DoConfigure());
        if (placeables != null)
            field.AssignPlaceables(placeables);
        LoadSides();
        CollectStacks();
        yield return RunScripts(script => script.DoPreStart());
        // Iterates over a copy, since adding or removing a stack in totalCreatures during the loop
        // would make its enumerator throw.
        foreach (var stack in totalCreatures.ToArray())
            InitializeCreature(stack);
        yield return RunScripts(script => script.DoStart());
    }

    private void LoadSides()
    {
        foreach (var side in players)
        {
            AssignRole(side);
            side.Initialize(hasHud ? hud.rageButton : null);
            side.LoadArmy();
        }
        if (!hasHud)
            return;
        // Heroes are placed after the loop, when all roles have been assigned; a role that no side
        // has can be null.
        PlaceHero(userPlayer, playerRunes);
        PlaceHero(cpuPlayer, enemyRunes);
        PlaceHero(duelPlayer, allyRunes);
        PlaceHero(duelEnemyPlayer, enemyAllyRunes);
        ShowOpponentPortrait();
    }

    private void AssignRole(BattlePlayerBase side)
    {
        switch (side.side)
        {
            case PlayerSide.Player:
                userPlayer = side;
                break;
            // The first enemy in players becomes cpuPlayer and the next one duelEnemyPlayer, so
            // their order in the list matters. This guarded case has to stand before the plain
            // one.
            case PlayerSide.Enemy when cpuPlayer == null:
                cpuPlayer = side;
                break;
            case PlayerSide.Enemy:
                duelEnemyPlayer = side;
                break;
            case PlayerSide.Neutral:
                neutralPlayer = side;
                break;
            case PlayerSide.Ally:
                duelPlayer = side;
                break;
        }
    }

    private void CollectStacks()
    {
        totalCreatures = [.. players.SelectMany(side => side.totalArmy)];
        // A list of its own, so removing a stack from it leaves totalCreatures unchanged.
        aliveCreatures = [.. totalCreatures];
        // Only the capacity is reserved; MakeInitiativeLine fills the line.
        initiativeLine = new(totalCreatures.Count);
        if (hasHud)
            foreach (var stack in totalCreatures)
                stack.creature.metadata.iconSpriteBundle?.Preload();
        field.AssignStacks();
    }

    /// <summary>A battle that is left early counts as lost: the real result replaces this report.</summary>
    private void ReportProvisionalLoss()
    {
        // Drawn before the check, so the id exists even when nothing is reported, and from
        // GlobalRandom rather than the battle's own random.
        _randomNotificationId = GlobalRandom.Range(int.MinValue, int.MaxValue);
        if (isAdditionalContent || string.IsNullOrEmpty(nodeName) || string.IsNullOrEmpty(eventName))
            return;
        WorldMap.NotifyEvent(nodeName, eventName, new JObject
        {
            ["win"] = false,
            ["finishedOn"] = Clock.utcNow,
            ["gold"] = 0,
            ["round"] = currentRound,
            ["id"] = _randomNotificationId,
            [WorldMap.LeftKey] = true,
        });
    }
}
