namespace Hexbanner.Tests;

/// <summary>A screen between battles on which nothing happens by itself.</summary>
public sealed class TestScreen : MetagameScreen
{
    private int locks;

    public static TestScreen Open() => new GameObject("screen").AddComponent<TestScreen>();

    public override void LockControls() => controlsLocked = ++locks > 0;
    public override void UnlockControls() => controlsLocked = --locks > 0;
}
