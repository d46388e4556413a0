namespace Hexbanner;

/// <summary>The box in which somebody speaks.</summary>
public partial class Chat : Component;
