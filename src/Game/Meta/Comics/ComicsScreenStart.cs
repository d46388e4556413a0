namespace Hexbanner;

/// <summary>The comic that a new player sees before the campaign.</summary>
public sealed class ComicsScreenStart : ComicsScreen
{
    public string frame1, frame2, frame3Warrior, frame3Mage, frame3Pirate;

    [Scene("comics_start")]
    [Example("comics-start")]
    private static void Build() => Instantiate(Templates.Load<ComicsScreenStart>("Screens/ComicsStart")!);

    [Template("Screens/ComicsStart")]
    private static ComicsScreenStart Template() => Make<ComicsScreenStart>(it =>
    {
        it.frame1 = "comics_start_1";
        it.frame2 = "comics_start_2";
        it.frame3Warrior = "comics_start_3_warrior";
        it.frame3Mage = "comics_start_3_mage";
        it.frame3Pirate = "comics_start_3_pirate";
        it.nextScene = "adventure";
    });

    protected override IEnumerable<(string picture, string[] texts)> GetPages() =>
    [
        (frame1, ["Comics.Start.1"]),
        (frame2, ["Comics.Start.2"]),
        (GetHeroFrame(Player.current.faction), ["Comics.Start.3"]),
    ];

    private string GetHeroFrame(CreatureFaction faction) => faction switch
    {
        CreatureFaction.Knights => frame3Warrior,
        CreatureFaction.Northern => frame3Mage,
        _ => frame3Pirate,
    };
}
