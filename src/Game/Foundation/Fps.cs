namespace Hexbanner;

public enum FpsReportMode { Short, Detail, FpsOnly }

/// <summary>A frame rate display that is switched off: it destroys its own object.</summary>
public sealed class Fps : Component
{
    public string? text1;
    public string? text2;
    public string? text3;
    public string? text4;
    public string? text5;
    public string? text6;

    public static readonly bool isDebugBuild = false;
    public static readonly FpsReportMode profileMemoryMode = FpsReportMode.FpsOnly;

    protected override void WhenStarted() => Destroy(gameObject);
}
