/*
 * Checks how scene scripts are run and how obstacles are picked. The first test starts a runner
 * over three scripts which write to one shared list, so the list shows their order. The second
 * configures one script object for 20 battles in a row and compares neighbouring results.
 */
using System.Collections;

namespace Hexbanner.Tests;

public class ScriptTests : BattleTest
{
    private sealed class Slow : BattleSceneScript
    {
        public List<string> heard = [];

        protected override IEnumerator? OnStartRound()
        {
            heard.Add(name + " begins");
            yield return null;
            heard.Add(name + " ends");
        }
    }

    private sealed class Broken : BattleSceneScript
    {
        /// <summary>
        /// Without a yield this isn't an iterator, so it throws as soon as it is called and not at
        /// the first step.
        /// </summary>
        protected override IEnumerator? OnStartRound() => throw new InvalidOperationException("It is broken.");
    }

    [Fact]
    public void ScriptsRunOneAfterTheOther()
    {
        var heard = new List<string>();
        BattleSceneScriptBase[] scripts =
        [
            new GameObject("first").AddComponent<Slow>(made => made.heard = heard),
            new GameObject("broken").AddComponent<Broken>(),
            new GameObject("second").AddComponent<Slow>(made => made.heard = heard),
        ];
        var run = scene.StartCoroutine(new BattleScene.ScriptRunner(scripts, script => script.DoStartRound()));
        Run(4);
        Assert.True(run.isDone);
        // The second script begins only after the first has ended, and the exception between them
        // doesn't stop the runner.
        Assert.Equal(["first begins", "first ends", "second begins", "second ends"], heard);
        Assert.Contains("It is broken.", TakeErrors(), StringComparison.Ordinal);
    }

    [Fact]
    public void ConsecutiveBattlesHaveDifferentObstacles()
    {
        scene.placeables = new GameObject("Placeables").transform;
        for (var i = 0; i < 3; i++)
            _ = new GameObject($"Set {i}", scene.placeables);
        var script = new GameObject("Script").AddComponent<ActivateRandomObstacles>();
        var last = "";
        // If each battle chose freely among 3 sets, 19 changes in a row would have a chance of
        // only about 0.05 %.
        for (var battle = 0; battle < 20; battle++)
        {
            script.DoConfigure();
            var sets = Enumerable.Range(0, 3).Select(scene.placeables.GetChild);
            var active = Assert.Single(sets, set => set.gameObject.activeSelf).name;
            Assert.NotEqual(last, active);
            last = active;
        }
    }
}
