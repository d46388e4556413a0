namespace Hexbanner.Engine;

/// <summary>Marks the listener. Sounds have no position in the world, only a stereo panning.</summary>
public sealed class AudioListener : Component;
