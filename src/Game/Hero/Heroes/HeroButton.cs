namespace Hexbanner;

/// <summary>Lets the button on the same object open the hero's sheet, besides what it does already.</summary>
public sealed class HeroButton : Component
{
    protected override void WhenCreated() => GetComponent<QvButtonBase>()!.Tap += _ => HeroPopup.Spawn();
}
