namespace Hexbanner;

/// <summary>A popup exists until it is closed.</summary>
public abstract partial class PopupBase : Component;
