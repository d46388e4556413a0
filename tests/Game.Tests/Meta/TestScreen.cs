namespace Hexbanner.Tests;

/// <summary>A screen without any content, for tests of the common screen functions.</summary>
public sealed class TestScreen : MetagameScreen
{
    public static TestScreen Open() => new GameObject("screen").AddComponent<TestScreen>();
}
