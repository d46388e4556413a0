/*
 * Plays a human turn by feeding touches into the running battle loop and checks how the state that
 * waits for the player reacts. The constructor sets up the camera, hands the player's side to that
 * state and places the hero at (0, 0). A test adds an enemy first, then calls Start to run the
 * loop until the hero's turn, and then sends input through Press, Release and Tap. The results are
 * read from the tiles, the stacks and the list of turns.
 */
namespace Hexbanner.Tests;

/// <summary>A person plays one side by touching the field.</summary>
public class HumanDecisionTests : RoundTest
{
    private readonly CreatureStack hero;

    public HumanDecisionTests()
    {
        // With half the screen height as the orthographic size, one world unit covers one pixel,
        // so Pixel needs no scaling.
        TestSprites.Camera().orthographicSize = Screen.height / 2f;
        scene.touchLayer = QvInputManager.current.groundLayer;
        ((BattleCpuPlayer)ours).Setup(null, WaitingForPlayerActionState.instance);
        hero = Fighter("hero", 0, 0, ours, 9);
    }

    /// <summary>
    /// Lets the loop run long enough for the hero to be selected and to wait for input; a touch
    /// sent earlier would meet no waiting state.
    /// </summary>
    private void Start()
    {
        scene.StartCoroutine(scene.Logic());
        RunSeconds(1.5f);
    }

    /// <summary>
    /// World positions count from the centre of the screen and touches from a corner, so (0, 0) on
    /// an 800 by 600 screen becomes (400, 300).
    /// </summary>
    private static Vector2 Pixel(Vector2 place) => place + new Vector2(Screen.width, Screen.height) / 2;

    private void Press(FieldTile tile)
    {
        var place = tile.transform.position;
        InputFeed.TouchDown(1, Pixel(new Vector2(place.X, place.Y)));
        Run(2);
    }

    private void Release(FieldTile tile)
    {
        var place = tile.transform.position;
        InputFeed.TouchUp(1, Pixel(new Vector2(place.X, place.Y)));
        // The long run gives the walk and a following attack time to finish before a test looks at
        // the result.
        RunSeconds(3);
    }

    private void Tap(FieldTile tile)
    {
        Press(tile);
        Release(tile);
    }

    [Fact]
    public void TheFieldHighlightsPossibleMovesAndTargets()
    {
        // Two steps away, the enemy is still marked as a target because the hero can walk up to
        // it.
        var enemy = Fighter("enemy", 2, 0, theirs);
        Start();
        Assert.Equal(
            (FieldTileAccent.Selected, FieldTileAccent.Move, FieldTileAccent.Enemy, FieldTileAccent.None),
            (hero.tile.accent, Tile(1, 0).accent, enemy.tile.accent, Tile(5, 3).accent));
    }

    [Fact]
    public void ATapOnAnEnemyMovesTheStackAndAttacks()
    {
        var enemy = Fighter("enemy", 3, 1, theirs);
        Start();
        Tap(enemy.tile);
        Assert.Equal(9, enemy.count);
        // The hero began three steps away, so a distance of 1 shows that it walked to a
        // neighbouring tile.
        Assert.Equal(1, scene.GetDistance(hero.tile, enemy.tile));
        Assert.Equal("enemy", turns[0]);
    }

    [Fact]
    public void ATouchThatEndsOnAnotherTileIsIgnored()
    {
        Fighter("enemy", 5, 3, theirs);
        Start();
        Press(Tile(1, 0));
        Release(Tile(1, 1));
        Assert.Equal(Tile(0, 0), hero.tile);
        // A complete tap on the same tile does move the hero, so the ignored touch neither ended
        // the turn nor blocked later input.
        Tap(Tile(1, 0));
        Assert.Equal(Tile(1, 0), hero.tile);
        Assert.Empty(turns);
    }

    [Fact]
    public void ALongPressDoesNotAct()
    {
        Fighter("enemy", 5, 3, theirs);
        Start();
        Press(Tile(1, 0));
        // This pause is the difference from an ordinary tap on (1, 0), which would move the hero.
        RunSeconds(0.6f);
        Release(Tile(1, 0));
        Assert.Equal(Tile(0, 0), hero.tile);
    }

    /// <summary>A purchase of mana that comes too late is refused, so that the diamonds are returned.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ACommandIsCompletedWhenTheTimeRunsOut(bool isLater)
    {
        Fighter("enemy", 5, 3, theirs);
        var clock = EngineObject.Instantiate(Templates.Load<BattleSceneTimer>("Battle/TurnClock")!);
        clock.playerTurn.opacityController!.opacity = 1;
        scene.battleSceneTimer = clock;
        Start();
        var purchase = BattleImmediateCommand.BuyMana(3);
        clock.playerTimer = 0;
        // Without the wait, the command arrives while input is still being processed although the
        // timer is at 0; with it, the command comes after that phase.
        if (isLater)
            Assert.True(HeadlessHost.RunUntil(() => !scene.processingPlayerInput));
        WaitingForPlayerActionState.instance.RunCommand(purchase);
        // The command has to complete even when it is refused, or whoever waits for its result
        // would wait forever.
        Assert.True(HeadlessHost.RunUntil(() => purchase.IsCompleted));
        Assert.Equal((false, 0), (purchase.IsSuccess, ours.runes));
    }

    [Fact]
    public void SwitchingToTheAiTakesEffectImmediately()
    {
        Fighter("enemy", 5, 3, theirs);
        Start();
        // The switch happens while the loop already waits for a touch, so the waiting itself must
        // notice it.
        scene.aiBattleActivated = true;
        ((BattleCpuPlayer)ours).Setup(null, null);
        // The AI decides for the player, so the turn ends without any input.
        Assert.True(HeadlessHost.RunUntil(() => turns.Count > 0));
    }
}
