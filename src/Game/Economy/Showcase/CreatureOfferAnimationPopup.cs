using System.Collections;
using System.Reflection;

namespace Hexbanner;

/// <summary>
/// Presents one kind of creature. On a small stage the creature shows what it can do, again and again, for as long as the
/// popup is open. What it plays is told by a script: the method named like its class, such as <see cref="DemonAnimation"/>.
/// </summary>
public abstract partial class CreatureOfferAnimationPopup : IapSupportPopup
{
    private const string Ending = "Animation";

    private static readonly Dictionary<string, MethodInfo> scripts = typeof(CreatureOfferAnimationPopup).GetMethods()
        .Where(method => method.Name.EndsWith(Ending, StringComparison.Ordinal) && method.ReturnType == typeof(IEnumerator))
        .ToDictionary(method => method.Name[..^Ending.Length]);

    /// <summary>The stage: see <see cref="AddStage"/>.</summary>
    public Transform displayContainer;

    /// <summary>How long the offer lasts.</summary>
    public Countdown? timerText;

    /// <summary>From the first step until the popup has appeared.</summary>
    private IEnumerator? _animation;

    /// <summary>The classes that have a script.</summary>
    public static IEnumerable<string> performers => scripts.Keys;

    /// <summary>How many scenes were played to their end; below 0 before the first.</summary>
    public int passes { get; private set; } = -1;

    /// <summary>Null when there is nobody to show.</summary>
    public abstract CreatureMetadata? creature { get; }

    /// <summary>Null for an offer without an end.</summary>
    public abstract double? secondsLeft { get; }

    /// <summary>Sets the stage. Called right after the popup was spawned; overrides fill their texts first.</summary>
    public virtual void Configure(CreatureOfferBase offer)
    {
        try
        {
            _animation = ConfigureAnimation();
            if (_animation?.MoveNext() == false)
                _animation = null;
        }
        catch (Exception fault)
        {
            // A purchase doesn't fail for a scene.
            Log.Exception(fault, this);
            _animation = null;
        }
    }

    protected override void OnAppear()
    {
        base.OnAppear();
        if (_animation is not null)
            StartCoroutine(_animation);
        _animation = null;
    }

    private IEnumerator? ConfigureAnimation()
    {
        if (creature == null)
            return null;
        ground.Show(lands.GetValueOrDefault(creature.faction, "meadow"));
        var star = Cast(creature, Vector3.Zero);
        FindOuterNode(star).opacity = 1;
        return scripts.TryGetValue(creature.className, out var script)
            ? Unfold((IEnumerator)script.Invoke(this, [star])!)
            : null;
    }

    /// <summary>
    /// One routine in place of those that a script yields, so that its first step can be taken before the popup is seen.
    /// </summary>
    private static IEnumerator Unfold(IEnumerator script)
    {
        var running = new Stack<IEnumerator>([script]);
        try
        {
            while (running.TryPeek(out var steps))
                if (!steps.MoveNext())
                    (running.Pop() as IDisposable)?.Dispose();
                else if (steps.Current is IEnumerator inner)
                    running.Push(inner);
                else
                    yield return steps.Current;
        }
        finally
        {
            while (running.TryPop(out var steps))
                (steps as IDisposable)?.Dispose();
        }
    }
}
