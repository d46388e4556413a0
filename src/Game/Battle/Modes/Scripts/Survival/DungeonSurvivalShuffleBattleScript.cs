/*
 * Redistributes the living stacks over the free tiles of the field in rounds chosen by
 * shufflePeriod. OnStartRound returns the Shuffle coroutine or null; Shuffle darkens the picture,
 * waits, lets ChangePlaces move the stacks unseen and then fades back.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>Moves all stacks to random tiles at the start of every n-th round, behind a black fade.</summary>
public sealed class DungeonSurvivalShuffleBattleScript : BattleSceneScript
{
    public const int EveryRound = -1;

    private const float SecondsOfFade = 0.5f;

    /// <summary>The number of rounds between two shuffles; 0 for none.</summary>
    public int shufflePeriod;

    /// <summary>
    /// A period of 3 shuffles in rounds 3, 6 and 9, and -1 in each round. The test for &gt; 0 also
    /// keeps 0 away from the modulo.
    /// </summary>
    protected override IEnumerator? OnStartRound() =>
        shufflePeriod == EveryRound || (shufflePeriod > 0 && BattleScene.current.currentRound % shufflePeriod == 0)
            ? Shuffle(BattleScene.current)
            : null;

    private IEnumerator Shuffle(BattleScene scene)
    {
        var fader = AnimatedFader.Create(transform.position.Z - 0.01f);
        fader.Show(1);
        if (scene.ui != null)
            FieldNotice.Add(Localization.GetMessage("DungeonSurvivalBattleScript.Shuffled"), seconds: 2.4f);
        yield return new WaitSeconds(SecondsOfFade);
        ChangePlaces(scene);
        fader.Hide();
        yield return new WaitSeconds(SecondsOfFade);
    }

    private static void ChangePlaces(BattleScene scene)
    {
        var stacks = scene.aliveCreatures;
        // Vacating the tiles before the search lets the stacks' old places count as free.
        foreach (var stack in stacks)
            stack.tile.creature = null;
        var tiles = new List<FieldTile>();
        foreach (var tile in scene.field)
            if (tile.IsFreeForCreature(null))
                tiles.Add(tile);
        foreach (var stack in stacks)
        {
            var drawn = GlobalRandom.Range(0, tiles.Count);
            scene.field.AssignStackToTile(stack, tiles[drawn]);
            // Keeps two stacks from drawing the same tile.
            tiles.RemoveAt(drawn);
        }
    }
}
