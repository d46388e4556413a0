namespace Hexbanner;

/// <summary>A number or text that rises above a tile and fades out, such as the damage of a hit.</summary>
public sealed class FlyOut : Component
{
    /// <summary>The lifetime in seconds.</summary>
    public float time;

    /// <summary>World units per second.</summary>
    public float speed;

    public QvOpacityController? opacityController;

    private TimeController _time;
    private float _timeElapsed;

    /// <summary>The distance in world units.</summary>
    public float travelled { get; set; }

    protected override void WhenStarted() => _time = TimeManager.current.GetController(1);

    protected override void EachFrame()
    {
        _timeElapsed += _time.dt;
        if (_timeElapsed >= time)
        {
            Destroy(gameObject);
            return;
        }
        if (opacityController != null)
            opacityController.opacity = 1 - _timeElapsed / time;
        var risen = _time.dt * speed;
        transform.position += new Vector3(0, risen, 0);
        travelled += risen;
    }
}

/// <summary>Instantiates a floating object above the target.</summary>
public sealed class FlyOutAnimation : AnimationBase
{
    public GameObject flyOutPrototype;

    private GameObject? _flyOut;

    public override bool isFinished => _flyOut == null;

    public override void Play()
    {
        if (target == null)
            return;
        _flyOut = Instantiate(flyOutPrototype);
        _flyOut.SetActive(true);
        target.AddFlyOut(_flyOut.GetComponent<FlyOut>()!);
    }
}
