namespace Hexbanner;

/// <summary>An example as one player sees it. Its text is the command that shows the same picture.</summary>
internal sealed record SampleView(string example, bool isVeteran, string language)
{
    /// <summary>Aspect ratios of 16:9, 21:9 and 4:3. The last one is also used to try what doesn't depend on the size.</summary>
    public static readonly (int width, int height)[] sizes = [(1280, 720), (1680, 720), (1024, 768)];

    private const float Seconds = 1.5f;

    /// <summary>Enough for what moves when the window is resized.</summary>
    private const int FramesAfterResizing = 4;

    private (int width, int height) size = sizes[0];

    public override string ToString() =>
        $"shot {example}{(isVeteran ? " --veteran" : "")} --language {language} --size {size.width}x{size.height}";

    /// <summary>Builds the example in an empty world, and waits until its popup has opened or its battle has begun.</summary>
    public void Show()
    {
        World.Reset();
        HeadlessHost.Resize(size.width, size.height);
        Localization.currentLocale = Localization.ResolveCode(language);
        GlobalRandom.Seed(1);
        SampleGame.isVeteran = isVeteran;
        Examples.all[example]();
        HeadlessHost.RunSeconds(Seconds);
        WaitFor<Loader>();
        if (BattleScene.current != null)
            WaitFor<LeagueAnimation>();
    }

    /// <summary>Resizes the window, which is much faster than another world.</summary>
    public void Resize((int width, int height) wanted)
    {
        if (size == wanted)
            return;
        size = wanted;
        HeadlessHost.Resize(size.width, size.height);
        HeadlessHost.Run(FramesAfterResizing);
    }

    /// <summary>Waits until something that covers the screen for a moment is gone.</summary>
    private static void WaitFor<T>() where T : Component
    {
        if (EngineObject.FindObjectOfType<T>() is not { } passing)
            return;
        HeadlessHost.RunUntil(() => passing == null);
        HeadlessHost.RunSeconds(Seconds);
    }
}
