/*
 * Keeps the list of an effect's applications and the back reference of each in step. The first one
 * added calls Activate, and removing the last calls Deactivate, either singly through RemoveCookie
 * or all at once through Clean.
 */
namespace Hexbanner;

/// <summary>An effect that lasts as long as it has applications.</summary>
public abstract class CookieEffect<TCookie> : CreatureStackEffect where TCookie : CreatureStackEffectCookie
{
    public readonly List<TCookie> cookies = new(2);

    public override bool isActive => cookies.Count > 0;

    public override void AddCookie(CreatureStackEffectCookie cookie)
    {
        ArgumentNullException.ThrowIfNull(cookie);
        // An application of another type throws here, before anything has changed.
        cookies.Add((TCookie)cookie);
        cookie.effect = this;
        if (cookies.Count == 1)
            Activate();
        // Called last, so that the application already finds its effect set and activated.
        cookie.OnAdded();
    }

    public override void RemoveCookie(CreatureStackEffectCookie? cookie)
    {
        // Null, a foreign type or an application already removed is ignored, so OnRemoved doesn't
        // run twice.
        if (cookie is not TCookie own || !cookies.Remove(own))
            return;
        cookie.OnRemoved();
        cookie.effect = null;
        if (cookies.Count == 0)
            Deactivate();
    }

    public override void FillCookies(List<CreatureStackEffectCookie> into)
    {
        foreach (var cookie in cookies)
            into.Add(cookie);
    }

    public override void Clean()
    {
        if (cookies.Count == 0)
            return;
        foreach (var cookie in cookies)
        {
            // The list is still being enumerated, so OnRemoved must not add or remove applications
            // of this effect here.
            cookie.OnRemoved();
            cookie.effect = null;
        }
        cookies.Clear();
        Deactivate();
    }

    /// <summary>The greatest value of all applications, at least 0. For values that aren't added up.</summary>
    protected float Strongest(Func<TCookie, float> value)
    {
        var strongest = 0f;
        foreach (var cookie in cookies)
            strongest = MathF.Max(strongest, value(cookie));
        return strongest;
    }

    public override CreatureStackEffectIndication GetIndication()
    {
        // A bitwise combination: Both is Positive and Negative.
        var common = CreatureStackEffectIndication.None;
        foreach (var cookie in cookies)
            common |= cookie.indication;
        return common;
    }
}
