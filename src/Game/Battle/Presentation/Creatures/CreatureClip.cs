namespace Hexbanner;

/// <summary>A creature rendered as a figure with animation clips.</summary>
public sealed class CreatureClip : Creature
{
    /// <summary>The name of its clip set; by default that of the creature's class.</summary>
    public string _clipAssetName = "";
    public ClipController clipController;

    /// <summary>The animation of the dead body.</summary>
    public string deadAnimation = "";
    public string[] preloadSwfs = [];

    /// <summary>Played by the winners.</summary>
    public string cheerAnimation = "";

    /// <summary>Moves the figure forwards and backwards during hits.</summary>
    public CreatureImpact? impact;

    /// <summary>Of his shadow, in the units of figures.</summary>
    private const float WidthOfMan = 50;

    private SwfClipOpacity? _clipOpacity;
    private CreatureSwf? _creatureSwf;
    private IQvOpaque? _opaque;

    /// <summary>The creature returns to its idle animation when this clip ends.</summary>
    private ClipAsset? _lastAsset;

    /// <summary>The latest animation, which the creature keeps alive.</summary>
    public ClipAnimation? lastClipAnimation { get; private set; }

    public string clipAssetName => _clipAssetName.IfEmpty(metadata.className);

    public override IQvOpaque opaque => _opaque ??= opacityController != null ? opacityController : _clipOpacity!;

    public override float opacityPhantom => 0.7f;

    /// <summary>A row is 10 units deep: an ogre is drawn behind a man in the next row, but in front of another ogre.</summary>
    protected override float recess => FindClip(idleAnimation)?.figure is { } figure
        ? Math.Clamp((figure.shadowWidth * figure.size - WidthOfMan) * 0.7f, 0, Field.LargestRecess)
        : 0;

    public override float GetStartOpacity() => opacityController != null ? opacityController.startOpacity : 1;

    public override void Play(string name)
    {
        if (_creatureSwf == null)
            _creatureSwf = CreatureSwf.Find(clipAssetName);
        var found = _creatureSwf?.FindClipAsset(name);
        clipController.clip!.asset = found?.asset;
        clipController.loopMode = found?.loopMode ?? ClipLoopMode.Once;
        clipController.rateScale = 1;
        clipController.Play(rewind: true);
        _lastAsset = null;
        if (impact != null && (name == damagedAnimation || name == deathAnimation))
            impact.ReactToHit(isLast: name == deathAnimation);
        if (impact != null && name == moveStartAnimation && moveType != MoveType.Fly)
            impact.RaiseDust(isLookingLeft);
    }

    public override ClipAsset? FindClip(string name) => CreatureSwf.FindClipAsset(clipAssetName, name)?.asset;

    public override void SetFps(float fps)
    {
        if (clipController != null && clipController.clip is { } clip)
            clipController.rateScale = fps > 0 ? fps / clip.frameRate : 1;
    }

    public override void SetOpacityController(QvOpacityController? controller)
    {
        if (_clipOpacity == null)
            return;
        if (_clipOpacity.opacityController != null)
            _clipOpacity.opacityController.Unregister(_clipOpacity);
        _clipOpacity.opacityController = controller;
        if (controller != null)
            controller.Register(_clipOpacity);
    }

    public override void SetMaterial(Material? material) { }

    public override IAnimation GetAnimation()
    {
        lastClipAnimation?.Release();
        return lastClipAnimation = ClipAnimation.Acquire(clipController);
    }

    public override void SetFinishedEvent() => _lastAsset = clipController.clip?.asset;

    public override void OnAwake()
    {
        _clipOpacity = GetComponent<SwfClipOpacity>();
        foreach (var name in preloadSwfs)
            CreatureSwf.Find(name);
    }

    public override void OnStart() => clipController.stopped += WhenStopped;

    private void WhenStopped(ClipController controller)
    {
        var wasRare = _lastAsset != null && controller.clip?.asset == _lastAsset;
        _lastAsset = null;
        if (!wasRare || !isIdle)
            return;
        isIdle = false;
        SetIdle();
    }

    public override void Look(bool left)
    {
        if (fixedOrientation && stack.player != null)
            left = stack.player.lookLeft;
        if (left == isLookingLeft)
            return;
        isLookingLeft = left;
        transform.localScale *= new Vector3(-1, 1, 1);
    }

    public override void ShowSide(bool isEnemy) =>
        clipController.clip!.ground = isEnemy ? BattleArt.EnemyGround : BattleArt.OwnGround;

    public override void ConfigureDeadVisual()
    {
        Play(deadAnimation);
        clipController.clip!.ground = null;
        base.ConfigureDeadVisual();
    }

    protected override void WhenDestroyed()
    {
        lastClipAnimation?.Release();
        lastClipAnimation = null;
        base.WhenDestroyed();
    }
}
