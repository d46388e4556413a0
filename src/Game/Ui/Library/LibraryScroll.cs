namespace Hexbanner;

/// <summary>A card in the spell library that sells a scroll.</summary>
public abstract partial class LibraryScroll : Component
{
    public QvButtonBase applyButton;

    protected abstract void OnTap();

    protected override void WhenStarted() => applyButton.Tap = _ => OnTap();
}
