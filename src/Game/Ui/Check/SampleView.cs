namespace Hexbanner;

/// <summary>An example as one player sees it. Its text is the command that shows the same picture.</summary>
internal sealed record SampleView(string example, bool isVeteran, string language, int width, int height)
{
    /// <summary>Aspect ratios of 4:3, 16:9 and 21:9.</summary>
    public static readonly (int width, int height)[] sizes = [(1024, 768), (1280, 720), (1680, 720)];

    private const float Seconds = 1.5f;

    /// <summary>What depends neither on the language nor on the size is only tried here.</summary>
    public bool isFirst => (language, width) == ("en", sizes[0].width);

    public override string ToString() =>
        $"shot {example}{(isVeteran ? " --veteran" : "")} --language {language} --size {width}x{height}";

    /// <summary>Builds the example in an empty world, and waits until its popup has opened or its battle has begun.</summary>
    public void Show()
    {
        World.Reset();
        HeadlessHost.Resize(width, height);
        Localization.currentLocale = Localization.ResolveCode(language);
        GlobalRandom.Seed(1);
        SampleGame.isVeteran = isVeteran;
        Examples.all[example]();
        HeadlessHost.RunSeconds(Seconds);
        WaitFor<Loader>();
        if (BattleScene.current != null)
            WaitFor<LeagueAnimation>();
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
