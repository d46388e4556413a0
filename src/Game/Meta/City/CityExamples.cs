namespace Hexbanner;

/// <summary>The city of a beginner and of an experienced player, without guided steps.</summary>
internal static class CityExamples
{
    [Example("city")]
    private static void Show()
    {
        var player = Player.current;
        SampleGame.Open(player, level: 24, gold: 128_450, diamonds: 1_240);
        player.AddXP(612_400 - player.xp);
        SampleGame.Register(player, "Aldwin", 1860);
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

    /// <summary>A clan mate invites the player to a duel.</summary>
    [Example("city-invitation")]
    private static void ShowInvitation()
    {
        var player = Player.current;
        SampleGame.Open(player, level: 12);
        (player.cache.clans.id, player.cache.clans.role) = (3, ClanRole.Member);
        SampleReplies.Give(player.hostBehaviour, "checkBossBattle", new JObject
        {
            ["lastRequest"] = Clock.utcNow,
            ["lastRequestType"] = 3,
            ["lastRequestAuthor"] = "Borgan the Unwashed",
        });
        Enter(player);
    }

    /// <summary>The guided step that announces a new hero.</summary>
    [Example("city-new-hero")]
    private static void ShowNewHero()
    {
        var player = Player.current;
        SampleGame.Open(player, level: Tables.GetFaction(CreatureFaction.Orcs).MinLevel);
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
