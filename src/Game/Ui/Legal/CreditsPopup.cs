using System.Collections;

namespace Hexbanner;

public abstract partial class CreditsPopupBase : Popup
{
    public QvButtonBase _closeButton;

    public static CreditsPopupBase Create() => Spawn(Prototype<CreditsPopup>());

    protected override void OnOpen() => _closeButton.Tap = CloseHandler;
}

/// <summary>The credits. Testers and contributors are shown alternately in two places.</summary>
public partial class CreditsPopup : CreditsPopupBase
{
    // Each child is a name with its own opacity node.
    public Transform? _qaContainer;
    public Transform? _specialContainer;

    /// <summary>The time in seconds for which a name is shown.</summary>
    public float _waitTime = 3;

    private QvOpacityController[]? _namesQa;
    private QvOpacityController[]? _namesSpecial;

    protected override void OnConfigure()
    {
        _namesQa = Prepare(_qaContainer);
        _namesSpecial = Prepare(_specialContainer);
    }

    protected override void OnAppear()
    {
        if (_namesQa is not null)
            StartCoroutine(Cycle(_namesQa));
        if (_namesSpecial is not null)
            StartCoroutine(Cycle(_namesSpecial));
    }

    /// <summary>A single name isn't animated.</summary>
    private static QvOpacityController[]? Prepare(Transform? container)
    {
        if (container is not { childCount: > 1 })
            return null;
        var names = container.gameObject.GetComponentsInChildren<QvOpacityController>().ToArray();
        for (var i = 0; i < names.Length; i++)
            names[i].opacity = i == 0 ? 1 : 0;
        return names;
    }

    private IEnumerator Cycle(QvOpacityController[] names)
    {
        for (var i = 0; ; i = (i + 1) % names.Length)
        {
            yield return new WaitSeconds(_waitTime);
            var next = names[(i + 1) % names.Length];
            for (var t = 0f; t < 1; t += 2 * Time.delta)
            {
                // One after the other, because both names are at the same place.
                names[i].opacity = Math.Max(0, 1 - 2 * t);
                next.opacity = Math.Max(0, 2 * t - 1);
                yield return null;
            }
            names[i].opacity = 0;
            next.opacity = 1;
        }
    }
}
