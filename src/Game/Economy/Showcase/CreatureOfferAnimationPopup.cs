using System.Collections;
using System.Reflection;

namespace Hexbanner;

/// <summary>
/// Presents a kind of creature. On a small stage it demonstrates its abilities in a loop as long as the popup is open. Each
/// creature has a script: the method with the name of its class, such as <see cref="DemonAnimation"/>.
/// </summary>
public abstract partial class CreatureOfferAnimationPopup : IapSupportPopup
{
    private const string Ending = "Animation";

    private static readonly Dictionary<string, MethodInfo> scripts = typeof(CreatureOfferAnimationPopup).GetMethods()
        .Where(method => method.Name.EndsWith(Ending, StringComparison.Ordinal) && method.ReturnType == typeof(IEnumerator))
        .ToDictionary(method => method.Name[..^Ending.Length]);

    /// <summary>The parent of the stage; see <see cref="AddStage"/>.</summary>
    public Transform displayContainer;

    /// <summary>The remaining time of the offer.</summary>
    public Countdown? timerText;

    /// <summary>The running script, between its first step and the end of the popup's opening animation.</summary>
    private IEnumerator? _animation;

    /// <summary>The creature classes that have a script.</summary>
    public static IEnumerable<string> performers => scripts.Keys;

    /// <summary>The number of completed passes; negative before the first one.</summary>
    public int passes { get; private set; } = -1;

    /// <summary>Null when there is no creature to present.</summary>
    public abstract CreatureMetadata? creature { get; }

    /// <summary>Null for an offer without a time limit.</summary>
    public abstract double? secondsLeft { get; }

    /// <summary>Creates the scene. Called right after the popup was created; overrides set their texts first.</summary>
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
            // An exception in the presentation mustn't prevent a purchase.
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
    /// Flattens nested coroutines into one, so that the first step can be executed before the popup is visible.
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
