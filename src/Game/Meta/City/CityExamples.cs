namespace Hexbanner;

/// <summary>The city of a beginner and of an experienced player, without guided steps.</summary>
internal static class CityExamples
{
    [Example("city")]
    private static void Show()
    {
        var player = Player.current;
        SampleGame.Open(player);
        player.level = 24;
        player.gold = 128_450;
        player.diamonds = 1_240;
        player.xp = 612_400;
        player.cache.name = "Aldwin";
        player.cache.registerType = 1;
        player.cache.rating = 1860;
        player.RefreshFactions();
        SampleOffers.Give(player, SampleOffers.Pedlar, SampleOffers.Court, SampleOffers.Diamonds, SampleOffers.Creature);
        Enter(player);
    }

    [Example("city-start")]
    private static void ShowStart()
    {
        var player = Player.current;
        SampleGame.Begin(player, CreatureFaction.Knights);
        player.level = 2;
        player.AddXP(38);
        Enter(player);
    }

    /// <summary>The guided step that announces a new hero.</summary>
    [Example("city-new-hero")]
    private static void ShowNewHero()
    {
        var player = Player.current;
        SampleGame.Open(player);
        player.level = Tables.GetFaction(CreatureFaction.Orcs).MinLevel;
        Enter(player, due: "tutorial_orcs");
    }

    /// <param name="due">Flag of the guided step to run; empty for none.</param>
    private static void Enter(Player player, string due = "")
    {
        foreach (var flag in CityScreen.stepFlags)
            player.variables[flag] = flag != due;
        Scenes.Load("main");
    }
}
