/*
 * Tests the flights of projectiles between tiles, at 60 frames a second. The owner stands at (1,
 * 1), and a fake Arrow records whether it is shown. Shoot plays a flight in a sequence and returns
 * its events and end as text. Other tests set the target, and usually the owner, before they call
 * Play, and look at the arrow in mid-flight.
 */
namespace Hexbanner.Tests;

public class ProjectileTests : BattleTest
{
    private sealed class Arrow : ProjectileBase
    {
        /// <summary>
        /// Static, so that clones made by a flight are recorded too. The constructor empties it,
        /// because it outlives a single test.
        /// </summary>
        public static readonly List<Arrow> flying = [];

        public bool isSlow;

        /// <summary>
        /// Lets a test pretend that the arrow takes time to vanish, for as long as isSlow is set.
        /// </summary>
        public override bool isHiding => isSlow;
        public override void Show() => flying.Add(this);
        public override void Hide() => flying.Remove(this);
    }

    private readonly CreatureStack owner;
    private readonly Arrow arrow;

    public ProjectileTests()
    {
        Arrow.flying.Clear();
        owner = Stack(1, 1);
        owner.transform.position = owner.tile.transform.position;
        arrow = new GameObject("Arrow").AddComponent<Arrow>();
        // A place where no flight would leave the arrow, so a test can see that it was put back.
        arrow.transform.position = new Vector3(7, 7, 7);
    }

    /// <summary>
    /// The shared arrow is assigned before set is called, so a test can still replace it with its
    /// own projectile.
    /// </summary>
    private T Make<T>(Action<T> set) where T : ProjectileFlight, new() =>
        new GameObject("Shot").AddComponent<T>(it =>
        {
            it.projectile = arrow;
            set(it);
        });

    /// <summary>Plays the animation in a sequence. Returns the frames of its events and the frame in which it finished.</summary>
    private string Shoot(IAnimation animation, FieldTile target)
    {
        // Gives, for example, "30:apply 31": the event was heard in frame 30, and the flight
        // finished in frame 31. A flight that never ends gives 500.
        var sequence = AnimationSequence.Acquire();
        sequence.Play(animation, owner, target);
        var heard = "";
        var frame = 0;
        for (; frame < 500; frame++, Run(1))
        {
            if (sequence.ScanEvents())
                heard += $"{frame}:{string.Join("+", sequence.currentEvents)} ";
            if (sequence.CheckFinished())
                break;
        }
        sequence.Release();
        return heard + frame;
    }

    [Theory]
    [InlineData(0, 0.5f, "30:apply 31")]
    [InlineData(336, 0.1f, "60:apply 61")]
    [InlineData(0, 0, "0:apply 1")]
    public void AProjectileArrivesInTimeAndFiresItsEventForOneFrame(float speed, float time, string expected)
    {
        // A speed above zero wins over the time: the three tiles measure 336 units, so speed 336
        // takes one second, or 60 frames, despite the 0.1. With speed 0 the time counts, and 0.5
        // seconds are 30 frames.
        var shot = Make<ProjectileAnimation>(it => (it.projectileSpeed, it.projectileTime) = (speed, time));
        Assert.Equal(expected, Shoot(shot, Tile(4, 1)));
        Assert.Equal(new Vector3(7, 7, 7), arrow.transform.position);
        Assert.Empty(Arrow.flying);
    }

    [Fact]
    public void NoProjectileIsShownForAdjacentTargets()
    {
        // At speed 100 the 112 units to the next tile would take more than a second. The event in
        // frame 1 shows that the flight was skipped.
        var shot = Make<ProjectileAnimation>(it => (it.projectileSpeed, it.skipRange) = (100, 1));
        Assert.Equal("1:apply 2", Shoot(shot, Tile(2, 1)));
    }

    [Fact]
    public void AProjectileFliesInFrontOfItsRowTowardsTheTargetsBody()
    {
        var target = Stack(4, 1);
        // Turns the target around, which also mirrors its offset: the 10 is subtracted from the
        // end point below.
        target.creature.Look(true);
        var shot = Make<ProjectileAnimation>(it =>
        {
            it.projectileTime = 1;
            it.projectileOffset = new(0, 50);
            it.projectileTargetOffset = new(10, 50);
            it.waitForProjectileToHide = arrow.isSlow = true;
        });
        shot.SetOwner(owner);
        shot.SetTarget(target.tile);
        shot.Play();
        // Half of the flight of one second, so the arrow must be midway between both offset
        // points.
        Run(30);
        var (start, end) = (owner.transform.position, target.tile.transform.position);
        Assert.Equal((start.X + end.X - 10) / 2, arrow.transform.position.X, 0.1f);
        Assert.Equal(start.Y + 50, arrow.transform.position.Y, 0.1f);
        Assert.Equal(field.GetZForY(start.Y + 50) - 60, arrow.transform.position.Z, 0.1f);
        // After 70 frames the flight itself is over, but the animation has to wait while the arrow
        // is still hiding.
        Run(40);
        Assert.False(shot.isFinished);
        arrow.isSlow = false;
        Run(1);
        Assert.True(shot.isFinished);
    }

    [Fact]
    public void AMirroredProjectilePointsInItsDirection()
    {
        var shot = Make<ProjectileAnimation>(it => (it.projectileTime, it.flipOnRotation) = (1, true));
        shot.SetOwner(owner);
        shot.SetTarget(Tile(1, 2));
        shot.Play();
        var way = Tile(1, 2).transform.position - owner.transform.position;
        // The arrow's own forward direction in the world. With a negative scale a plain rotation
        // would point it backwards, so the angle has to make up for the mirroring.
        var tip = arrow.transform.TransformVector(new Vector3(1, 0, 0));
        Assert.True(way.X < 0 && arrow.transform.localScale.X < 0);
        Assert.Equal(way.RotationRightV2(), tip.RotationRightV2(), 0.01f);
    }

    [Fact]
    public void RestartingAFlightReplacesItsProjectile()
    {
        var shot = Make<ProjectileAnimation>(it =>
        {
            it.projectile = Templates.Of(() => new GameObject("Arrow").AddComponent<Arrow>());
            it.projectileTime = 0.5f;
            it.cloneProjectile = true;
        });
        shot.SetOwner(owner);
        shot.SetTarget(Tile(4, 1));
        shot.Play();
        Run(10);
        // Restarts in mid-flight. The first clone has to go, and the time counts from zero again.
        shot.Play();
        Run(1);
        // The list can still hold a destroyed clone that was never hidden, so only living arrows
        // are counted.
        Assert.Single(Arrow.flying, flying => flying != null);
        // With the frame above this makes 29. The event is due in frame 30, after 0.5 seconds.
        Run(28);
        Assert.Null(shot.currentEvent);
        Run(1);
        Assert.Equal("apply", shot.currentEvent);
        Run(2);
        // Only the arrow from the constructor is left: both clones are destroyed.
        Assert.Single(EngineObject.FindObjectsOfType<Arrow>());
    }

    [Fact]
    public void AnArcFlightRisesAboveTheStraightLine()
    {
        var shot = Make<ProjectileParabolaAnimation>(it => (it.projectileSpeed, it.height) = (337, 200));
        shot.SetOwner(owner);
        shot.SetTarget(Tile(4, 1));
        shot.Play();
        // The peak is 100, half of the height. Over 336 units the arc starts with a slope of 4 *
        // 100 / 336 = 1.19, about 50 degrees.
        Assert.Equal(50, arrow.transform.angle, 1f);
        Run(30);
        Assert.Equal(owner.transform.position.Y + 100, arrow.transform.position.Y, 0.1f);
        Assert.Equal(0, arrow.transform.angle, 0.5f);
        Assert.Equal("60:apply 61", Shoot(shot, Tile(4, 1)));
        shot.projectileSpeed = 0;
        Assert.Equal("0:apply 1", Shoot(shot, Tile(4, 1)));
    }

    [Fact]
    public void AFallingProjectileStartsOutsideTheScreen()
    {
        // The starting point depends on what the camera sees, so there has to be one before Play.
        TestSprites.Camera();
        scene.currentPlayer = Side(PlayerSide.Player);
        var fall = Make<ProjectileOutOfScreenAnimation>(it =>
        {
            it.projectileSpeed = 1000;
            it.projectileAngle = 60;
            it.offscreenOffset = 20;
        });
        fall.SetTarget(Tile(2, 1));
        fall.Play();
        var (from, to) = (arrow.transform.position, Tile(2, 1).transform.position);
        // Seen from the target, the start lies at 180 - 60 = 120 degrees.
        Assert.Equal(120, (from - to).RotationRightV2(), 0.1f);
        Assert.False(Camera.main!.view.Contains(new Vector2(from.X, from.Y)));
        RunSeconds(1);
        Assert.Equal((true, null), (fall.isFinished, fall.currentEvent));
        fall.projectileSpeed = 0;
        Assert.Equal("0:apply 1", Shoot(fall, Tile(2, 1)));
    }

    [Fact]
    public void AnUpDownProjectileLandsOnTheTarget()
    {
        TestSprites.Camera();
        // The clock of projectiles starts one frame after its first use.
        TimeManager.current.GetController(2);
        Run(1);
        var shot = Make<ProjectileUpDownAnimation>(it => (it.projectileSpeed, it.waitTime) = (384 * 2, 0));
        var (up, down) = (384 - owner.transform.position.Y, 384 - Tile(4, 1).transform.position.Y);
        // A speed of 768 is 12.8 units a frame. Each leg is rounded up to whole frames by itself,
        // and the 0.01 keeps a tiny excess from adding one.
        var frames = (int)MathF.Ceiling(up / 12.8f - 0.01f) + (int)MathF.Ceiling(down / 12.8f - 0.01f);
        // Here the event and the end fall in the same frame, unlike in the other flights.
        Assert.Equal($"{frames}:apply {frames}", Shoot(shot, Tile(4, 1)));
    }

    [Fact]
    public void AHookReturnsAndHidesItsChain()
    {
        var chain = new GameObject("Chain").AddComponent<LineRenderer>();
        var hook = Make<HookAnimation>(it => (it.line, it.projectileTime) = (chain, 0.5f));
        hook.SetOwner(owner);
        hook.SetTarget(Tile(4, 1));
        hook.Play();
        // The hook arrives after 30 frames and rests for 15, so in frame 35 it is at the target.
        Run(35);
        Assert.Equal(Tile(4, 1).transform.position.X, arrow.transform.position.X, 6f);
        Assert.Equal(arrow.transform.position.X, chain.GetPosition(0).X);
        // Half a second to the target, a quarter of a second there, and 0.5 / 0.9 seconds back.
        var frames = int.Parse(Shoot(hook, Tile(4, 1)).Split(':')[0]);
        // 0.5 + 0.25 + 0.556 seconds are about 78.3 frames.
        Assert.InRange(frames, 78, 81);
        Assert.False(chain.gameObject.activeSelf);
    }

    [Fact]
    public void APulledTargetMovesInSyncWithTheOwnersClip()
    {
        var target = Stack(4, 1);
        target.transform.position = target.tile.transform.position;
        var clip = new GameObject("Picture", owner.transform).AddComponent<CreatureClip>(it =>
        {
            it._clipAssetName = "Footman";
            it.gameObject.AddComponent<CreatureMetadata>();
            it.gameObject.AddComponent<ClipRenderer>();
            it.clipController = it.gameObject.AddComponent<ClipController>();
        });
        owner.creature = clip;
        Run(1);
        // The owner's clip has to be playing its action before the pull starts, because the pull
        // takes its duration from the "act" event in it.
        clip.SetAction("e_unit_special");
        var pull = new GameObject().AddComponent<TargetMoveAnimation>(it => it.syncSpeedEvent = "act");
        var sequence = AnimationSequence.Acquire();
        sequence.Play(pull, owner, target.tile);
        var frames = 0;
        for (; !sequence.CheckFinished(); frames++)
            Run(1);
        sequence.Release();
        // "act" is 0.44 seconds after the start.
        Assert.InRange(frames, 25, 28);
        // The target ends on the tile next to the owner, not on the owner's own.
        Assert.Equal(Tile(2, 1).transform.position.X, target.transform.position.X);
    }
}
