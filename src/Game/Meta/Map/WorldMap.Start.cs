using System.Collections;

namespace Hexbanner;

// The start of the map, from loading the scene to unlocking the controls.
public partial class WorldMap
{
    protected override void WhenStarted()
    {
        // Battles don't change lastScene, so after one it is still the map.
        var isFromOwnBattle = lastScene == Scenes.current && player.needCheckNode;
        base.WhenStarted();
        StartCoroutine(Enter(isFromOwnBattle));
    }

    /// <param name="isFromOwnBattle">The player comes from a battle of the map, and not from the city or from a battle of his clan.</param>
    private IEnumerator Enter(bool isFromOwnBattle)
    {
        QvSoundManager.current.PlayMusic(Tables.WorldMapMusic[GlobalRandom.Range(0, Tables.WorldMapMusic.Length)], true);
        var overlay = Loader.FinishLoading();
        controlsLocked = true;
        topBars.SetControlsEnabled(false);
        if (!player.isLoaded)
            yield return null;
        BuildGraph();
        yield return Run(OnConfigure());
        yield return RunTriggers(ScriptTriggerType.Configure);
        Activate();
        yield return RunTriggers(ScriptTriggerType.Activate);
        yield return null;
        while (Utilities.areAssetsLoading || !land.IsReadyAround(hero.position.X))
            yield return null;
        yield return overlay.Hide();
        animateOpacity = true;
        RefreshState();
        yield return refreshing;
        yield return Run(OnStart());
        yield return RunTriggers(ScriptTriggerType.Start);
        if (loading)
            yield break;
        // Whoever comes from elsewhere sees the map first, not a popup that he can open at any time.
        if (isFromOwnBattle || hero.node.currentEvent is not CustomEvent { stayEnabled: true })
            StartCoroutine(FireNode(hero.node, openPassable: false));
        EnableMapControls(true);
        SendWeakArmyToCamp();
        fakeButton.Tap = _ => AskToQuit();
    }

    private void BuildGraph()
    {
        hero.Configure();
        if (script != null)
            script.map = this;
        view.EnsureStarted();
        LoadNodes();
        if (startNode != null)
            startNode.startEnabled = true;
        ConfigureRoads();
        ConfigureNodes();
        PlaceHero();
        CalculateNodeDistances();
    }

    /// <summary>Runs the map script routines whose player variable is true, one after the other.</summary>
    private IEnumerator RunTriggers(ScriptTriggerType type)
    {
        foreach (var trigger in builder.triggers)
            if (!loading && script != null && trigger.type == type && trigger.script != "" && player.variables.Bool(trigger.trigger))
                yield return script.StartCoroutine(trigger.script, trigger.trigger);
    }
}
