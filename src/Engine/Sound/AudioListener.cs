namespace Hexbanner.Engine;

/// <summary>Marks the ears of the game. Sounds have no place in the world, only a side.</summary>
public sealed class AudioListener : Component;
