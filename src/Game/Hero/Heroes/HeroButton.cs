namespace Hexbanner;

/// <summary>Makes the button on the same object open the hero sheet, in addition to its other handlers.</summary>
public sealed class HeroButton : Component
{
    protected override void WhenCreated() => GetComponent<QvButtonBase>()!.Tap += _ => HeroPopup.Spawn();
}
