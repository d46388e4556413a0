namespace Hexbanner.Tests;

/// <summary>A screen between battles on which nothing happens by itself.</summary>
public sealed class TestScreen : MetagameScreen
{
    public static TestScreen Open() => new GameObject("screen").AddComponent<TestScreen>();
}
